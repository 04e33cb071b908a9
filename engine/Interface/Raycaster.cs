namespace Engine;

/// <summary>Makes the graphics of its canvas touchable.</summary>
public sealed class Raycaster : UIComponent;
