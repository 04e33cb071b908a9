namespace Varnok;

/// <summary>The town's own screen: fingers on the map, and the menu around it.</summary>
public class TownCanvasController : Module
{
    [SceneObject("UIRoot/TownCanvas")] readonly RectTransform canvasTr = null!;

    // Here for as long as the town is.
    [Requirement] public TownMenu TownMenu { get; private set; } = null!;
    [Requirement] public GameSettingDialog GameSettingDialog { get; private set; } = null!;
    [Requirement] public BGMPlayerCanvasController BGMPlayerCanvasController { get; private set; } = null!;

    public override void OnRegistered() => canvasTr.SetActive(true);
    public override void OnUnregistering() => canvasTr.SetActive(false);
}
