/*
 * Fills the info panel at setup with the stage's label and title, the normal or the hard frame,
 * and the moves left. After that it redraws just the move count, whenever Stage.ActionCountChanged
 * arrives.
 */
namespace Varnok;

/// <summary>Which stage it is, how many moves are left, and its goals. The goals bring their own items.</summary>
public class InfoPanel : ResettableEntity
{
    const string PANEL = "UIRoot/StageCanvas/InfoPanel/";

    [SceneObject(PANEL + "StageNumberPanel/StageNumber")] readonly Text stageNumber = null!;
    [SceneObject(PANEL + "StageNumberPanel/Image")] readonly Image frameNormal = null!;
    [SceneObject(PANEL + "StageNumberPanel/Image_hard")] readonly Image frameHard = null!;
    [SceneObject(PANEL + "ActionCount/ActionCountText")] readonly Text actionCount = null!;
    [Injection] readonly Stage stage = null!;
    [Injection] readonly StageData stageData = null!;

    protected override bool OnSetup()
    {
        var info = stageData.PlayInfo;
        TextExForLocalize.SetText(stageNumber, $"{I18N.GetText("label_stage")} {info.GetStageTitle()}");
        // Both frames are set each time, because the scene objects may still show the choice made
        // for the stage before.
        frameNormal.Node.SetActive(!info.IsDifficultStage());
        frameHard.Node.SetActive(info.IsDifficultStage());
        ShowActionCount();
        return true;
    }

    protected override void OnCleanup() { }

    /// <summary>
    /// With 20 moves allowed and 3 used, it shows 17.
    /// </summary>
    void ShowActionCount() => actionCount.Value = $"{stage.MaxActionCount - stage.ActionCount}";

    [Handler] void Handler(Stage.ActionCountChanged msg) => ShowActionCount();
}
