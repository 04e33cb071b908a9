namespace Varnok;

public partial class PlayerStatus
{
    /// <summary>Shows and hides counters for one asker; its next call under the same tag takes the place of this one.</summary>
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

    /// <summary>Lifts the bar over the dialogs, or lets it down again.</summary>
    public class ChangerOrderLayer : MessageBase
    {
        public bool IsLayerOverDialog;
    }
}
