namespace Varnok;

/// <summary>One choice of a palette: a name and its colours. A costume item that stands for colours refers to it by name.</summary>
public class ColorPresetItem
{
    [Setting] string? name;
    [Setting] Color[] colors = [];

    public string? Name
    {
        get => name;
        set
        {
            if (name == value) return;
            name = value;
            IsChanged = true;
        }
    }

    /// <summary>Whether colours can be transparent; otherwise they are kept opaque.</summary>
    public bool UseAlpha { get; set; }

    /// <summary>Whether the item was changed since it was last written.</summary>
    public bool IsChanged { get; set; }

    public int Length => colors.Length;

    public static ColorPresetItem Create(int colorLength, bool useAlpha)
    {
        var item = new ColorPresetItem { colors = new Color[colorLength], UseAlpha = useAlpha };
        Array.Fill(item.colors, Color.White);
        return item;
    }

    public Color Get(int index) => colors[index];

    public void Set(int index, Color color)
    {
        if (!UseAlpha) color.a = 1;
        if (colors[index] == color) return;
        colors[index] = color;
        IsChanged = true;
    }

    /// <summary>Returns a copy with another number of colours; additional ones are white.</summary>
    internal ColorPresetItem Resized(int colorLength)
    {
        var item = Create(colorLength, UseAlpha);
        item.name = name;
        for (var i = 0; i < Math.Min(Length, colorLength); i++) item.Set(i, colors[i]);
        return item;
    }
}
