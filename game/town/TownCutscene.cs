namespace Varnok;

/// <summary>Plays the story's scenes.</summary>
public class TownCutscene : Module
{
    public bool IsOnPlaying { get; private set; }
}
