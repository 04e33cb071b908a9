using System.Collections;

namespace Varnok;

/// <summary>Plays the cutscenes of the story and of events. Several in a row form a series, which shares canvas and camera.</summary>
public partial class TownCutscene : Module
{
    const string OWN_TAG = nameof(TownCutscene);

    /// <summary>The distance from the right edge to the middle of the toggle: beside the skip button, and alone in the corner.</summary>
    const float AUTO_PLAY_INDENT = 276, AUTO_PLAY_INDENT_ALONE = 64;

    static readonly Dictionary<string, string> funnelSteps = new() { ["tc_st01e01s00"] = "Cutscene_01_Start", ["tc_st01e01s01"] = "Cutscene_02_Start" };

    [SceneObject("UIRoot/CutsceneCanvas")] readonly RectTransform cutsceneCanvasTr = null!;
    [SceneObject("UIRoot/CutsceneCanvas/SkipButton")] readonly RectTransform skipButtonTr = null!;
    [SceneObject("UIRoot/CutsceneCanvas/AutoPlayToggle")] readonly Toggle autoPlayToggle = null!;

    [Injection] readonly CharacterViewModule characterViewModule = null!;
    [Injection] readonly TownModule townModule = null!;
    [Injection] readonly WorldMapModule worldMapModule = null!;

    [Managed] readonly List<Chore> eventChores = [];
    [Managed] Chore? cutsceneChore;

    bool useSkipButton = true, useAutoPlayToggle = true;

    /// <summary>How many running actions hide each of the buttons.</summary>
    int skipButtonHolders, autoPlayToggleHolders;

    public bool IsOnPlaying => cutsceneChore is { IsExecuting: true };

    /// <summary>The cutscene that <see cref="PlayEventCutscene"/> has started last.</summary>
    public string LastEventCutscene { get; private set; } = "";

    /// <summary>Whether speech bubbles close by themselves.</summary>
    public bool IsOnAutoPlay => useAutoPlayToggle && BasicStorage.IsOnCutsceneAutoPlay;

    public override void OnRegistered() => cutsceneCanvasTr.SetActive(false);

    public override void OnUnregistering()
    {
        eventChores.CancelAndClearAll();
        CleanUpCurrentActions();
        cutsceneCanvasTr.SetActive(false);
    }

    /// <summary>
    /// Plays a cutscene and returns the signal of its end. Returns null for an unknown id, and while another one plays. Of a damaged
    /// script, it plays what can be read.
    /// </summary>
    /// <param name="isFirst">Whether this begins a series.</param>
    /// <param name="isLast">Whether this ends the series.</param>
    /// <param name="funcOnEnd">Called at the end, behind a curtain that closes for it.</param>
    public ChoreSignal? Play(string cutsceneId, bool isFirst, bool isLast, bool useSkipButton, bool useAutoPlayToggle, Action? funcOnEnd = null)
    {
        if (IsOnPlaying || TownCutsceneData.Load(cutsceneId) is not { } script) return null;
        if (funnelSteps.TryGetValue(cutsceneId, out var step)) Funnel.Send(step);
        return Play(script, isFirst, isLast, useSkipButton, useAutoPlayToggle, funcOnEnd);
    }

    /// <summary>Plays a script in place of the cutscene that is playing.</summary>
    public ChoreSignal Play(TownCutsceneData targetData, bool isFirst, bool isLast, bool useSkipButton, bool useAutoPlayToggle, Action? funcOnEnd = null)
    {
        Stop(isLast: false);
        this.useSkipButton = useSkipButton;
        this.useAutoPlayToggle = useAutoPlayToggle;
        SetUpCutscene(isFirst);

        // The field is set before the first action runs, so that the cutscene already counts as playing.
        var isOver = false;
        cutsceneChore = Chore.Create(PlayCutscene(targetData.GetGroups(), End, useCurtain: funcOnEnd != null));
        // A cutscene that has failed counts as played, or the player would lose the costumes chosen in it.
        cutsceneChore.OnFinished += scene =>
        {
            if (scene.HasFailed && !isOver) End();
        };
        return WaitFor.Chore(cutsceneChore);

        void End()
        {
            isOver = true;
            CleanUpCutscene(isLast);
            funcOnEnd?.Invoke();
        }
    }

    public void Stop(bool isLast)
    {
        if (cutsceneChore is not { IsExecuting: true } playing) return;
        cutsceneChore = null;
        CleanUpCutscene(isLast);
        if (TransitionManager.OnTransition) TransitionManager.TransitionOff();

        // This comes last, because whoever waits for this cutscene goes on at once, perhaps with the next one.
        playing.Cancel();
    }

    /// <summary>Plays a short cutscene without buttons, and returns to where the player was, even if the caller doesn't wait.</summary>
    /// <param name="tag">The name under which menu and status bar are hidden meanwhile.</param>
    public IEnumerator PlayEventCutscene(string cutscene, string tag)
    {
        eventChores.RemoveAll(chore => !chore.IsExecuting);
        yield return ScriptAction.UntilEnded(eventChores.ExecuteAndAdd(() => PlayAndReturn(cutscene, tag)));
    }

    public void SetMenuVisible(bool isVisible) => SetMenuVisible(OWN_TAG, isVisible);

