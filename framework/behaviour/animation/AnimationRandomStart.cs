namespace Quorin;

/// <summary>Starts the clip of its node's <see cref="ClipPlayer"/> at a random time, so that many copies don't move in step.</summary>
public class AnimationRandomStart : ScriptComponent
{
    /// <summary>Earliest start, in seconds from the beginning of the clip. If this and <see cref="End"/> are 0, it is anywhere.</summary>
    public float Begin;
    public float End;

    protected override void OnEnable()
    {
        if (GetComponent<ClipPlayer>() is not { PlayAutomatically: true, Clip: { } clip } player) return;
        End = Begin == 0 && End == 0 ? clip.Length : Math.Clamp(End, 0, clip.Length);
        Begin = Math.Clamp(Begin, 0, End);
        if (player[clip.Name] is { } state) state.Time = EngineRandom.ForLooks.Range(Begin, End);
        else EngineConsole.Warning("AnimationRandomStart.OnEnable(): Can't find the state for clip: " + clip.Name);
    }
}
