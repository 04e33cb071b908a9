namespace Engine;

/// <summary>Something drawn under the text of its node.</summary>
public abstract class TextEffect : UIComponent
{
    protected internal override void OnEnable() => MarkText();
    protected internal override void OnDisable() => MarkText();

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
