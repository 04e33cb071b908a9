namespace Engine;

/// <summary>Clips its subtree to the outline of the picture beside it.</summary>
public sealed class ShapeMask : UIComponent
{
    public bool ShowPicture { get; set; } = true;
}
