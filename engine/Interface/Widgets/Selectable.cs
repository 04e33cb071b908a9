namespace Engine;

/// <summary>A widget that can be pressed, selected and switched off.</summary>
public class Selectable : UIComponent
{
    public bool Interactable { get; set; } = true;

    /// <summary>Changes its colour or sprite with the state.</summary>
    public Graphic? Target { get; set; }
    public Color NormalColor { get; set; } = Color.White;
    public Color PressedColor { get; set; } = new(0.85f, 0.85f, 0.85f);
    public Color DisabledColor { get; set; } = new(0.6f, 0.6f, 0.6f);
    public Sprite? PressedSprite { get; set; }
    public Sprite? DisabledSprite { get; set; }

    /// <summary>Own flag, enabled, and every canvas group above.</summary>
    public bool IsInteractable() => throw new NotImplementedException();
}
