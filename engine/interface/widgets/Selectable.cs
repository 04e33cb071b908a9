namespace Engine;

/// <summary>A widget that can be pressed, selected and switched off.</summary>
public class Selectable : UIComponent, IPointerDown, IPointerUp, IMove
{
    bool pressed, outlinesAreOff;
    float depth;

    public bool Interactable { get; set => Change(ref field, value); } = true;

    /// <summary>Changes its colour or sprite with the state; null: the graphic beside the widget.</summary>
    public Graphic? Target { get; set => Change(ref field, value); }
    public Color NormalColor { get; set => Change(ref field, value); } = Color.White;
    public Color PressedColor { get; set => Change(ref field, value); } = new(0.85f, 0.85f, 0.85f);
    public Color DisabledColor { get; set => Change(ref field, value); } = new(0.6f, 0.6f, 0.6f);

    /// <summary>A state with a sprite of its own shows that one in the normal colour.</summary>
    public Sprite? PressedSprite { get; set => Change(ref field, value); }
    public Sprite? DisabledSprite { get; set => Change(ref field, value); }

    /// <summary>Takes the place of every outline and shadow of the words on the widget; clear: they stay as they are.</summary>
    public Color DisabledOutline { get; set => Change(ref field, value); } = Color.Clear;

    /// <summary>Units that what lies on the widget goes down while it is pressed.</summary>
    public float PressedDepth { get; set; }

    /// <summary>Whether the widget answers now: by its own flag, being enabled, and every canvas group above.</summary>
    public bool IsInteractable() => Interactable && IsActiveAndEnabled && CanvasGroup.AllowsInteraction(Node);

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

    /// <summary>The selection has just come here, and a pointer brought it.</summary>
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

    /// <summary>A group that is silent for a moment does not grey its buttons: every opening dialog would flash.</summary>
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
