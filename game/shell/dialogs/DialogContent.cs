namespace Varnok;

/// <summary>A block of content inside a dialog. It is set up with the rectangle that it belongs to.</summary>
public abstract class DialogContent : ResettableEntity<RectTransform>;
