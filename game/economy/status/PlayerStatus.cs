namespace Varnok;

/// <summary>
/// The status bar: the counters at the top of the screen. Where the player is decides which of them are shown; beyond that, screens hide,
/// force and disable them with the messages nested here, each under its own tag. A change of the game's state clears all tags.
/// </summary>
public partial class PlayerStatus : Module
{
    const string BY_DEPTH = "BY_DEPTH";

    [SceneObject("UIRoot/PlayerStatusCanvas")] readonly Canvas playerStatusCanvas = null!;
    [SceneObject("UIRoot/DialogCanvas")] readonly Canvas dialogCanvas = null!;

    [Injection] readonly AppStateModule appStateModule = null!;

    readonly StarStatus starStatus = new();
    readonly CoinStatus coinStatus = new();

    /// <summary>Coins and tickets come after the counters that decide where they stand.</summary>
    readonly StatusEntity[] statusEntities;
    readonly Stack<StatusDepth> statusDepth = new();

    int baseOrderLayer;

    public PlayerStatus() => statusEntities =
        [starStatus, new HeartStatus(), new EventTimeStatus(), new BatteryPackStatus(), coinStatus, new EventTicketStatus(), new SeasonCoinStatus()];

    /// <summary>Where the player is. The values are the counters that are shown there.</summary>
    public enum StatusDepth
    {
        None = StatusType.None,
        Default = StatusType.Default,
        NonstopEvent = StatusType.NonstopEventDefault,
    }

    // The ticket counter needs this module.
    [Requirement] public RunwayMileage RunwayMileage { get; private set; } = null!;

    public bool IsOverDialogs => playerStatusCanvas.SortingOrder != baseOrderLayer;

    /// <summary>Moves the status bar in front of the dialogs, where it takes no clicks, until <see cref="Unlock"/> is called.</summary>
    public static void LockOverDialogs(string tag)
    {
        new ChangerOrderLayer { IsLayerOverDialog = true }.Dispatch();
        new SetEnableCall { Tag = tag, EnableStatus = StatusType.None }.Dispatch();
    }

    public static void Unlock(string tag)
    {
        new ChangerOrderLayer { IsLayerOverDialog = false }.Dispatch();
        new SetEnableCall { Tag = tag, EnableStatus = StatusType.All | StatusType.SeasonCoin }.Dispatch();
    }

    public override void OnRegistered()
    {
        foreach (var status in statusEntities) status.Setup();
        baseOrderLayer = playerStatusCanvas.SortingOrder;
        InitializeDepth();
        playerStatusCanvas.SetActive(true);
    }

    public override void OnUnregistering()
    {
        EntitySystem.Cleanup<RewardFlights>();
        SetLayerOverDialog(isOver: false);
        playerStatusCanvas.SetActive(false);
        foreach (var status in statusEntities) status.Cleanup();
    }

    public override void Update()
    {
        foreach (var status in statusEntities) status.Update();
    }

    public StatusEntity? FindStatus(StatusType statusType) => Array.Find(statusEntities, status => status.StatusType == statusType);
    public RectTransform? GetIconTransform(StatusType statusType) => FindStatus(statusType)?.GetIconTransform();
    public void PopAnimation(StatusType statusType) => FindStatus(statusType)?.Pop();
    public void PushAnimation(StatusType statusType) => FindStatus(statusType)?.Push();
    public void SetStarTrackMode(bool isTrackMode, int customValue = 0) => starStatus.SetTrackMode(isTrackMode, customValue);

