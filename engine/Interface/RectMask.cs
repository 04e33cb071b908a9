namespace Engine;

/// <summary>Clips its subtree to its rectangle.</summary>
public sealed class RectMask : UIComponent;
