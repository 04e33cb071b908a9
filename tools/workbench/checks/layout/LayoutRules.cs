namespace Workbench;

/// <summary>The rules for each node of a laid out screen. All sizes are in canvas units.</summary>
static class LayoutRules
{
    const int ReadingSize = 16;

    /// <summary>How far things may stick out, in canvas units; less can't be seen.</summary>
    const float Slack = 1;

    public static IEnumerable<string> Broken(SceneNode node, RectTransform window)
    {
        if (node.Transform is not RectTransform rect) yield break;
        if (node.GetComponent<Text>() is { Enabled: true, Value.Length: > 0 } text)
        {
            var fit = text.Measure();
            var words = $"\"{text.Value.ReplaceLineEndings(" ")}\"";
            if (Overflow(fit, rect.Rect) is { } overflow) yield return $"{words} {overflow}";
            var size = MathF.Round(fit.FontSize * MathF.Abs(rect.WorldScale.Y / window.WorldScale.Y));
            if (size < ReadingSize) yield return $"{words} is too small to read: {size}, at least {ReadingSize}";
        }
        if (IsFixedControl(node) && Overhang(rect, window) is > Slack and var overhang)
            yield return $"the control reaches {overhang:0} out of the window";
    }

    static string? Overflow(TextFit fit, Rect box)
    {
        if (fit.BrokeWord) return "breaks inside a word";
        if (box.width > 0 && fit.Size.X > box.width + Slack) return $"is {fit.Size.X:0} wide in a box of {box.width:0}";
        // The empty space above the first line and below the last may stand out.
        var height = fit.Size.Y - fit.FontSize * 0.2f;
        return box.height > 0 && height > box.height + Slack ? $"is {height:0} high in a box of {box.height:0}" : null;
    }

    static bool IsFixedControl(SceneNode node) =>
        (node.GetComponent<Selectable>() != null || node.GetComponent<IPointerClick>() != null)
        && node.Transform.Parent?.Node.GetComponentInParent<ScrollRect>() == null;

    /// <summary>How far a rectangle reaches out of the window; 0 for one that covers it all, as backdrops may.</summary>
    static float Overhang(RectTransform rect, RectTransform window)
    {
        var corners = new Vector3[4];
        rect.GetWorldCorners(corners);
        var seen = corners.Select(window.ToLocal).ToArray();
        var edges = window.Rect;
        float[] beyond =
        [
            edges.xMin - seen.Min(corner => corner.X), seen.Max(corner => corner.X) - edges.xMax,
            edges.yMin - seen.Min(corner => corner.Y), seen.Max(corner => corner.Y) - edges.yMax,
        ];
        return beyond.Min() > -Slack ? 0 : beyond.Max();
    }
}
