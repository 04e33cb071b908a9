/*
 * Stands in DrawTree exactly while it is switched on, so the two overrides must stay a pair; the
 * group answers as an entry of its own, tied to no camera.
 */
namespace Engine;

/// <summary>Makes its whole subtree one entry of the draw list.</summary>
public sealed class SortingGroup : ScriptComponent, IDrawGroup
{
    public int SortingOrder { get; set; }
    public string SortingLayerName { get; set; } = "Default";

    Camera? IDrawGroup.OnlyCamera => null;
    bool IDrawGroup.IsEntry => true;
    bool IDrawGroup.IsCanvas => false;

    internal override void SwitchedOn()
    {
        base.SwitchedOn();
        DrawTree.Add(this);
    }

    internal override void SwitchedOff()
    {
        base.SwitchedOff();
        DrawTree.Remove(this);
    }
}
