using System.Collections;

namespace Varnok;

/// <summary>The photo studio in the town. Announces its seasons, leads the player in and out, and starts its stages.</summary>
public partial class NonstopEventModule : Module
{
    public const string EVENT_REGION_ID = TownModule.EVENT_REGION_ID;

    const string TAG = nameof(NonstopEventModule);

    static readonly string[] phaseNames = [nameof(StageKind.NonstopA), nameof(StageKind.NonstopB), nameof(StageKind.NonstopC)];

    [Injection] readonly NonstopEventDataManager dataManager = null!;
    [Injection] readonly WorldMapModule worldMapModule = null!;
    [Injection] readonly StoryQuest storyQuest = null!;
    [Injection] readonly TownPopupSequenceModule townPopupSequenceModule = null!;
    [Injection] readonly TownModule townModule = null!;
    [Injection] readonly ServerModule serverModule = null!;

    /// <summary>The region from which the player came. Kept here because the town forgets it when a cutscene loads a map.</summary>
    string lastRegionId = TownModule.DEFAULT_REGION_ID;

    public class MoveToEventRegionCall : MessageBase;

    public class MoveToEventRegionCompleted : MessageBase
    {
        /// <summary>Whether the player is in the studio now.</summary>
        public bool Result;
    }

    /// <summary>The season whose studio is loaded; empty in other regions.</summary>
    public string CurrentEventId { get; private set; } = "";

    public bool IsInStudio => townModule.CurrentRegionId == EVENT_REGION_ID;

    /// <param name="group">The group of stages, counted from 0 like the phase.</param>
    public static string GetStageGroupName(int phase, int group) => $"{phaseNames[phase]}_G{group + 1:D2}";

    /// <summary>Whether a season is on for this player. Without a connection, only one that they have already entered counts.</summary>
    public bool IsEventReady() => dataManager.EventStatus && EventManagerModule.IsRegularEventsEnable()
        && (CurrentEventId.Length == 0 || dataManager.CheckCurrentEventId(CurrentEventId))
        && (serverModule.IsOpened || BasicStorage.LastPlayedNonstopEventSeason == dataManager.CurrentSeason);

    /// <summary>Whether the studio is open and the player has been told about it.</summary>
    public bool IsEventAvailable() => IsEventReady() && dataManager.IsBeginNoticeShown;
    public bool IsEventPlayable() => IsEventAvailable() && !dataManager.CurrentProgress.IsAllCompleted;

    /// <summary>Whether the player still has to be told that a season has begun.</summary>
    public bool IsEventBegin()
    {
        dataManager.UpdateEvent();
        return IsEventReady() && !IsEventAvailable() && !IsInStudio;
    }

    public string GetCurrentStageGroupName() => GetStageGroupName(dataManager.CurrentProgress.Phase, dataManager.CurrentProgress.Group);

    public override void OnRegistered()
    {
        TryUnlockEventRegion();
        PrepareEnterProcess();
    }

    public void TryUnlockEventRegion()
    {
        if (IsEventAvailable()) storyQuest.UnlockRegion(EVENT_REGION_ID);
    }

    public IEnumerator PlayStage()
    {
        if (!BatteryPack.CanUse(cost: 1))
        {
            var isBought = false;
            yield return BatteryPack.Buy(funcOnSuccess: () => isBought = true);
            if (!isBought) yield break;
            SoundModule.PlaySound("AddLife");
        }
        // The season may have ended during the purchase.
        if (!IsEventAvailable()) yield return Exit.AndContinue(NoticeEventEnd(CurrentEventId, menuHideInstantly: false));
        new StageSelectionCanvasController.OpenStageCall { StageNumber = dataManager.CurrentProgress.Level + 1, Group = GetCurrentStageGroupName() }
            .Dispatch();
    }

    public IEnumerator MoveToEventRegion()
    {
        yield return AtEnd.GoOn(() => new MoveToEventRegionCompleted { Result = IsInStudio }.Dispatch());
        if (IsEventAvailable()) yield return WorldMapMenu.IsWorldMapUnlocked() ? TravelToStudio() : TellThatMapIsLocked();
    }

    /// <param name="keepExternalState">Whether the caller hides and shows the menus.</param>
    /// <param name="backToLastRegion">Whether to return to the last region instead of the home region.</param>
    public IEnumerator ExitFromEventRegion(bool keepExternalState, bool backToLastRegion)
    {
        if (!keepExternalState) yield return HideMenuAndStatus(instantApply: false);
        yield return TravelTo(backToLastRegion ? lastRegionId : TownModule.DEFAULT_REGION_ID, focusDefaultCharacter: true);
    }

