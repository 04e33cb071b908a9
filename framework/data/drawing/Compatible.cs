namespace Quorin;

/// <summary>The only place that knows how the engine starts and pauses a clip of a mixer.</summary>
public static class Compatible
{
    public static void PlayablePlay(ClipInput playable) => playable.Play();

    public static void PlayablePause(ClipInput playable) => playable.Pause();
}
