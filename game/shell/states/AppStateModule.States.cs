using System.Collections;

namespace Varnok;

// The part of the game's states that sets up the modules and sounds of each state and removes them at its end.
public partial class AppStateModule
{
    public const string TOWN_SOUNDS = "TownSoundGroups";

    const string COMMON_SOUNDS = "CommonSoundGroups", TITLE_SOUNDS = "TitleSoundGroups", STAGE_SOUNDS = "StageSoundGroups";

    /// <summary>Seconds to wait between loading the parts of the town, so that the waiting animation keeps moving.</summary>
    const float TOWN_PAUSE = 0.1f;

    [Managed] Chore? settingUpChore;

    /// <summary>True when a state could not be set up; the player is told in the state that comes next.</summary>
    bool hasFailed;

    static void AddTo(ModuleGroup group, params ReadOnlySpan<IModule> modules)
    {
        foreach (var module in modules) group.Add(module, ModulePriority.Default);
    }

    /// <summary>Sets up a state. If that fails, the game returns to the given state, as the screen would otherwise stay covered.</summary>
    IEnumerator SetUp(Func<IEnumerator> routine, State wayBack)
    {
        settingUpChore = Chore.Create(routine);
        settingUpChore.Execute();
        if (settingUpChore.IsExecuting) yield return WaitFor.Chore(settingUpChore);
        if (!settingUpChore.IsCanceled) yield break;
        hasFailed = true;
        InputBlockModule.Allow(true);
        if (CurrentState == wayBack) Uncover();
        else ReserveSwitchTo(wayBack, false);
    }

    /// <summary>Removes the modules of a state, and stops its set-up if that is still running.</summary>
    void TakeDown(ModuleGroup group)
    {
        settingUpChore.CancelIfNotOnStack();
        group.Cleanup(false);
    }

    void Uncover()
    {
        if (transitionModule.State != TransitionState.In) TransitionManager.TransitionOff();
        if (!hasFailed) return;
        hasFailed = false;
        NotificationModule.ShowMessage(I18N.GetText("desc_screenFailed"));
    }

    /// <summary>Registers what both town and stage need. It exists until the player returns to the title.</summary>
    static void RegisterGamePlayGroup()
    {
        if (VarnokModuleGroup.GamePlay.IsActivated()) return;
        AddTo(VarnokModuleGroup.GamePlay,
        [
            new PiggyBankModule(),
            new ButterflyCollectingEventModule(),
            new StagePlayStateModule(),
            new CostumeDesignEventModule(),
            new MagicBoxEventModule(),
            new PlayerStatus(),
        ]);
        TownModule.CorrectLastVisitRegionId();
        CharacterViewModule.CorrectCharacterUnlockInfos();
        CharacterViewModule.CorrectCharacterArrangementHistory();
        WardrobeModule.CorrectSeenCostumes();
    }

    [FSM(State.Loading)]
    void BeginLoading(BeginState msg)
    {
        // The login begins during loading for players who have been here before, so that they reach the title sooner.
        if (EnginePlatform.IsPlayer && !EnginePlatform.IsStandalone && BasicStorage.IsLoadingFinished)
        {
            connectionModule.CurrentStep = ConnectionModule.ConnectionStep.Begin;
            luskModule.LoginOnLoading();
        }
        Funnel.Send("AppLaunch", new() { ["SystemMemory"] = Device.MemoryMegabytes });
        inputBlockModule.Visible = false;
        AddTo(VarnokModuleGroup.Loading,
        [
            new LoadingController(),
            new LoadingCanvasController(),
        ]);
    }

    [FSM(State.Loading)]
    IEnumerator UpdateLoading(Updating msg)
    {
        yield return SetUp(FinishLoading, State.Loading);
        yield return Exit.SwitchTo(fsm, State.Title);
    }

    static IEnumerator FinishLoading()
    {
        yield return WaitFor.Message<LoadingCanvasController.ProgressCompleted>();
        yield return SoundModule.LoadBundleSounds(COMMON_SOUNDS);
        yield return SoundModule.LoadBundleSounds(TITLE_SOUNDS);
        SoundModule.PlaySound("LoadStart_jingle");
        SoundModule.PlaySound("Vox_Ziriz_TessalyLong", volume: 0.5f);
        SoundModule.PlaySound("Vox_Vudivu_TessalyLong", volume: 0.5f);
        BasicStorage.IsLoadingFinished = true;
        StorageModule.Save<BasicStorage>();
    }

    [FSM(State.Loading)]
    void EndLoading(EndState msg)
    {
        TakeDown(VarnokModuleGroup.Loading);
        AddTo(VarnokModuleGroup.Loaded,
        [
            new DebugMenuCanvasController(),
            new StageSelectionCanvasController(),
            new DifficultyDebugCanvasController(),
            new AdModule(),
            new RigModule(),
        ]);
        Resources.LearnClasses();
    }

    [FSM(State.Title)]
    void BeginTitle(BeginState msg)
    {
        VarnokModuleGroup.GamePlay.Cleanup(false);
        if (!Scouter.CheckPlayScouter()) AddTo(VarnokModuleGroup.Title, new TitleCanvasController());
    }

