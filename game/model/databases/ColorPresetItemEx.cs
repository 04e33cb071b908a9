namespace Varnok;

/// <summary>Helps with items that may be null.</summary>
public static class ColorPresetItemEx
{
    /// <summary>Sets the colour from the item. Does nothing when the item is null or lacks a colour with this index.</summary>
    public static void Apply(this ColorPresetItem? presetItem, int index, ref Color targetColor)
    {
        if (presetItem != null && index >= 0 && index < presetItem.Length) targetColor = presetItem.Get(index);
    }

    public static string? GetNameIfNotNull(this ColorPresetItem? presetItem) => presetItem?.Name;
}
