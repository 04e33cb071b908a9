namespace Engine;

/// <summary>A widget that can be pressed, selected and switched off.</summary>
public class Selectable : UIComponent, IPointerDown, IPointerUp, IMove
{
    bool interactable = true, pressed;
    Graphic? target;
    Color normalColor = Color.White, pressedColor = new(0.85f, 0.85f, 0.85f), disabledColor = new(0.6f, 0.6f, 0.6f);
    Sprite? pressedSprite, disabledSprite;
    float depth;

    public bool Interactable { get => interactable; set => Change(ref interactable, value); }

    /// <summary>Changes its colour or sprite with the state; null: the graphic beside the widget.</summary>
    public Graphic? Target { get => target; set => Change(ref target, value); }
    public Color NormalColor { get => normalColor; set => Change(ref normalColor, value); }
    public Color PressedColor { get => pressedColor; set => Change(ref pressedColor, value); }
    public Color DisabledColor { get => disabledColor; set => Change(ref disabledColor, value); }

    /// <summary>A state with a sprite of its own shows that one in the normal colour.</summary>
    public Sprite? PressedSprite { get => pressedSprite; set => Change(ref pressedSprite, value); }
    public Sprite? DisabledSprite { get => disabledSprite; set => Change(ref disabledSprite, value); }

    /// <summary>Units that what lies on the widget goes down while it is pressed.</summary>
    public float PressedDepth { get; set; }

    /// <summary>Own flag, enabled, and every canvas group above.</summary>
    public bool IsInteractable() => interactable && IsActiveAndEnabled && CanvasGroup.AllowsInteraction(Node);

    public virtual void OnPointerDown(PointerEvent e)
    {
        if (IsInteractable()) Change(ref pressed, true);
    }

    public virtual void OnPointerUp(PointerEvent e) => Change(ref pressed, false);

    /// <summary>Hands the selection on to the next widget that way.</summary>
    public virtual void OnMove(AxisEvent e)
    {
        if (Neighbours.Find(this, e.Direction) is { } next) EventSystem.Current.OrNull()?.Select(next.Node);
    }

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

    /// <summary>A group that is silent for a moment does not grey its buttons: every opening dialog would flash.</summary>
    void ShowState()
    {
        ShowDepth();
        var graphic = target.OrNull() ?? GetComponent<Graphic>();
        if (graphic is null) return;
        var sprite = !interactable ? disabledSprite.OrNull() : pressed ? pressedSprite.OrNull() : null;
        if (graphic is Image image) image.StateSprite = sprite;
        graphic.Tint = sprite is not null ? normalColor : !interactable ? disabledColor : pressed ? pressedColor : normalColor;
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