    [FSM(State.Title)]
    IEnumerator UpdateTitle(Updating msg) => SetUp(SetUpTitle, State.Title);

    IEnumerator SetUpTitle()
    {
        NotifyStateChangeBegin();
        if (!Scouter.CheckPlayScouter())
        {
            if (LastState != State.Loading) yield return SoundModule.LoadBundleSounds(TITLE_SOUNDS);
            NotifyStateChangeEnd();
        }
        Uncover();
        // Starts a stage at once if the configuration names one, for developers.
        if (LastState == State.Loading && GameSystem.IsConfigOn("StageStart") && GameSystem.Config["StartStage"] is { Length: > 0 } file)
            stageStartChore = Chore.Execute(StartStageAfterLogin, file);
    }

    /// <summary>Starts the stage after the login. Before that, there are no lives and the result would be ignored as outdated.</summary>
    static IEnumerator StartStageAfterLogin(string file)
    {
        if (!GameSystem.FindModule<ServerModule>()!.IsOpened) yield return WaitFor.Message<ServerModule.Opened>();
        new StartStageCall { PlayInfo = StagePlayInfo.CreateWithFileName(file, false) }.DelayedDispatch(0);
    }

    [FSM(State.Title)]
    void EndTitle(EndState msg)
    {
        SoundModule.UnloadBundleSounds(TITLE_SOUNDS);
        inputBlockModule.Visible = true;
        TakeDown(VarnokModuleGroup.Title);
    }

    [FSM(State.Town)]
    IEnumerator UpdateTown(Updating msg) => SetUp(SetUpTown, State.Title);

    IEnumerator SetUpTown()
    {
        NotifyStateChangeBegin();
        RegisterGamePlayGroup();
        yield return SoundModule.LoadBundleSounds(TOWN_SOUNDS);

        AddTo(VarnokModuleGroup.Town,
        [
            new TownTutorial(),
            new CharacterViewModule(),
            new TownModule(),
            new TownPortalModule(),
        ]);
        Funnel.Send("Load_Town_Module_Complete");
        yield return WaitFor.Seconds(TOWN_PAUSE);

        AddTo(VarnokModuleGroup.Town,
        [
            new TownPopupSequenceModule(),
            new WorldMapModule(),
            new ClothSelectionCanvasController(),
            new TownCutscene(),
            new StoryQuest(),
            new TownRescue(),
            new TownInteraction(),
            new CharacterInteraction(),
            new HeartTransfer(),
            new CostumeThumbnailModule(),
        ]);
        Funnel.Send("Load_Thumbnail_Module_Complete");
        yield return WaitFor.Seconds(TOWN_PAUSE);

        if (GameSystem.IsConfigOn("Mannequin")) AddTo(VarnokModuleGroup.Town, new MannequinModule());
        AddTo(VarnokModuleGroup.Town,
        [
            new UICharacterManager(),
            new NonstopEventModule(),
            new TicketMachineModule(),
            new RunwayCanvasController(),
            new TownCameraController(),
            new TownCanvasController(),
            new ScreenshotModule(),
            new LimitedCostumeModule(),
            new ComebackRewardModule(),
            new TownDevModule(),
        ]);
        Funnel.Send("Load_All_Module_Complete");
        NotifyStateChangeEnd();
        SettleMemory();
        // The first scene of the story uncovers the screen itself.
        if (!TownTutorial.IsFirstCutscene()) Uncover();
    }

    [FSM(State.Town)]
    void EndTown(EndState msg)
    {
        SoundModule.UnloadBundleSounds(TOWN_SOUNDS);
        TakeDown(VarnokModuleGroup.Town);
    }

    [FSM(State.Stage)]
    IEnumerator UpdateStage(Updating msg) => SetUp(SetUpStage, State.Town);

    IEnumerator SetUpStage()
    {
        NotifyStateChangeBegin();
        RegisterGamePlayGroup();
        if (!Scouter.IsActive()) yield return SoundModule.LoadBundleSounds(STAGE_SOUNDS);

        var domain = new StageDomain();
        if (!domain.Setup(playInfo)) throw new InvalidOperationException($"The stage {playInfo.StageFileName} cannot be played");
        AddTo(VarnokModuleGroup.Stage,
        [
            new DomainModule<StageDomain> { Domain = domain },
            new ItemModule(),
            new StageInputModule(),
            new StageCanvasController(),
            new StageEffectCanvasController(),
            new StageMenuCanvasController(),
            new StageDirectorModule(),
            new StageRescue(),
            new UICharacterManager(),
            new SummonModule(),
        ]);
        NotifyStateChangeEnd();
        SettleMemory();
    }

    /// <summary>Remembers the current stage, which may be rebuilt without leaving the state.</summary>
    [FSM(State.Stage)]
    void OnStageInitialized(StageDomain.Initialized msg) => playInfo = msg.Domain.StageData.PlayInfo;

    [FSM(State.Stage)]
    void EndStage(EndState msg)
    {
        if (!Scouter.IsActive()) SoundModule.UnloadBundleSounds(STAGE_SOUNDS);
        TakeDown(VarnokModuleGroup.Stage);
    }
}