    [DevCommand("Varnok", "타운 컷씬 재생")]
    public IEnumerator PlayTownCutscene_Dev(string cutsceneId)
    {
        if (IsOnPlaying) yield break;
        SetMenuVisible(isVisible: false);
        yield return Play(cutsceneId, isFirst: true, isLast: true, useSkipButton: true, useAutoPlayToggle: true);
        SetMenuVisible(isVisible: true);
    }

    static void SetMenuVisible(string tag, bool isVisible)
    {
        new TownMenu.SetVisibleCall { Tag = tag, VisibleStatus = isVisible ? MenuType.All : MenuType.None }.Dispatch();
        new PlayerStatus.SetVisibleCall { Tag = tag, VisibleStatus = isVisible ? StatusType.All : StatusType.None }.Dispatch();
    }

    void SetUpCutscene(bool isFirst)
    {
        if (isFirst)
        {
            new CutsceneStarted().Dispatch();
            new TownCanvasController.CharacterSelectionEnded().Dispatch();
            TownCameraController.SetCameraMode(TownCameraController.State.Cutscene);
            cutsceneCanvasTr.SetActive(true);
            autoPlayToggle.IsOn = IsOnAutoPlay;
            var toggleTr = (RectTransform)autoPlayToggle.Transform;
            toggleTr.AnchoredPosition = toggleTr.AnchoredPosition with { X = useSkipButton ? -AUTO_PLAY_INDENT : -AUTO_PLAY_INDENT_ALONE };
        }
        skipButtonHolders = autoPlayToggleHolders = 0;
        UpdateButtons();

        // Every cutscene brings its own characters, so the present ones leave.
        characterViewModule.ClearViewModule(doSaveMainCharacterArrangement: true);
    }

    void CleanUpCutscene(bool isLast)
    {
        skipMode = false;
        CleanUpCurrentActions();
        characterViewModule.SetCharactersState(Character.State.Idle);
        if (!isLast) return;
        cutsceneCanvasTr.SetActive(false);
        TownCameraController.SetCameraMode(TownCameraController.State.Idle);
        new CutsceneEnded().Dispatch();
    }

    void UpdateButtons()
    {
        skipButtonTr.SetActive(useSkipButton && skipButtonHolders == 0);
        autoPlayToggle.Node.SetActive(useAutoPlayToggle && autoPlayToggleHolders == 0);
    }

    IEnumerator PlayAndReturn(string cutscene, string tag)
    {
        LastEventCutscene = cutscene;
        SetMenuVisible(tag, isVisible: false);
        yield return AtEnd.GiveBack(() => SetMenuVisible(tag, isVisible: true));
        var regionId = townModule.CurrentRegionId;
        yield return Play(cutscene, isFirst: true, isLast: true, useSkipButton: false, useAutoPlayToggle: false);

        // If another cutscene was playing, this one didn't start, and the other one keeps its map and characters.
        if (!IsOnPlaying) yield return ReturnTo(regionId);
    }

    IEnumerator ReturnTo(string regionId)
    {
        if (townModule.CurrentRegionId != regionId)
        {
            yield return TownCanvasController.Block();
            yield return worldMapModule.ChangeWithTransitionTo(
                regionId, map: null, silentUpdate: true, exceptCharacter: true, TransitionType.Focus, darkDuration: 0, noticeTextKey: null,
                cameraSize: 0, Vector3.Zero);
        }
        townModule.ReapplyCurrentTownCharacter();
        if (!townModule.IsFixedCameraRegion()) TownCameraController.FocusDefaultCharacterInstantly();
    }

    [Handler("CutsceneCanvas/SkipButton")]
    void Handler_Skip(InputAssistant.Clicked msg)
    {
        if (!useSkipButton || skipMode || skipButtonHolders > 0 || !IsOnPlaying) return;
        SoundModule.PlaySound("ButtonClick");
        skipMode = true;
        new SkipButtonClicked().Dispatch();
    }

    [Handler("CutsceneCanvas/AutoPlayToggle")]
    void Handler_AutoPlay(InputAssistant.BoolValueChanged msg)
    {
        if (!IsOnPlaying || !useAutoPlayToggle) return;
        BasicStorage.IsOnCutsceneAutoPlay = msg.Value;
        StorageModule.Save<BasicStorage>();
    }

    [Handler("CutsceneCanvas/Foreground")]
    void Handler_Foreground(InputAssistant.PointerClicked msg) => new ForegroundClicked().Dispatch();

    [Handler]
    void Handler(SetButtonStatusCall call)
    {
        if (!IsOnPlaying) return;
        skipButtonHolders = Math.Max(skipButtonHolders + (call.SkipButtonStatus ? -1 : 1), 0);
        autoPlayToggleHolders = Math.Max(autoPlayToggleHolders + (call.AutoPlayToggleStatus ? -1 : 1), 0);
        UpdateButtons();
    }

    [Handler]
    void Handler(StopCutsceneCall call)
    {
        Stop(isLast: true);
        SetMenuVisible(isVisible: true);
    }

    [Handler(ChoreScheme.SingleRebootManaged)]
    IEnumerator Handler(TestPlayCall call)
    {
        if (call.CutsceneData == null) yield break;
        SetMenuVisible(isVisible: false);
        yield return Play(call.CutsceneData, isFirst: true, isLast: true, useSkipButton: true, useAutoPlayToggle: true);
        foreach (var character in characterViewModule.GetCharacters()) character.UpdateCharacterParts(refreshRig: false);
        SetMenuVisible(isVisible: true);
    }
}
