namespace Engine;

/// <summary>The base of all widgets that can be pressed, selected and switched off.</summary>
public class Selectable : UIComponent, IPointerDown, IPointerUp, IMove
{
    bool pressed, outlinesAreOff;
    float depth;

    public bool Interactable { get; set => Change(ref field, value); } = true;

    /// <summary>The graphic that changes colour or sprite with the state; null: the one on the widget's own node.</summary>
    public Graphic? Target { get; set => Change(ref field, value); }
    public Color NormalColor { get; set => Change(ref field, value); } = Color.White;
    public Color PressedColor { get; set => Change(ref field, value); } = new(0.85f, 0.85f, 0.85f);
    public Color DisabledColor { get; set => Change(ref field, value); } = new(0.6f, 0.6f, 0.6f);

    /// <summary>The sprite while the widget is pressed; it is shown in the normal colour.</summary>
    public Sprite? PressedSprite { get; set => Change(ref field, value); }
    public Sprite? DisabledSprite { get; set => Change(ref field, value); }

    /// <summary>Replaces the colour of outlines and shadows of texts on a widget that is off; clear leaves them as they are.</summary>
    public Color DisabledOutline { get; set => Change(ref field, value); } = Color.Clear;

    /// <summary>How far everything on the widget moves down while it is pressed, in units.</summary>
    public float PressedDepth { get; set; }

    /// <summary>Whether the widget answers now: its own flag, being enabled, and every canvas group above decide.</summary>
    public bool IsInteractable() => Interactable && IsActiveAndEnabled && CanvasGroup.AllowsInteraction(Node);

    public virtual void OnPointerDown(PointerEvent e)
    {
        if (IsInteractable()) Change(ref pressed, true);
    }

    public virtual void OnPointerUp(PointerEvent e) => Change(ref pressed, false);

    /// <summary>Selects the next widget in a direction.</summary>
    public virtual void OnMove(AxisEvent e)
    {
        if (Neighbours.Find(this, e.Direction) is { } next) EventSystem.Current.OrNull()?.Select(next.Node);
    }

    /// <summary>Called when a press has just selected the widget.</summary>
    internal virtual void SelectedByPress() { }

    internal override void SwitchedOn()
    {
        base.SwitchedOn();
        ShowState();
    }

    internal override void SwitchedOff()
    {
        base.SwitchedOff();
        pressed = false;
        ShowDepth();
    }

    protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (IsActiveAndEnabled) ShowState();
    }

    /// <summary>Shows the state by colour and sprite. Canvas groups don't count, or the buttons of opening dialogs would flash.</summary>
    void ShowState()
    {
        ShowDepth();
        ShowOutlines();
        var graphic = Target.OrNull() ?? GetComponent<Graphic>();
        if (graphic is null) return;
        var sprite = !Interactable ? DisabledSprite.OrNull() : pressed ? PressedSprite.OrNull() : null;
        if (graphic is Image image) image.StateSprite = sprite;
        graphic.Tint = sprite is not null ? NormalColor : !Interactable ? DisabledColor : pressed ? PressedColor : NormalColor;
    }

    void ShowOutlines()
    {
        var areOff = !Interactable && DisabledOutline.a > 0;
        if (outlinesAreOff == areOff) return;
        outlinesAreOff = areOff;
        List<TextEffect> effects = [];
        GetComponentsInChildren(effects, inactiveToo: true);
        foreach (var effect in effects) effect.StateColor = areOff ? DisabledOutline : null;
    }

    void ShowDepth()
    {
        var wanted = pressed ? PressedDepth : 0;
        if (depth == wanted) return;
        for (var i = 0; i < RectTr.ChildCount; i++)
            if (RectTr.GetChild(i) is RectTransform child)
                child.AnchoredPosition += new Vector2(0, depth - wanted);
        depth = wanted;
    }
}
