namespace Engine;

/// <summary>A recorded sound.</summary>
public sealed class AudioClip : EngineObject
{
    /// <summary>In seconds.</summary>
    public float Length { get; internal set; }
}
