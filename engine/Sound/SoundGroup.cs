namespace Engine;

/// <summary>Random, or Rising: in turn, from the first again after 1.5 s of silence.</summary>
public enum ClipOrder { Random, Rising }

/// <summary>Clips that sound under the name of their node, while it is in a scene.</summary>
public sealed class SoundGroup : ScriptComponent
{
    public List<AudioClip> Clips { get; set; } = [];
    public ClipOrder Order { get; set; }
    public bool Loop { get; set; }
    public float Volume { get; set; } = 1;
    public string Bus { get; set; } = "";

    /// <summary>With all of them taken, the oldest ends.</summary>
    public int Voices { get; set; } = 4;
    public FloatRange Pitch { get; set; } = 1;
}
