/*
 * Declares a player for single clips that are addressed by name, together with the time and speed
 * of one such clip.
 */
namespace Engine;

public sealed class ClipState(string name)
{
    /// <summary>
    /// Fixed by the constructor, while time and speed can be changed; speed starts at 1.
    /// </summary>
    public string Name => name;
    public float Time { get; set; }
    public float Speed { get; set; } = 1;
}

/// <summary>Plays single clips without a controller.</summary>
public sealed class ClipPlayer : ScriptComponent
{
    public bool PlayAutomatically { get; set; } = true;
    public AnimationClip? Clip { get; set; }
    public List<AnimationClip> Clips { get; set; } = [];
    public bool IsPlaying => throw new NotImplementedException();
    public ClipState? this[string clip] => throw new NotImplementedException();

    public void Play(string clip = "") => throw new NotImplementedException();
    public void Stop() => throw new NotImplementedException();
}
