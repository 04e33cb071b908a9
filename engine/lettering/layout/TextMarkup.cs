using System.Globalization;

namespace Engine;

/// <summary>The size, style and colour of a piece of text; without a colour it takes that of the whole text.</summary>
internal record struct TextLook(float Size, bool Bold, bool Italic, Color32? Color);

/// <summary>Reads the tags b, i, color and size. Anything else in angle brackets is ordinary text.</summary>
internal sealed class TextMarkup
{
    enum Tag { None, Bold, Italic, Color, Size }

    readonly List<(Tag Tag, TextLook Before)> open = [];

    public TextLook Look { get; private set; }

    public void Start(TextLook look)
    {
        open.Clear();
        Look = look;
    }

    /// <summary>Reads a tag at the beginning of the text and returns its length; 0 when there is none.</summary>
    public int Read(ReadOnlySpan<char> text)
    {
        var end = text.IndexOf('>');
        if (end < 2 || end > 24) return 0;
        var inside = text[1..end];
        var isRead = inside[0] == '/' ? Close(TagOf(inside[1..])) : Open(inside);
        return isRead ? end + 1 : 0;
    }

    bool Open(ReadOnlySpan<char> inside)
    {
        var equals = inside.IndexOf('=');
        var tag = TagOf(equals < 0 ? inside : inside[..equals]);
        if (tag == Tag.None || equals >= 0 != tag is Tag.Color or Tag.Size) return false;
        var value = inside[(equals + 1)..].Trim('"');
        var look = Look;
        switch (tag)
        {
            case Tag.Bold:
                look.Bold = true;
                break;
            case Tag.Italic:
                look.Italic = true;
                break;
            case Tag.Size:
                if (!float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out var size) || !(size is > 0 and <= 1000)) return false;
                look.Size = size;
                break;
            case Tag.Color:
                if (value is not ['#', ..] || !Engine.Color.TryParse(value, out var color)) return false;
                look.Color = color;
                break;
        }
        open.Add((tag, Look));
        Look = look;
        return true;
    }

    bool Close(Tag tag)
    {
        if (tag == Tag.None || open.Count == 0 || open[^1].Tag != tag) return false;
        Look = open[^1].Before;
        open.RemoveAt(open.Count - 1);
        return true;
    }

    static Tag TagOf(ReadOnlySpan<char> name) => name switch
    {
        "b" => Tag.Bold,
        "i" => Tag.Italic,
        "color" => Tag.Color,
        "size" => Tag.Size,
        _ => Tag.None,
    };
}
