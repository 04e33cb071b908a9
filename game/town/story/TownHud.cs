namespace Varnok;

/// <summary>Shows and hides the town's menu together with the status bar.</summary>
public static class TownHud
{
    /// <summary>Whether the player looks at the town, with nothing else on the screen or about to appear.</summary>
    public static bool IsInPlainSight() =>
        GameSystem.FindModule<AppStateModule>() is { CurrentState: AppStateModule.State.Town, IsTravelling: false }
        && GameSystem.FindModule<TownPopupSequenceModule>() is { } arrival && !arrival.IsSequenceRunning()
        && GameSystem.FindModule<WorldMapModule>()?.IsWorldMapOpened() == false
        && GameSystem.FindModule<TownCutscene>() is { IsOnPlaying: false } && !GameSystem.FindModule<DialogModule>()!.AnyVisible()
        && GameSystem.FindModule<TransitionModule>() is { IsInTransit: false } && !TransitionManager.OnTransition
        && GameSystem.FindModule<RunwayCanvasController>() is not { IsVisible: true };

    /// <summary>Shows or hides the menu and the status bar. While hidden, they take no clicks, either.</summary>
    public static void SetVisible(string tag, bool isVisible, bool isInstant = false)
    {
        var menus = isVisible ? MenuType.All : MenuType.None;
        var counters = isVisible ? StatusType.All : StatusType.None;
        new TownMenu.SetVisibleCall { Tag = tag, VisibleStatus = menus, IsInstant = isInstant, ChangeEnable = true }.Dispatch();
        new PlayerStatus.SetVisibleCall { Tag = tag, VisibleStatus = counters, IsInstant = isInstant, ChangeEnable = true }.Dispatch();
    }
}
