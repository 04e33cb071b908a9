namespace Engine;

/// <summary>The base of what is drawn under the text of the same node, such as outlines and shadows.</summary>
public abstract class TextEffect(Color color) : UIComponent
{
    public Color Color { get; set => Set(ref field, value); } = color;

    /// <summary>The colour shown in place of the effect's own while its widget is switched off; null otherwise.</summary>
    internal Color? StateColor { get; set => Set(ref field, value); }

    protected internal override void OnEnable() => MarkText();
    protected internal override void OnDisable() => MarkText();

    internal Color ShownColor(float alpha)
    {
        var shown = StateColor ?? Color;
        return shown.WithAlpha(shown.a * alpha);
    }

    private protected void Set<T>(ref T member, T value)
    {
        if (EqualityComparer<T>.Default.Equals(member, value)) return;
        member = value;
        MarkText();
    }

    void MarkText()
    {
        if (Node is not null && GetComponent<Text>() is { } text) text.SetVerticesDirty();
    }
}
