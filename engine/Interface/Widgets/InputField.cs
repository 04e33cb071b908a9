/*
 * Carries the settings of a text field and raises its events: Raise reports a text through
 * Changed, RaiseEnd through EditEnded.
 */
namespace Engine;

public enum ContentType { Any, Integer, Decimal }

/// <summary>One line of typed text.</summary>
public class InputField : Selectable
{
    public string Text { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Text? Label { get; set; }

    /// <summary>Shown while empty.</summary>
    public Graphic? Placeholder { get; set; }
    public ContentType Content { get; set; }

    /// <summary>0: no limit.</summary>
    public int MaxLength { get; set; }
    /// <summary>
    /// Two separate events of one type: subscribing to one does not bring calls from the other.
    /// </summary>
    public event Action<string>? Changed, EditEnded;

    public void SetQuietly(string text) => throw new NotImplementedException();
    internal void Raise(string text) => Changed?.Invoke(text);
    internal void RaiseEnd(string text) => EditEnded?.Invoke(text);
}
