using System.Collections;

namespace Varnok;

/// <summary>
/// Leads a new player through the town, and introduces what opens later. An arrival chooses one step, and each step names the next. Most
/// steps end when the player uses the screen that they lead to. After the last one, the pop-ups of the arrival begin.
/// </summary>
public partial class TownTutorial : Module
{
    /// <summary>The switch of the configuration that leaves out the town's tutorial. Stages keep their lessons.</summary>
    public const string SKIP_SWITCH = "SkipTownTutorial";

    const string TAG = nameof(TownTutorial);
    const string SECOND_CUTSCENE_NAME = "tc_st01e01s01";
    const int RUNWAY_MILEAGE_STAGE = 10, QUEST_REMINDER_STAGE = 12, SEASON_SHOP_STAGE = 14, TICKET_STAGE = 19, SHOWROOM_STAGE = 21;
    const int COIN_SHOP_FIRST_STAGE = 12, COIN_SHOP_LAST_STAGE = 20;
    const float STORY_DIALOG_DELAY = 0.5f;

    /// <summary>The cutscenes after which the to-do list opens by itself, until the player is used to opening it.</summary>
    static readonly string[] scenesBeforeList =
        ["tc_st01e01s05", "tc_st01e01s06", "tc_st01e01s07", "tc_st01e01s08", "tc_st01e01s09", "tc_comicE01S02", "tc_comicE01S03"];

    [Managed] Chore? nextChore;

    /// <summary>The step that comes next, whichever the current one names; None to follow that.</summary>
    Kind tutorialReserved;
    Kind lastTutorial;

    public Kind CurrentKind { get; private set; }

    static bool IsOn => TutorialOptions.IsTutorialOn && !GameSystem.IsConfigOn(SKIP_SWITCH);

    public static TownTutorial? GetModule() => GameSystem.FindModule<TownTutorial>();
    public static Kind GetCurrentKind() => GetModule()?.CurrentKind ?? Kind.None;
    public static bool IsRunning() => GetCurrentKind() != Kind.None;
    public static bool IsFirstCutscene() => GetCurrentKind() == Kind.FirstCutscene;

    /// <summary>Whether a step restricts the player. The arrow at the coins doesn't, because it may stay for many visits.</summary>
    public static bool IsLeading() => GetCurrentKind() is not (Kind.None or Kind.CoinShopStart);

    /// <summary>Whether only one button takes clicks, or soon will.</summary>
    public static bool IsForcedTutorial() => GetCurrentKind() is Kind.WardrobeMenuFocusReadyForced or Kind.WardrobeMenuFocusStartForced
        or Kind.StagePlayButtonFocusReadyForced or Kind.StagePlayButtonFocusStartForced
        or Kind.RunwayMileageFocusReadyForced or Kind.RunwayMileageFocusStartForced;

    public override void OnRegistered() => CheckTutorial();

    /// <summary>Releases the status bar, which stays when the town goes.</summary>
    public override void OnUnregistering()
    {
        RemoveFocus();
        new PlayerStatus.SetVisibleCall { Tag = TAG, ChangeEnable = true }.Dispatch();
    }

    /// <summary>Chooses the step with which this visit begins.</summary>
    public void CheckTutorial() => CurrentKind = IsOn ? ChooseFirstStep(SyncResources.StageNumber, SyncResources.Star) : Kind.None;

    public static Kind ChooseFirstStep(int stage, int stars)
    {
        var isAtHome = StoryQuest.IsTutorialEpisode();
        return stage switch
        {
            1 when isAtHome && StoryStorage.CompletedDayQuests.Count == 0 => Kind.FirstCutscene,
            2 when isAtHome && stars > 0 => Kind.SecondCutscene,
            2 when isAtHome => IsCleared(Kind.SelectWardrobeConfirm) ? Kind.StagePlayButtonFocusReadyForced : Kind.WardrobeMenuFocusReadyForced,
            3 or 4 when isAtHome => stars > 0 ? Kind.QuestMenuFocusReadyForced : Kind.StagePlayButtonFocusReadyForced,
            TICKET_STAGE when !IsCleared(Kind.TicketMenuFocusReady) => Kind.TicketMenuFocusReady,
            QUEST_REMINDER_STAGE when !IsCleared(Kind.QuestMenuFocusReady) => Kind.QuestMenuFocusReady,
            RUNWAY_MILEAGE_STAGE when !IsCleared(Kind.RunwayMileageFocusReadyForced) => Kind.RunwayMileageFocusReadyForced,
            SHOWROOM_STAGE when IsShowroomNew() => Kind.SelectWorldMapForEnterShowroom,
            > SEASON_SHOP_STAGE when IsSeasonShopNew() => Kind.SeasonShopMenuFocusReadyForced,
            _ => Kind.None,
        };
    }

    /// <summary>Ends the current step, and goes on with this one.</summary>
    public void Play(Kind kind)
    {
        tutorialReserved = kind;
        Next();
    }

    public void Next()
    {
        var next = !IsOn ? Kind.None : tutorialReserved != Kind.None ? tutorialReserved : SuccessorOf(CurrentKind);
        tutorialReserved = Kind.None;
        if (next == CurrentKind) new TotallyFinished().Dispatch();
        else SwitchTo(next);
    }

