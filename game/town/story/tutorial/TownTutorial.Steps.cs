/*
 * Moves the player through the town's tutorial as a chain of steps. Unless a kind is reserved,
 * Next asks SuccessorOf for the following one. SwitchTo then runs EndStep for the old kind,
 * updates lastTutorial and CurrentKind, and reaches PlayStep through DispatchCurrent. PlayStep can
 * itself call Next, so several steps may pass within one call.
 */
namespace Varnok;

// This part has what each step does, and which step follows it. A "ready" step prepares the menu for the focus that comes next.
public partial class TownTutorial
{
    const string FIRST_STAGE_ID = "Main_001";
    const float READY_DELAY = 1, WARDROBE_COVER_DELAY = 0.5f;

    /// <summary>
    /// EndStep sends these when a step ends, not when it begins. A kind without an entry sends
    /// nothing.
    /// </summary>
    static readonly Dictionary<Kind, string> funnelSteps = new()
    {
        [Kind.QuestMenuFocusStartForced] = "Tutorial_Select_TodoList",
        [Kind.QuestSelectForced] = "TodoList_01-01_Start",
        [Kind.SelectClothesConfirm] = "Tutorial_Select_Cloth",
        [Kind.SelectWardrobe] = "Tutorial_Collection_Complete",
    };

    /// <summary>
    /// PlayStep starts the focus from this table, and EndStep uses the same row to mark the text as
    /// read. An empty TextId, as for the ticket machine, leaves nothing to mark.
    /// </summary>
    static readonly Dictionary<Kind, MenuFocus> focuses = new()
    {
        [Kind.QuestMenuFocusStartForced] = new(MenuType.StoryQuest, "tutorial_townEnterTodo", RadiusFactor: 0.35f),
        [Kind.QuestMenuFocusStart] = new(MenuType.StoryQuest, "tutorial_townEnterTodo", RadiusFactor: 0.35f),
        [Kind.WardrobeMenuFocusStartForced] = new(MenuType.Wardrobe, "tutorial_townEnterCollection3", RadiusFactor: 0.4f, TextY: 50),
        [Kind.StagePlayButtonFocusStartForced] = new(MenuType.PlayStage, "tutorial_townEnterStage", RadiusFactor: 0.6f, TextY: 50),
        [Kind.TicketMenuFocusStart] = new(MenuType.TicketMachine, TextId: "", RadiusFactor: 0.4f),
        // Higher up, the guide's head would hide the arrow.
        [Kind.RunwayMileageFocusStartForced] = new(MenuType.RunwayMileage, "desc_runwayMileage_3", RadiusFactor: 0.4f, TextY: -190),
        [Kind.SelectWorldMapForEnterShowroom] = new(MenuType.WorldMap, "desc_costumePreset_17", RadiusFactor: 0.5f),
        [Kind.SeasonShopMenuFocusStartForced] = new(MenuType.SeasonEventGroup, "desc_seasonShop_7", RadiusFactor: 0.4f, TextY: -70),
    };

    /// <summary>
    /// The last arm relies on the order in which Kind declares its members: a new member between a
    /// ready step and its focus step would redirect the chain. A kind that ends a chain therefore
    /// has to be listed in the arm that gives None. None follows itself, at which Next sends
    /// TotallyFinished instead of switching.
    /// </summary>
    static Kind SuccessorOf(Kind kind) => kind switch
    {
        Kind.SecondCutscene => SyncResources.Star < 1 ? Kind.WardrobeMenuFocusReadyForced : Kind.QuestMenuFocusReadyForced,
        Kind.SelectClothesExit => Level.IsReached(3) ? Kind.StagePlayButtonFocusReadyForced : Kind.WardrobeMenuFocusReadyForced,
        Kind.SelectWardrobeConfirm => Kind.StagePlayButtonFocusReadyForced,
        Kind.StagePlayButtonFocusStartForced => Level.IsReached(4) ? Kind.CharacterSelect : Kind.HideStagePrepareDialogExit,
        Kind.TicketMenuFocusStart => Kind.ReceiveTicket,
        Kind.None or Kind.FirstCutsceneEnd or Kind.QuestMenuFocusStart or Kind.HideStagePrepareDialogExit or Kind.CharacterSelect or Kind.CoinShopEnter
            or Kind.RunwayMileageHelpPopup or Kind.ReceiveTicket or Kind.SelectShowroomForEnterShowroom or Kind.SeasonShopHelpPopup => Kind.None,
        _ => kind + 1,
    };

    static void ShowOnly(MenuType shown, MenuType forced = MenuType.None) =>
        new TownMenu.SetVisibleCall { Tag = TAG, VisibleStatus = shown, ForcedVisibleStatus = forced }.Dispatch();

    static void EnableOnly(MenuType enabled) => new TownMenu.SetEnableCall { Tag = TAG, EnableStatus = MenuType.None, ForcedEnableStatus = enabled }.Dispatch();

    static void ShowCounters(StatusType shown) => new PlayerStatus.SetVisibleCall { Tag = TAG, VisibleStatus = shown }.Dispatch();