    /// <param name="visibleStatus">The counters that this tag allows; it hides all others.</param>
    /// <param name="forcedVisibleStatus">The counters that are shown even if other tags hide them.</param>
    /// <param name="changeEnable">Whether the counters that the tag hides take no clicks, either.</param>
    public void SetVisible(string tag, StatusType visibleStatus, StatusType forcedVisibleStatus, bool isInstant, bool changeEnable)
    {
        if (!Scouter.IsActive())
            LogSystem.Info($"[SET VISIBLE] TAG = {tag}, VISIBLE_STATUS = {visibleStatus}, FORCED_VISIBLE_STATUS = {forcedVisibleStatus}, "
                + $"IS_INSTANT = {isInstant}, CHANGE_ENABLE = {changeEnable}");
        foreach (var status in statusEntities) status.SetVisible(tag, Has(visibleStatus, status), Has(forcedVisibleStatus, status), isInstant);
        if (changeEnable) SetEnable(tag, visibleStatus, forcedVisibleStatus);
    }

    public void SetEnable(string tag, StatusType enableStatus, StatusType forcedEnableStatus)
    {
        if (!Scouter.IsActive()) LogSystem.Info($"[SET ENABLE] TAG = {tag}, ENABLE_STATUS = {enableStatus}, FORCED_ENABLE_STATUS = {forcedEnableStatus}");
        foreach (var status in statusEntities) status.SetEnable(tag, Has(enableStatus, status), Has(forcedEnableStatus, status));
    }

    /// <summary>Clears what all tags have asked for.</summary>
    public void ForgetCalls()
    {
        foreach (var status in statusEntities) status.ClearState();
        SetLayerOverDialog(isOver: false);
        ShowDepth();
    }

    public void RefreshVisible(bool instant)
    {
        foreach (var status in statusEntities) status.RefreshVisible(instant);
    }

    public void RefreshEnable()
    {
        foreach (var status in statusEntities) status.RefreshEnable();
    }

    static bool Has(StatusType types, StatusEntity status) => (types & status.StatusType) != 0;

    void InitializeDepth()
    {
        statusDepth.Clear();
        PushDepth(appStateModule.CurrentState == AppStateModule.State.Town ? StatusDepth.Default : StatusDepth.None);
    }

    void PushDepth(StatusDepth depth)
    {
        if (statusDepth.Contains(depth)) return;
        statusDepth.Push(depth);
        ShowDepth();
    }

    void PopDepth(StatusDepth depth)
    {
        if (statusDepth.Peek() != depth) return;
        statusDepth.Pop();
        ShowDepth();
    }

    void ShowDepth() => SetVisible(BY_DEPTH, (StatusType)statusDepth.Peek(), StatusType.None, isInstant: true, changeEnable: false);

    void SetLayerOverDialog(bool isOver) => playerStatusCanvas.SortingOrder = isOver ? dialogCanvas.SortingOrder + 1 : baseOrderLayer;

    [Handler]
    void Handler(SetVisibleCall call)
    {
        coinStatus.UpdateFixToRight(call.Tag, call.FixCoinToRightPosition);
        SetVisible(call.Tag, call.VisibleStatus, call.ForcedVisibleStatus, call.IsInstant, call.ChangeEnable);
    }

    [Handler] void Handler(SetEnableCall call) => SetEnable(call.Tag, call.EnableStatus, call.ForcedEnableStatus);
    [Handler] void Handler(ChangerOrderLayer call) => SetLayerOverDialog(call.IsLayerOverDialog);

    [Handler]
    void Handler(AppStateModule.StateChangeBegin msg)
    {
        // The flights end first, because what they do at their end may freeze a counter.
        EntitySystem.Cleanup<RewardFlights>();
        foreach (var status in statusEntities) status.ClearState();
        SetLayerOverDialog(isOver: false);
        InitializeDepth();
    }

    [Handler]
    void Handler(WorldMapModule.RegionUpdating msg)
    {
        if (msg.After == TownModule.EVENT_REGION_ID) PushDepth(StatusDepth.NonstopEvent);
        else PopDepth(StatusDepth.NonstopEvent);
    }

    [Handler]
    void Handler(TownModule.LoadCompleted msg)
    {
        if (msg.RegionId == TownModule.EVENT_REGION_ID) PushDepth(StatusDepth.NonstopEvent);
    }
}
