namespace Engine;

/// <summary>A volume shared by several sound groups.</summary>
public sealed class SoundBus(string name)
{
    public string Name => name;
    public float Volume { get; set; } = 1;
    public bool Muted { get; set; }
}
