namespace Engine;

/// <summary>How bars grow: a filled picture by its amount, any other by its right edge.</summary>
internal static class Filling
{
    public static void Show(RectTransform? fill, float part)
    {
        if (!fill) return;
        if (fill!.GetComponent<Image>() is { Type: ImageType.Filled } image)
        {
            image.FillAmount = part;
            return;
        }
        fill.AnchorMin = fill.AnchorMin with { X = 0 };
        fill.AnchorMax = fill.AnchorMax with { X = part };
    }
}