    /// <summary>Announces a season. If the player accepts the invitation, this lasts until the welcome in the studio is over.</summary>
    public IEnumerator NoticeEventBegin(string id)
    {
        var dialog = ShowNoticeDialog(PhotoStudioInfoDialog.DialogType.Begin, id);
        yield return dialog.WaitForClosing();
        dataManager.SetBeginNoticeShown();
        TryUnlockEventRegion();
        if (!dialog.IsConfirmed) yield break;
        yield return WaitFor.Message<MoveToEventRegionCompleted>();
        yield return WaitFor.Condition(() => !IsEnterProcessRunning());
    }

    public IEnumerator NoticeEventInfo(string id) => ShowNoticeDialog(PhotoStudioInfoDialog.DialogType.Info, id).WaitForClose();

    /// <summary>Tells the player that a season has ended, and brings them home if they are in the studio.</summary>
    public IEnumerator NoticeEventEnd(string id, bool menuHideInstantly)
    {
        if (!townPopupSequenceModule.IsSequenceRunning()) yield return HideMenuAndStatus(menuHideInstantly);
        var missed = dataManager.GainMissedReward(id);
        yield return ShowNoticeDialog(PhotoStudioInfoDialog.DialogType.End, id).WaitForClose();
        dataManager.SetEndNoticeShown(id);
        if (missed != null) yield return ShowReward(missed).WaitForClose();
        if (IsInStudio) yield return ExitFromEventRegion(keepExternalState: true, backToLastRegion: false);
    }

    /// <summary>Handles a click in the studio: runs the routine while there are stages to play, or tells that the season is over.</summary>
    public IEnumerator AnswerClick(Func<IEnumerator> whilePlayable)
    {
        if (!IsEventAvailable()) yield return NoticeEventEnd(CurrentEventId, menuHideInstantly: false);
        else if (IsEventPlayable()) yield return whilePlayable();
    }

    /// <summary>Hides menu and status bar, and blocks the map, until the end of the routine that yields this.</summary>
    static ChoreInstruction HideMenuAndStatus(bool instantApply)
    {
        SetMenuAndStatusVisible(visible: false, instantApply);
        return AtEnd.GiveBack(() => SetMenuAndStatusVisible(visible: true, instantApply: false));
    }

    static void SetMenuAndStatusVisible(bool visible, bool instantApply)
    {
        TownCanvasController.SetBlockStatus(TAG, !visible);
        new PlayerStatus.SetVisibleCall { Tag = TAG, IsInstant = instantApply, VisibleStatus = visible ? StatusType.All : StatusType.None }.Dispatch();
        new TownMenu.SetVisibleCall { Tag = TAG, IsInstant = instantApply, ChangeEnable = true, VisibleStatus = visible ? MenuType.All : MenuType.None }
            .Dispatch();
    }

    static Dialog ShowNoticeDialog(PhotoStudioInfoDialog.DialogType type, string id) =>
        PhotoStudioInfoDialog.Show(type, id, DialogOptions.AutoClose | DialogOptions.CancelWhenTouchOutside);

    static RewardDialog ShowReward(EventRewardDB.Item reward) =>
        RewardDialog.Show(reward, I18N.GetText("desc_studioClear_1"), I18N.GetText("desc_specialLevel_04"), EventNotices.INFO_OPTIONS);

    static IEnumerator TellThatMapIsLocked() =>
        BasicDialog.Wait(I18N.GetText("desc_studioUnlock_1"), I18N.GetText("desc_studioUnlock_2"), I18N.GetText("btn_ok"), DialogOptions.AutoClose);

    IEnumerator TravelToStudio()
    {
        SetMenuAndStatusVisible(visible: false, instantApply: false);
        yield return TravelTo(EVENT_REGION_ID, focusDefaultCharacter: false);
        if (!IsEnterProcessRunning()) SetMenuAndStatusVisible(visible: true, instantApply: false);
    }

    IEnumerator TravelTo(string regionId, bool focusDefaultCharacter) =>
        worldMapModule.ChangeTo(regionId, map: null, silentUpdate: true, exceptCharacter: false, focusDefaultCharacter, cameraSize: 0, Vector3.Zero);

    [Handler(ChoreScheme.SingleManaged)] IEnumerator Handler(MoveToEventRegionCall call) => MoveToEventRegion();
    [Handler] void Handler(NonstopEventDataManager.EventDataUpdated msg) => TryUnlockEventRegion();

    /// <summary>Tells that the season has ended while the dialog before a stage was open.</summary>
    [Handler(ChoreScheme.SingleManaged)]
    IEnumerator Handler(Dialog.Closed msg)
    {
        if (msg.Dialog is StagePrepareDialog { IsCanceled: true } && IsInStudio && !IsEventAvailable())
            yield return NoticeEventEnd(CurrentEventId, menuHideInstantly: false);
    }

    [Handler(ChoreScheme.SingleManaged)]
    IEnumerator Handler(WorldMapModule.UnselectableRegionClicked msg)
    {
        if (msg.RegionId == EVENT_REGION_ID) yield return NoticeEventEnd(CurrentEventId, menuHideInstantly: true);
    }
}
