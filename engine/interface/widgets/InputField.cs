using System.Text;

namespace Engine;

public enum ContentType { Any, Integer, Decimal }

/// <summary>A field for one line of typed text. A long text shows its part around the caret, or its beginning when not in use.</summary>
public class InputField : Selectable, IPointerClick, ISelect, IDeselect, IUpdateSelected, ISubmit, ICancel
{
    const float RepeatDelay = 0.4f, RepeatPause = 0.04f, BlinkSeconds = 0.5f, CaretWidth = 3;

    string text = "", before = "";
    Image? caretMark;
    int caret, firstShown;
    bool editing;
    float repeatAt, blinkFrom;

    public string Text { get => text; set => Set(value, tell: true); }

    public Text? Label
    {
        get;
        set
        {
            field = value;
            if (field)
            {
                // Typed text is never read as tags.
                field!.RichText = false;
                field.Horizontal = TextOverflow.RunOn;
            }
            Show();
        }
    }

    /// <summary>Shown while the field is empty.</summary>
    public Graphic? Placeholder
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    public ContentType Content { get; set; }

    /// <summary>The most characters that the field takes; 0 for no limit.</summary>
    public int MaxLength { get; set; }

    /// <summary>Whether the field takes the text that is typed now.</summary>
    public bool IsEditing => editing;

    public event Action<string>? Changed, EditEnded;

    public void SetQuietly(string text) => Set(text, tell: false);

    /// <summary>Moves the caret to the place of the click; the editing has already begun with the selection.</summary>
    public void OnPointerClick(PointerEvent e)
    {
        if (editing && Label && RectUtility.ToLocal(Label!.RectTr, e.Position, SeenBy, out var point))
            MoveTo(firstShown + Label.IndexAt(point));
    }

    public void OnSelect(UIEvent e)
    {
        if (!IsInteractable()) return;
        (editing, before, caret, blinkFrom) = (true, text, text.Length, Time.UnscaledNow);
        Show();
    }

    public void OnDeselect(UIEvent e) => EndEdit();
    public void OnSubmit(UIEvent e) => Leave();

    public void OnCancel(UIEvent e)
    {
        if (!editing) return;
        Text = before;
        Leave();
    }

    /// <summary>Selects the widget above or below. Left and right only move the caret while the field is being edited.</summary>
    public override void OnMove(AxisEvent e)
    {
        if (!editing || e.Direction is MoveDirection4.Up or MoveDirection4.Down) base.OnMove(e);
    }

    public void OnUpdateSelected(UIEvent e)
    {
        if (!editing) return;
        if (Input.TypedText.Length > 0) Type(Input.TypedText);
        if (Pressed(KeyCode.Backspace) && caret > 0) Cut(caret - Letter(caret, -1), caret);
        if (Pressed(KeyCode.Delete) && caret < text.Length) Cut(caret, caret + Letter(caret, 1));
        if (Pressed(KeyCode.Left) && caret > 0) MoveTo(caret - Letter(caret, -1));
        if (Pressed(KeyCode.Right) && caret < text.Length) MoveTo(caret + Letter(caret, 1));
        if (Input.GetKeyDown(KeyCode.Home)) MoveTo(0);
        if (Input.GetKeyDown(KeyCode.End)) MoveTo(text.Length);
        ShowCaret();
    }

    protected internal override void OnRectChanged() => Show();

    /// <summary>Scrolls back to the beginning, as the text was seen before the press, so that the click hits the intended letter.</summary>
    internal override void SelectedByPress()
    {
        if (firstShown > 0) MoveTo(0);
    }

    internal override void SwitchedOn()
    {
        base.SwitchedOn();
        Show();
    }

    internal override void SwitchedOff()
    {
        base.SwitchedOff();
        EndEdit();
    }

    void Leave()
    {
        var system = EventSystem.Current.OrNull();
        if (system != null && system.Selected == Node) system.Select(null);
        else EndEdit();
    }

    void EndEdit()
    {
        if (!editing) return;
        editing = false;
        Show();
        EditEnded?.Invoke(text);
    }

    void Type(string typed)
    {
        var result = text;
        foreach (var letter in typed.EnumerateRunes())
        {
            var length = letter.Utf16SequenceLength;
            if (!Takes(letter, result) || MaxLength > 0 && result.Length + length > MaxLength) continue;
            result = result.Insert(caret, letter.ToString());
            caret += length;
        }
        Apply(result);
    }

