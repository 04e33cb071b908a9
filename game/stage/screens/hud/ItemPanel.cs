/*
 * Joins the three tool buttons to their places in the scene. The button objects live as long as
 * the panel; each setup hands them their transforms and each cleanup releases them again, while
 * SidePanel takes care of the position.
 */
namespace Varnok;

/// <summary>The panel with the buttons of the tools: eraser, scissors and hammer.</summary>
public class ItemPanel : SidePanel
{
    const string PANEL = "UIRoot/StageCanvas/ItemPanel";

    readonly EraserButton eraserButton = new();
    readonly ScissorsButton scissorsButton = new();
    readonly HammerButton hammerButton = new();

    [SceneObject(PANEL)] readonly RectTransform panel = null!;
    [SceneObject(PANEL + "/EraserButton")] readonly RectTransform eraserButtonTr = null!;
    [SceneObject(PANEL + "/ScissorsButton")] readonly RectTransform scissorsButtonTr = null!;
    [SceneObject(PANEL + "/HammerButton")] readonly RectTransform hammerButtonTr = null!;

    protected override RectTransform Panel => panel;
    protected override int Side => 1;

    protected override bool OnSetup()
    {
        eraserButton.Setup(eraserButtonTr);
        scissorsButton.Setup(scissorsButtonTr);
        hammerButton.Setup(hammerButtonTr);
        // Puts the panel back to X = 0, which undoes the slide of a stage won before.
        return base.OnSetup();
    }

    /// <summary>
    /// A button added to OnSetup needs its counterpart here.
    /// </summary>
    protected override void OnCleanup()
    {
        eraserButton.Cleanup();
        scissorsButton.Cleanup();
        hammerButton.Cleanup();
    }
}
