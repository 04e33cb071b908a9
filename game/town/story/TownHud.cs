namespace Varnok;

/// <summary>The town's menu and the status bar, for those who want both out of the way.</summary>
public static class TownHud
{
    /// <summary>The player looks at the town, and nothing else is on the screen or on its way there.</summary>
    public static bool IsInPlainSight() =>
        GameSystem.FindModule<AppStateModule>() is { CurrentState: AppStateModule.State.Town, IsTravelling: false }
        && GameSystem.FindModule<TownPopupSequenceModule>() is { } arrival && !arrival.IsSequenceRunning()
        && GameSystem.FindModule<WorldMapModule>()?.IsWorldMapOpened() == false
        && GameSystem.FindModule<TownCutscene>() is { IsOnPlaying: false } && !GameSystem.FindModule<DialogModule>()!.AnyVisible()
        && GameSystem.FindModule<TransitionModule>() is { IsInTransit: false } && !TransitionManager.OnTransition
        && GameSystem.FindModule<RunwayCanvasController>() is not { IsVisible: true };

    /// <summary>What is hidden does not answer, either.</summary>
    public static void SetVisible(string tag, bool isVisible, bool isInstant = false)
    {
        var menus = isVisible ? MenuType.All : MenuType.None;
        var counters = isVisible ? StatusType.All : StatusType.None;
        new TownMenu.SetVisibleCall { Tag = tag, VisibleStatus = menus, IsInstant = isInstant, ChangeEnable = true }.Dispatch();
        new PlayerStatus.SetVisibleCall { Tag = tag, VisibleStatus = counters, IsInstant = isInstant, ChangeEnable = true }.Dispatch();
    }
}
