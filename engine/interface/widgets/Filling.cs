namespace Engine;

/// <summary>Shows a part of a bar: a filled picture by its fill amount, any other by the place of its right edge.</summary>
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
