namespace Varnok;

/// <summary>A block that a dialog puts into its content area, the rectangle that it is set up with.</summary>
public abstract class DialogContent : ResettableEntity<RectTransform>;
