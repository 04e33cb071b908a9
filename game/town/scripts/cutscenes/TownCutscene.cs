using System.Collections;

namespace Varnok;

/// <summary>Plays the scenes of the story and of events. Scenes that follow each other form a run, which shares canvas and camera.</summary>
public partial class TownCutscene : Module
{
    const string OWN_TAG = nameof(TownCutscene);

    /// <summary>From the right edge to the middle of the toggle, beside the skip button and alone in the corner.</summary>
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

    /// <summary>How many running actions have taken each button away.</summary>
    int skipButtonHolders, autoPlayToggleHolders;

    public bool IsOnPlaying => cutsceneChore is { IsExecuting: true };

    /// <summary>The scene that <see cref="PlayEventCutscene"/> has begun last.</summary>
    public string LastEventCutscene { get; private set; } = "";

    /// <summary>Bubbles close by themselves.</summary>
    public bool IsOnAutoPlay => useAutoPlayToggle && BasicStorage.IsOnCutsceneAutoPlay;

    public override void OnRegistered() => cutsceneCanvasTr.SetActive(false);

    public override void OnUnregistering()
    {
        eventChores.CancelAndClearAll();
        CleanUpCurrentActions();
        cutsceneCanvasTr.SetActive(false);
    }

    /// <summary>Gives the signal of the scene's end; none while another one plays, or for an unknown id. Of a damaged script it plays what can be read.</summary>
    /// <param name="isFirst">Begins a run.</param>
    /// <param name="isLast">Ends the run.</param>
    /// <param name="funcOnEnd">Called behind a curtain that closes for it.</param>
    public ChoreSignal? Play(string cutsceneId, bool isFirst, bool isLast, bool useSkipButton, bool useAutoPlayToggle, Action? funcOnEnd = null)
    {
        if (IsOnPlaying || TownCutsceneData.Load(cutsceneId) is not { } script) return null;
        if (funnelSteps.TryGetValue(cutsceneId, out var step)) Funnel.Send(step);
        return Play(script, isFirst, isLast, useSkipButton, useAutoPlayToggle, funcOnEnd);
    }

    /// <summary>Takes the place of a scene that is playing.</summary>
    public ChoreSignal Play(TownCutsceneData targetData, bool isFirst, bool isLast, bool useSkipButton, bool useAutoPlayToggle, Action? funcOnEnd = null)
    {
        Stop(isLast: false);
        this.useSkipButton = useSkipButton;
        this.useAutoPlayToggle = useAutoPlayToggle;
        SetUpCutscene(isFirst);

        // Known as playing before its first step runs.
        cutsceneChore = Chore.Create(PlayCutscene(targetData.GetGroups(), isLast, funcOnEnd));
        cutsceneChore.OnFinished += scene =>
        {
            if (scene.HasFailed) CleanUpCutscene(isLast);
        };
        return WaitFor.Chore(cutsceneChore);
    }

    public void Stop(bool isLast)
    {
        if (cutsceneChore is not { IsExecuting: true } playing) return;
        cutsceneChore = null;
        CleanUpCutscene(isLast);
        if (TransitionManager.OnTransition) TransitionManager.TransitionOff();

        // Last: whoever waits for this scene goes on at once, perhaps with the next.
        playing.Cancel();
    }

    /// <summary>A short scene without buttons, after which the player is back where they were. It ends in order even if the caller does not wait.</summary>
    /// <param name="tag">Under which menu and status bar are hidden meanwhile.</param>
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

        // Every scene brings its own cast.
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
        var regionId = townModule.CurrentRegionId;
        yield return Play(cutscene, isFirst: true, isLast: true, useSkipButton: false, useAutoPlayToggle: false);

        // A scene for which this one was refused keeps its map and its cast.
        if (!IsOnPlaying) yield return ReturnTo(regionId);
        SetMenuVisible(tag, isVisible: true);
    }

    IEnumerator ReturnTo(string regionId)
    {
        if (townModule.CurrentRegionId != regionId)
        {
            TownCanvasController.SetBlockStatus(true);
            yield return worldMapModule.ChangeWithTransitionTo(
                regionId, map: null, silentUpdate: true, exceptCharacter: true, TransitionType.Focus, darkDuration: 0, noticeTextKey: null,
                cameraSize: 0, Vector3.Zero);
            TownCanvasController.SetBlockStatus(false);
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
