namespace Varnok;

public partial class TownMenu
{
    /// <summary>Shows and hides buttons for one tag. The next call with the same tag replaces this one.</summary>
    public class SetVisibleCall : MessageBase
    {
        public string Tag = "";
        public MenuType VisibleStatus = MenuType.All;
        public MenuType ForcedVisibleStatus;
        public bool IsInstant;
        public bool ChangeEnable;
    }

    public class SetEnableCall : MessageBase
    {
        public string Tag = "";
        public MenuType EnableStatus = MenuType.All;
        public MenuType ForcedEnableStatus;
    }

    public class RefreshMenuVisibleCall : MessageBase
    {
        public bool IsInstant;
    }

    public class MenuVisibleStateChanged : MessageBase
    {
        public MenuType VisibleStatus;
    }
}
