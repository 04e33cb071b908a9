/*
 * Keeps the info panel in step with the stage by listening to messages. Setup brings the arrow,
 * masks, texts and position into their starting state. Afterwards stage messages rewrite the move
 * count, focusing messages switch and fade the masks, and tutorial messages switch the arrow. The
 * slide at the end of a won stage comes from SidePanel, which works on Panel and Side.
 */
namespace Varnok;

/// <summary>The panel with the number of the stage, the moves that are left, and the goals, which add their own items.</summary>
public class InfoPanel : SidePanel
{
    const string PANEL = "UIRoot/StageCanvas/InfoPanel";
    const float MASK_ALPHA = 0.8f;

    [SceneObject(PANEL)] readonly RectTransform panel = null!;
    [SceneObject(PANEL + "/StageNumberPanel/StageNumber")] readonly Text stageNumber = null!;
    [SceneObject(PANEL + "/StageNumberPanel/Image")] readonly Image frameNormal = null!;
    [SceneObject(PANEL + "/StageNumberPanel/Image_hard")] readonly Image frameHard = null!;
    [SceneObject(PANEL + "/ActionCount/ActionCountText")] readonly Text actionCount = null!;
    [SceneObject(PANEL + "/ActionCount/ActionCountText/BonusFx")] readonly RectTransform bonusFx = null!;
    [SceneObject(PANEL + "/ActionCount/Arrow")] readonly RectTransform arrow = null!;

    // Each of these darkens its part while a lesson or a tool highlights something else.
    [SceneObject(PANEL + "/StageNumberPanel/FrameMask")] readonly CanvasGroup stageNumberMask = null!;
    [SceneObject(PANEL + "/ActionCount/ActionCountMask")] readonly CanvasGroup actionCountMask = null!;
    [SceneObject(PANEL + "/Objective/FrameMask")] readonly CanvasGroup frameMask = null!;
    [SceneObject(PANEL + "/Objective/Head/HeadMask")] readonly CanvasGroup headMask = null!;
    [SceneObject(PANEL + "/Objective/ObjectiveGroupMask")] readonly CanvasGroup objectiveMask = null!;
    [Injection] readonly Stage stage = null!;
    [Injection] readonly StageData stageData = null!;

    protected override RectTransform Panel => panel;
    /// <summary>
    /// With a canvas margin of 60 and a panel width of 300, SidePanel's hidden position becomes -1
    /// * (60 + 300) = -360.
    /// </summary>
    protected override int Side => -1;

    protected override bool OnSetup()
    {
        arrow.SetActive(false);
        InactiveAllMasks();
        UpdateStageName();
        UpdateActionCount();
        // A stage without goals is just reported; setup goes on.
        if (!EntitySystem.IsExist<Objective>()) EngineConsole.Warning("No objective");
        return base.OnSetup();
    }

    protected override void OnCleanup() { }

    void UpdateStageName()
    {
        var info = stageData.PlayInfo;
        TextExForLocalize.SetText(stageNumber, $"{info.GetStageLabel()} {info.GetStageTitle()}");
        frameNormal.Node.SetActive(!info.IsDifficultStage());
        frameHard.Node.SetActive(info.IsDifficultStage());
    }

    void UpdateActionCount() => actionCount.Value = $"{stage.RemainActionCount}";

    /// <summary>
    /// Relies on a new FocusingBegin having none of its flags set, so that ShowMasks switches every
    /// mask off.
    /// </summary>
    void InactiveAllMasks() => ShowMasks(new());

    /// <summary>
    /// With IsHideClearInfoPanel alone, the masks of head and frame are on. With
    /// IsHideObjectiveGroup as well, the frame's mask goes off and that of the goals comes on.
    /// </summary>
    void ShowMasks(Focusing.FocusingBegin focus)
    {
        stageNumberMask.Node.SetActive(focus.IsHideStageNumberPanel);
        actionCountMask.Node.SetActive(focus.IsHideActionCount);
        headMask.Node.SetActive(focus.IsHideClearInfoPanel);

        // The mask of the goals covers their frame, too.
        frameMask.Node.SetActive(focus.IsHideClearInfoPanel && !focus.IsHideObjectiveGroup);
        objectiveMask.Node.SetActive(focus.IsHideObjectiveGroup);
        // FocusingUpdate may have left another alpha during the last focus, so each new one starts
        // at 0.8 again.
        SetMaskAlpha(MASK_ALPHA);
    }

    void SetMaskAlpha(float alpha) =>
        stageNumberMask.Alpha = actionCountMask.Alpha = headMask.Alpha = frameMask.Alpha = objectiveMask.Alpha = alpha;

    /// <summary>
    /// Writes the texts again once the stage domain is initialized, replacing whatever OnSetup read
    /// before that.
    /// </summary>
    [Handler]
    void Handler(StageDomain.Initialized msg)
    {
        UpdateStageName();
        UpdateActionCount();
    }

    [Handler] void Handler(Stage.ActionCountChanged msg) => UpdateActionCount();
    [Handler] void Handler(Stage.ActionCountAdd msg) => StageEffectCanvasController.Sparkle(bonusFx);
    [Handler] void Handler(Focusing.FocusingBegin msg) => ShowMasks(msg);
    [Handler] void Handler(Focusing.FocusingUpdate msg) => SetMaskAlpha(msg.Alpha);
    [Handler] void Handler(Focusing.FocusingEnd msg) => InactiveAllMasks();
    /// <summary>
    /// A message without ActionCount also hides an arrow that is still showing.
    /// </summary>
    [Handler] void Handler(StageTutorial.DrawArrowBegin msg) => arrow.SetActive(msg.ActionCount);
    [Handler] void Handler(StageTutorial.DrawArrowEnd msg) => arrow.SetActive(false);
}
