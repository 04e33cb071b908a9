namespace Engine;

/// <summary>Makes its whole subtree one entry of the draw list.</summary>
public sealed class SortingGroup : ScriptComponent, IDrawGroup
{
    public int SortingOrder { get; set; }
    public string SortingLayerName { get; set; } = "Default";

    Camera? IDrawGroup.OnlyCamera => null;
    bool IDrawGroup.IsEntry => true;
    bool IDrawGroup.IsCanvas => false;
}
