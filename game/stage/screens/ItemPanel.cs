namespace Varnok;

/// <summary>Holds the buttons of eraser, scissors and hammer.</summary>
public class ItemPanel : SidePanel
{
    [SceneObject("UIRoot/StageCanvas/ItemPanel")] readonly RectTransform panel = null!;

    protected override RectTransform Panel => panel;
    protected override int Side => 1;

    protected override void OnCleanup() { }
}