    /// <summary>
    /// Runs again for the same kind when a change to the town state ends, with no EndStep in
    /// between, so each case must bear repetition.
    /// </summary>
    void PlayStep(Kind kind)
    {
        if (focuses.TryGetValue(kind, out var focus)) BeginFocus(FocusMenuChore(focus));
        switch (kind)
        {
            // While the game leaves for a stage, this guard fails, no other case matches None, and
            // the HUD stays as it is.
            case Kind.None when !IsLeavingForStage():
                TownHud.SetVisible(TAG, isVisible: true);
                break;
            // Must stand before the next case, which also matches this kind and would hide the HUD
            // for a cutscene that isn't to come.
            case Kind.SecondCutscene when !IsSecondCutsceneToCome():
                Next();
                break;
            // FinishScene ends these steps, whether the cutscene completes or fails to play.
            case Kind.FirstCutscene or Kind.SecondCutscene:
                TownHud.SetVisible(TAG, isVisible: false, isInstant: true);
                break;
            case Kind.FirstCutsceneEnd:
                new AppStateModule.StartStageCall { PlayInfo = StagePlayInfo.CreateWithId(FIRST_STAGE_ID), SkipPrepareDialog = true }.Dispatch();
                break;
            case Kind.SelectClothesConfirm:
                ShowOnly(MenuType.All);
                break;
            case Kind.SelectWardrobe:
                // The player may be further on when the delay is over. If both wardrobe steps end
                // within 0.5 seconds, StagePlayButtonFocusReadyForced has already limited the menu
                // to PlayStage, and an unchecked call would show all of it again.
                DPC.Reserve(WARDROBE_COVER_DELAY, () => { if (CurrentKind is Kind.SelectWardrobe or Kind.SelectWardrobeConfirm) ShowOnly(MenuType.All); });
                break;
            case Kind.CharacterSelect:
                ShowCounters(StatusType.All);
                break;
            case Kind.SelectShowroomForEnterShowroom:
                // The target is a region, not a menu button, so the focuses table can't describe
                // it.
                BeginFocus(FocusRegionChore(TownModule.SHOWROOM_REGION_ID, I18N.GetText("desc_costumePreset_18"), textY: -230));
                break;
            case Kind.QuestMenuFocusReadyForced: GetReady(MenuType.StoryQuest, StatusType.None, READY_DELAY); break;
            case Kind.WardrobeMenuFocusReadyForced: GetReady(MenuType.Wardrobe, StatusType.None, delay: 0); break;
            case Kind.QuestMenuFocusReady: GetReady(MenuType.All, StatusType.None, READY_DELAY); break;
            case Kind.StagePlayButtonFocusReadyForced: GetReady(MenuType.PlayStage, StatusType.None, delay: 0); break;
            case Kind.TicketMenuFocusReady: GetReady(MenuType.All, StatusType.All, READY_DELAY, forced: MenuType.Default); break;
            case Kind.RunwayMileageFocusReadyForced: GetReady(MenuType.RunwayMileage, StatusType.All, READY_DELAY); break;
            case Kind.SeasonShopMenuFocusReadyForced: GetReady(MenuType.SeasonEventGroup, StatusType.All, READY_DELAY); break;
        }
    }

    /// <summary>
    /// SwitchTo calls this while CurrentKind is still the old kind, before the End message. GiveUp
    /// comes this way too, so a step that is cut short is also reported.
    /// </summary>
    void EndStep(Kind kind)
    {
        if (funnelSteps.TryGetValue(kind, out var step)) Funnel.Send(step);
        RemoveFocus();

        // The text now counts as read, so that it doesn't come again after a lost stage.
        if (focuses.TryGetValue(kind, out var focus) && focus.TextId.Length > 0) Tutorial.AddCleared(focus.CurrentTextId);

        // Whatever the button has opened now covers the town.
        if (kind is Kind.QuestMenuFocusStartForced or Kind.WardrobeMenuFocusStartForced or Kind.StagePlayButtonFocusStartForced
            or Kind.RunwayMileageFocusStartForced or Kind.SeasonShopMenuFocusStartForced)
            ShowOnly(MenuType.None);
    }

    void GetReady(MenuType menus, StatusType counters, float delay, MenuType forced = MenuType.None)
    {
        ShowOnly(menus, forced);
        ShowCounters(counters);
        EnableOnly(MenuType.None);
        // This comes last because Next() plays the focus step before it returns, and the settings
        // above would otherwise overwrite that step's own.
        if (delay > 0) Next(delay);
        else Next();
    }

    /// <summary>Whether the second cutscene is still to come. It announces the first quest, so it comes before that is listed.</summary>
    static bool IsSecondCutsceneToCome() =>
        !StoryStorage.SeenCutscenes.Contains(SECOND_CUTSCENE_NAME) && StoryStorage.CurrentQuests.Count + StoryStorage.CompletedDayQuests.Count == 0;

    /// <summary>
    /// SwitchTo sets lastTutorial just before None is played. The kind alone isn't enough, because
    /// it keeps its value when None is played again later; IsLeaving tells the two apart.
    /// </summary>
    bool IsLeavingForStage() =>
        lastTutorial is Kind.StagePlayButtonFocusStartForced or Kind.HideStagePrepareDialogExit && GameSystem.FindModule<AppStateModule>()!.IsLeaving;
}
