namespace Varnok;

/// <summary>A palette to choose a character's colours from.</summary>
public class ColorPreset
{
    readonly List<ColorPresetItem> items = [];

    public ColorPreset(ColorPresetInfo info)
    {
        Info = info;
        Items = new(items);
        if (TryLoad()) ValidateItems();
    }

    public ColorPresetInfo Info { get; }
    public ReadOnlyList<ColorPresetItem> Items { get; }

    /// <summary>Whether items were added or removed since the palette was last written.</summary>
    public bool IsChanged { get; private set; }

    /// <summary>Reads the palette from its file. Returns false when there is nothing to read.</summary>
    public bool TryLoad()
    {
        if (ResourcesEx.LoadText(Info.SavePath) is not { Length: > 0 } text) return false;
        JsonUtilityEx.FromJson(text, items);
        return true;
    }

    /// <summary>Gives every item as many colours as the palette has.</summary>
    public void ValidateItems()
    {
        for (var i = 0; i < items.Count; i++)
        {
            items[i].UseAlpha = Info.UseAlpha;
            if (items[i].Length != Info.ColorLength) items[i] = items[i].Resized(Info.ColorLength);
        }
    }

    /// <summary>Adds a new item. This and the other methods that change a palette are for developers.</summary>
    public ColorPresetItem Add()
    {
        var item = ColorPresetItem.Create(Info.ColorLength, Info.UseAlpha);
        items.Add(item);
        IsChanged = true;
        return item;
    }

    public void Remove(int index)
    {
        items.RemoveAt(index);
        IsChanged = true;
    }

    /// <summary>Writes the palette if it was changed. That creates all palettes anew, so don't keep items from before.</summary>
    public void Save()
    {
        if (!IsChanged && !items.Exists(item => item.IsChanged)) return;
        JsonUtilityEx.SaveToJson(items, EnginePath.ProjectToFullPath(Info.SavePath), true);
        IsChanged = false;
        foreach (var item in items) item.IsChanged = false;
        ColorPresetDB.Reload();
    }
}
