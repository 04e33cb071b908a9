namespace Engine;

/// <summary>A recorded sound.</summary>
public sealed class AudioClip : EngineObject
{
    /// <summary>As it was recorded; null for one that was made in memory.</summary>
    internal ContentFile? File { get; init; }

    /// <summary>In seconds.</summary>
    public float Length { get; internal set; }
}
