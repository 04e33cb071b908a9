namespace Workbench;

/// <summary>The rules for each node of a laid out screen. All sizes are in canvas units.</summary>
static class LayoutRules
{
    const int ReadingSize = 16;

    /// <summary>How far things may stick out, in canvas units; less can't be seen.</summary>
    const float Slack = 1;

    /// <summary>How wide the rim of a control is, in canvas units.</summary>
    const float Rim = 10;

    public static IEnumerable<string> Broken(SceneNode node, RectTransform window)
    {
        if (node.Transform is not RectTransform rect) yield break;
        if (node.GetComponent<Text>() is { Enabled: true, Value.Length: > 0 } text)
        {
            var fit = text.Measure();
            var words = $"\"{text.Value.ReplaceLineEndings(" ")}\"";
            if (Overflow(fit, rect.Rect) is { } overflow) yield return $"{words} {overflow}";
            if (text.Align == TextAlign.MiddleCenter && LiesOnRim(rect, fit.Size.X)) yield return $"{words} lies on the rim of its button";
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

    /// <summary>Whether a centred text of this width reaches the rim of the control that it stands on. Names at its lower edge may be wider.</summary>
    static bool LiesOnRim(RectTransform box, float width)
    {
        if (box.Parent?.Node.GetComponentInParent<Selectable>()?.Node.Transform is not RectTransform control) return false;
        var corners = new Vector3[4];
        box.GetWorldCorners(corners);
        var (low, high, edges) = (control.ToLocal(corners[0]), control.ToLocal(corners[2]), control.Rect);
        if (low.Y < edges.yMin || high.Y > edges.yMax) return false;
        var (middle, half) = ((low.X + high.X) / 2, width / 2 * (high.X - low.X) / box.Rect.width);
        return middle - half < edges.xMin + Rim || middle + half > edges.xMax - Rim;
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
