namespace Varnok;

/// <summary>The town's menu and the status bar, for those who want both out of the way.</summary>
public static class TownHud
{
    /// <summary>What is hidden does not answer, either.</summary>
    public static void SetVisible(string tag, bool isVisible, bool isInstant = false)
    {
        var menus = isVisible ? MenuType.All : MenuType.None;
        var counters = isVisible ? StatusType.All : StatusType.None;
        new TownMenu.SetVisibleCall { Tag = tag, VisibleStatus = menus, IsInstant = isInstant, ChangeEnable = true }.Dispatch();
        new PlayerStatus.SetVisibleCall { Tag = tag, VisibleStatus = counters, IsInstant = isInstant, ChangeEnable = true }.Dispatch();
    }
}