    /// <summary>Goes on to the next step after a delay. Does nothing while an earlier call still waits.</summary>
    public void Next(float delay)
    {
        if (nextChore is not { IsExecuting: true }) nextChore = Chore.Execute(NextAfter, delay);
    }

    /// <summary>Ends the tutorial where it is, so that the player can use the town freely.</summary>
    public void GiveUp() => SwitchTo(Kind.None);

    static bool IsCleared(Kind kind) => Tutorial.IsCleared($"{kind}");

    static bool IsShowroomNew() =>
        GameSystem.IsConfigOn("Mannequin") && !BasicStorage.MannequinRegionVisited && !IsCleared(Kind.SelectShowroomForEnterShowroom);

    static bool IsSeasonShopNew() =>
        GameSystem.FindModule<EventScheduleModule>()?.GetActiveEvent("Halloween2019") != null && !IsCleared(Kind.SeasonShopMenuFocusReadyForced);

    IEnumerator NextAfter(float delay)
    {
        yield return AtEnd.GoOn(Next);
        yield return WaitFor.GameSeconds(delay);
    }

    void SwitchTo(Kind next)
    {
        EndStep(CurrentKind);
        Tutorial.AddCleared($"{CurrentKind}");
        new End { Kind = CurrentKind }.Dispatch();
        EngineConsole.Info($"TUTORIAL END : {CurrentKind}");
        lastTutorial = CurrentKind;
        CurrentKind = next;
        DispatchCurrent();
    }

    void DispatchCurrent()
    {
        var kind = CurrentKind;
        EngineConsole.Info($"TUTORIAL BEGIN : {kind}");
        new Begin { Kind = kind }.Dispatch();

        // A handler of the message may have ended the step already.
        if (kind == CurrentKind) PlayStep(kind);
    }

    void FinishScene(string cutsceneId)
    {
        if ((cutsceneId, CurrentKind) is (StoryQuest.FIRST_CUTSCENE_NAME, Kind.FirstCutscene) or (SECOND_CUTSCENE_NAME, Kind.SecondCutscene)) Next();
    }

    [Handler]
    void Handler(AppStateModule.StateChangeEnd msg)
    {
        if (msg.State != AppStateModule.State.Town) return;
        if (CurrentKind != Kind.None) EnableOnly(MenuType.None);
        DispatchCurrent();
    }

    [Handler]
    void Handler(FinishCall call)
    {
        if (call.Kind != Kind.None && call.Kind == CurrentKind) Next();
    }

    [Handler]
    void Handler(StoryQuest.PlayCutsceneFailed msg) => FinishScene(msg.CutsceneId);

    [Handler]
    IEnumerator Handler(StoryQuest.PlayCutsceneCompleted msg)
    {
        FinishScene(msg.CutsceneId);
        if (!IsOn || IsLeading() || !scenesBeforeList.Contains(msg.CutsceneId)) yield break;
        new TownPopupSequenceModule.ForceWaitBegin().Dispatch();
        yield return AtEnd.GoOn(() => new TownPopupSequenceModule.ForceWaitEnd().Dispatch());
        yield return WaitFor.GameSeconds(STORY_DIALOG_DELAY);
        TownStoryDialogV2.ShowDialog(delay: 0);
        yield return WaitFor.GameSeconds(STORY_DIALOG_DELAY);
    }

    /// <summary>Leaves the steps about choosing clothes. Not every quest offers any, and no cutscene offers them twice.</summary>
    [Handler]
    void Handler(StoryQuest.QuestAttemptEnded msg)
    {
        if (CurrentKind is Kind.SelectClothes or Kind.SelectClothesConfirm or Kind.SelectClothesExit) Play(SuccessorOf(Kind.SelectClothesExit));
    }

    /// <summary>Ends the tutorial if the list closes in this step, which is only possible when it has no quest.</summary>
    [Handler]
    void Handler(TownStoryDialogV2.DialogClosed msg)
    {
        if (CurrentKind == Kind.QuestSelectForced) SwitchTo(Kind.None);
    }

    [Handler]
    void Handler(TownPopupSequenceModule.Finished msg)
    {
        var isCoinShopNew = Level.IsCleared(COIN_SHOP_FIRST_STAGE) && !Level.IsCleared(COIN_SHOP_LAST_STAGE) && !IsCleared(Kind.CoinShopStart);
        Play(isCoinShopNew ? Kind.CoinShopStart : Kind.None);
    }

    /// <summary>Ends the reminder of the list at a press anywhere. On the list's button, the click that follows ends it.</summary>
    [Handler]
    void Handler(InputAssistant.PointerDown msg)
    {
        if (CurrentKind == Kind.QuestMenuFocusStart && playTutorialChore is not { IsExecuting: true } && msg.SceneNode != TownMenu.GetStoryQuestButton()?.Node)
            Next();
    }

    [Handler]
    void Handler(Dialog.Closed msg)
    {
        if (CurrentKind == Kind.RunwayMileageHelpPopup && msg.Dialog is RunwayMileageDialog) Next();
    }

    [Handler]
    void Handler(WorldMapModule.RegionClicked msg)
    {
        if (CurrentKind == Kind.SelectShowroomForEnterShowroom && msg.RegionId == TownModule.SHOWROOM_REGION_ID) Next();
    }
}
