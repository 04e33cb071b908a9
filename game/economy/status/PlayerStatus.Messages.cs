namespace Varnok;

public partial class PlayerStatus
{
    /// <summary>Shows and hides counters for one tag. The next call with the same tag replaces this one.</summary>
    public class SetVisibleCall : MessageBase
    {
        public string Tag = "";
        public StatusType VisibleStatus = StatusType.All;
        public StatusType ForcedVisibleStatus;
        public bool IsInstant, ChangeEnable, FixCoinToRightPosition;
    }

    public class SetEnableCall : MessageBase
    {
        public string Tag = "";
        public StatusType EnableStatus = StatusType.All;
        public StatusType ForcedEnableStatus;
    }

    /// <summary>Moves the status bar in front of the dialogs, or back behind them.</summary>
    public class ChangerOrderLayer : MessageBase
    {
        public bool IsLayerOverDialog;
    }
}
