namespace Varnok;

/// <summary>For items that may be none.</summary>
public static class ColorPresetItemEx
{
    /// <summary>Leaves the colour alone when the item lacks one of that index.</summary>
    public static void Apply(this ColorPresetItem? presetItem, int index, ref Color targetColor)
    {
        if (presetItem != null && index >= 0 && index < presetItem.Length) targetColor = presetItem.Get(index);
    }

    public static string? GetNameIfNotNull(this ColorPresetItem? presetItem) => presetItem?.Name;
}
