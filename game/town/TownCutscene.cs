namespace Varnok;

/// <summary>Plays the story's scenes.</summary>
public class TownCutscene : Module
{
    /// <summary>A run of scenes begins.</summary>
    public class CutsceneStarted : MessageBase;

    public class CutsceneEnded : MessageBase;

    /// <summary>The player clicked into a scene to hurry it on.</summary>
    public class ForegroundClicked : MessageBase;

    /// <summary>A step of a scene was cut short.</summary>
    public class CharacterActionCanceled : MessageBase
    {
        public string CharacterId = "";
        public TownCutsceneAction.ActionType ActionType;
    }

    public bool IsOnPlaying { get; private set; }

    /// <summary>Bubbles close by themselves.</summary>
    public bool IsOnAutoPlay { get; private set; }
}
