namespace Varnok;

public partial class TownCutscene
{
    /// <summary>Sent when a series of cutscenes begins.</summary>
    public class CutsceneStarted : MessageBase;

    /// <summary>Sent when the last cutscene of a series is over.</summary>
    public class CutsceneEnded : MessageBase;

    /// <summary>Sent when everything has ended that a group of actions waits for. The group's index is the filter.</summary>
    public class ActionsCompleted : MessageBase;

    /// <summary>Sent when the player clicks during a cutscene to hurry it on.</summary>
    public class ForegroundClicked : MessageBase;

    /// <summary>Sent when the player skips a cutscene.</summary>
    public class SkipButtonClicked : MessageBase;

    /// <summary>False hides a button, true gives it back. It is only visible again when everybody who hid it has given it back.</summary>
    public class SetButtonStatusCall : MessageBase
    {
        public bool SkipButtonStatus, AutoPlayToggleStatus;
    }

    public class StopCutsceneCall : MessageBase;

    /// <summary>Sent when an action of a character was cut short.</summary>
    public class CharacterActionCanceled : MessageBase
    {
        public string CharacterId = "";
        public TownCutsceneAction.ActionType ActionType;
    }

    /// <summary>Plays a script that somebody is working on.</summary>
    public class TestPlayCall : MessageBase
    {
        public TownCutsceneData? CutsceneData;
    }
}
