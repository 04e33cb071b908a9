namespace Engine;

/// <summary>Lets its whole subtree be drawn together, at this group's place in the drawing order.</summary>
public sealed class SortingGroup : ScriptComponent, IDrawGroup
{
    public int SortingOrder { get; set; }
    public string SortingLayerName { get; set; } = "Default";

    Camera? IDrawGroup.OnlyCamera => null;
    bool IDrawGroup.IsEntry => true;
    bool IDrawGroup.IsCanvas => false;
}