    bool Takes(Rune letter, string present) => Content switch
    {
        ContentType.Integer => IsDigitOrSign(letter, present),
        ContentType.Decimal => IsDigitOrSign(letter, present) || letter.Value == '.' && !present.Contains('.'),
        _ => !Rune.IsControl(letter),
    };

    bool IsDigitOrSign(Rune letter, string present) =>
        letter.Value is >= '0' and <= '9' || letter.Value == '-' && caret == 0 && !present.StartsWith('-');

    void Cut(int from, int to)
    {
        caret = from;
        Apply(text.Remove(from, to - from));
    }

    void MoveTo(int place)
    {
        caret = place;
        blinkFrom = Time.UnscaledNow;
        Show();
    }

    /// <summary>How many characters the letter before or after a place takes: two for a surrogate pair, which is never split.</summary>
    int Letter(int from, int direction)
    {
        var (first, second) = direction < 0 ? (from - 2, from - 1) : (from, from + 1);
        return first >= 0 && second < text.Length && char.IsSurrogatePair(text[first], text[second]) ? 2 : 1;
    }

    /// <summary>Whether a key acts in this frame: when it is pressed, and repeatedly while it is held.</summary>
    bool Pressed(KeyCode key)
    {
        if (Input.GetKeyDown(key))
        {
            repeatAt = Time.UnscaledNow + RepeatDelay;
            return true;
        }
        if (!Input.GetKey(key) || Input.GetKeyUp(key) || Time.UnscaledNow < repeatAt) return false;
        repeatAt = Time.UnscaledNow + RepeatPause;
        return true;
    }

    void Set(string value, bool tell)
    {
        value ??= "";
        if (MaxLength > 0 && value.Length > MaxLength) value = value[..(char.IsSurrogatePair(value, MaxLength - 1) ? MaxLength - 1 : MaxLength)];
        caret = value.Length;
        if (tell) Apply(value);
        else
        {
            text = value;
            Show();
        }
    }

    void Apply(string value)
    {
        if (value == text) return;
        (text, blinkFrom) = (value, Time.UnscaledNow);
        Show();
        Changed?.Invoke(text);
    }

    void Show()
    {
        if (Label) Label!.Value = Scroll();
        if (Placeholder) Placeholder!.Enabled = text.Length == 0;
        ShowCaret();
    }

    /// <summary>Scrolls no further than the caret needs, with no unused room at the end, and returns the visible text.</summary>
    string Scroll()
    {
        var keptInView = editing ? caret : 0;
        firstShown = Math.Min(firstShown, keptInView);
        while (firstShown < keptInView && !Fits(firstShown, keptInView)) firstShown += Letter(firstShown, 1);
        while (firstShown > 0 && Fits(firstShown - Letter(firstShown, -1), text.Length)) firstShown -= Letter(firstShown, -1);
        var end = keptInView;
        while (end < text.Length && Fits(firstShown, end + Letter(end, 1))) end += Letter(end, 1);
        return text[firstShown..end];
    }

    /// <summary>Whether a piece of the text fits into the label. An added bar makes room for the caret and lets blanks count.</summary>
    bool Fits(int from, int to) =>
        TextMeasure.Size(text[from..to] + "|", Label!.Font, Label.FontSize, Label.Style, richText: false).X <= Label.RectTr.Rect.width;

    void ShowCaret()
    {
        var shown = editing && Label && (int)((Time.UnscaledNow - blinkFrom) / BlinkSeconds) % 2 == 0;
        if (!shown)
        {
            if (caretMark) caretMark!.Enabled = false;
            return;
        }
        if (!caretMark) MakeCaret();
        caretMark!.Enabled = true;
        caretMark.Color = Label!.Color;
        caretMark.RectTr.SizeDelta = new(CaretWidth, Label.FontSize * 1.1f);
        caretMark.RectTr.LocalPosition = new(Label.CaretAt(caret - firstShown), 0);
    }

    void MakeCaret()
    {
        var node = new SceneNode("Caret", rect: true) { Layer = Label!.Node.Layer };
        node.Transform.SetParent(Label.Transform, keepWorld: false);
        caretMark = node.AddComponent<Image>();
        caretMark.RaycastTarget = false;
    }
}
