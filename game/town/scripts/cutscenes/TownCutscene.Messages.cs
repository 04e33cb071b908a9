namespace Varnok;

public partial class TownCutscene
{
    /// <summary>A run of scenes begins.</summary>
    public class CutsceneStarted : MessageBase;

    /// <summary>The last scene of a run is over.</summary>
    public class CutsceneEnded : MessageBase;

    /// <summary>All that a group of actions waits for has ended; its index is the filter.</summary>
    public class ActionsCompleted : MessageBase;

    /// <summary>The player clicked into a scene to hurry it on.</summary>
    public class ForegroundClicked : MessageBase;

    /// <summary>A skip was accepted.</summary>
    public class SkipButtonClicked : MessageBase;

    /// <summary>False takes a button away, true gives it back. It shows again when all who took it have done so.</summary>
    public class SetButtonStatusCall : MessageBase
    {
        public bool SkipButtonStatus, AutoPlayToggleStatus;
    }

    public class StopCutsceneCall : MessageBase;

    /// <summary>A step of a scene was cut short.</summary>
    public class CharacterActionCanceled : MessageBase
    {
        public string CharacterId = "";
        public TownCutsceneAction.ActionType ActionType;
    }

    /// <summary>Plays a script that is being written.</summary>
    public class TestPlayCall : MessageBase
    {
        public TownCutsceneData? CutsceneData;
    }
}
