namespace Varnok;

/// <summary>
/// The buttons around the town. Screens can hide and disable them for a while, each under its own tag. Where the player is decides which of
/// them exist at all.
/// </summary>
public partial class TownMenu : Module
{
    const string OWN_TAG = "TownMenu";
    const string DEPTH_TAG = "ByDepth";

    [SceneObject("UIRoot/TownMenuCanvas")] readonly RectTransform canvasTr = null!;

    [Injection] readonly TownModule townModule = null!;

    readonly List<MenuEntity> menuEntities = [];
    readonly Stack<MenuDepth> menuDepth = new();

    /// <summary>Whether all buttons are disabled, because it isn't known yet whether the tutorial begins.</summary>
    bool isBlockButtonsBySelf;

    /// <summary>Where the player is. The values are the buttons that exist there.</summary>
    public enum MenuDepth
    {
        Default = MenuType.Default,
        NonstopEvent = MenuType.NonstopEventDefault,
    }

    public override void OnRegistered()
    {
        menuEntities.AddRange(
        [
            new GameSettingMenu(),
            new StoryQuestMenu(),
            new WorldMapMenu(),
            new WardrobeMenu(),
            new PlayStageMenu(),
            new PlayRepeatStageMenu(),
            new MailBoxMenu(),
            new OfferGroupMenu(),
            new RegularEventGroupMenu(),
            new SeasonEventGroupMenu(),
            new OfferwallMenu(),
            new TicketMachineMenu(),
            new RunwayMileageMenu(),
            new NonstopEventInfoMenu(),
            new PlayNonstopEventMenu(),
            new BackMenu(),
        ]);
        foreach (var menu in menuEntities) menu.Setup();
        isBlockButtonsBySelf = true;
        SetEnable(OWN_TAG, MenuType.None, MenuType.None);
        PushDepth(MenuDepth.Default, true);
        if (townModule.CurrentRegionId == TownModule.EVENT_REGION_ID) PushDepth(MenuDepth.NonstopEvent, true);
        canvasTr.SetActive(true);
    }

    public override void OnUnregistering()
    {
        canvasTr.SetActive(false);
        // A menu's routine that is cut off may show all menus again, which must not reach those that are gone.
        MenuEntity[] leaving = [.. menuEntities];
        menuEntities.Clear();
        menuDepth.Clear();
        foreach (var menu in leaving) menu.Cleanup();
    }

    public override void Update()
    {
        foreach (var menu in menuEntities) menu.Update();
    }

    /// <param name="visibleStatus">The buttons that this tag allows; it hides all others.</param>
    /// <param name="forcedVisibleStatus">The buttons that are shown even if other tags hide them.</param>
    /// <param name="changeEnable">Whether the buttons that the tag hides take no clicks, either.</param>
    public void SetVisible(string tag, MenuType visibleStatus, MenuType forcedVisibleStatus, bool isInstant, bool changeEnable)
    {
        foreach (var menu in menuEntities) menu.SetVisible(tag, Has(visibleStatus, menu), Has(forcedVisibleStatus, menu), isInstant);
        if (changeEnable) SetEnable(tag, visibleStatus, forcedVisibleStatus);
        new MenuVisibleStateChanged { VisibleStatus = visibleStatus }.Dispatch();
    }

    public void SetEnable(string tag, MenuType enableType, MenuType forcedEnableType)
    {
        foreach (var menu in menuEntities) menu.SetEnable(tag, Has(enableType, menu), Has(forcedEnableType, menu));
    }

    /// <summary>Clears what all tags have asked for.</summary>
    public void ForgetCalls()
    {
        foreach (var menu in menuEntities) menu.ForgetVotes();
        ShowDepth(isInstant: false);
    }

    public void RefreshVisible(bool instant)
    {
        foreach (var menu in menuEntities) menu.RefreshVisible(instant);
    }

    public void RefreshEnable()
    {
        foreach (var menu in menuEntities) menu.RefreshEnable();
    }

    public void PushDepth(MenuDepth depth, bool isInstant)
    {
        if (menuDepth.Contains(depth)) return;
        menuDepth.Push(depth);
        ShowDepth(isInstant);
    }

    /// <summary>Leaves a place, if the player is there at present.</summary>
    public void PopDepth(MenuDepth depth, bool isInstant)
    {
        if (!menuDepth.TryPeek(out var top) || top != depth) return;
        menuDepth.Pop();
        ShowDepth(isInstant);
    }

    public MenuEntity.State GetMenuState(MenuType menuType) => Find(menuType)?.CurrentState ?? MenuEntity.State.Hide;

    /// <summary>Returns the button of the to-do list, at which the tutorial points.</summary>
    public static RectTransform? GetStoryQuestButton() => GameSystem.FindModule<TownMenu>()?.Find(MenuType.StoryQuest)?.RectTr;

    [DevCommand("Varnok TOWN", "Town menu")]
    public void PrintCurrentState()
    {
        foreach (var menu in menuEntities) menu.PrintCurrentState();
    }

    static bool Has(MenuType types, MenuEntity menu) => (types & menu.MenuType) != 0;

    MenuEntity? Find(MenuType menuType) => menuEntities.Find(menu => menu.MenuType == menuType);

    void ShowDepth(bool isInstant)
    {
        var shown = menuDepth.TryPeek(out var top) ? (MenuType)top : MenuType.All;
        foreach (var menu in menuEntities) menu.SetVisible(DEPTH_TAG, Has(shown, menu), false, isInstant);
    }

    [Handler]
    void Handler(SetVisibleCall call) => SetVisible(call.Tag, call.VisibleStatus, call.ForcedVisibleStatus, call.IsInstant, call.ChangeEnable);

    [Handler]
    void Handler(SetEnableCall call) => SetEnable(call.Tag, call.EnableStatus, call.ForcedEnableStatus);

    [Handler]
    void Handler(RefreshMenuVisibleCall call) => RefreshVisible(false);

    [Handler]
    void Handler(StageProgressModule.RepeatStageUnlocked msg)
    {
        RefreshVisible(instant: false);
        RefreshEnable();
    }

    [Handler]
    void Handler(ButterflyCollectingEventModule.StateChanged msg) => RefreshVisible(instant: false);

    [Handler]
    void Handler(WorldMapModule.RegionUpdating msg)
    {
        if (msg.Before == msg.After) return;
        if (msg.After == TownModule.EVENT_REGION_ID) PushDepth(MenuDepth.NonstopEvent, false);
        else if (msg.Before == TownModule.EVENT_REGION_ID) PopDepth(MenuDepth.NonstopEvent, false);
    }

    [Handler]
    void Handler(TownTutorial.Begin msg)
    {
        if (!isBlockButtonsBySelf) return;
        isBlockButtonsBySelf = false;
        SetEnable(OWN_TAG, MenuType.All, MenuType.None);
    }
}
