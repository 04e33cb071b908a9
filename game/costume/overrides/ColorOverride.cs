namespace Varnok;

/// <summary>An override with one or more colours.</summary>
public abstract class ColorOverride<T> : CharacterOverride where T : ColorOverride<T>, new()
{
    public IReadOnlyList<Color> Colors { get; private set; } = [];

    public static new T? Parse(string rawData) => ParseColors(rawData, out var colors) && colors.Count > 0 ? new T { Colors = colors } : null;

    /// <summary>Reads colours that are separated by commas. Returns false when one of them isn't valid.</summary>
    public static bool ParseColors(string rawData, out List<Color> colors)
    {
        colors = [];
        foreach (var part in rawData.Split(','))
        {
            if (!ParseColor(part, out var color)) return false;
            colors.Add(color);
        }
        return true;
    }

    /// <summary>Reads a colour, which must have the form "#rrggbb".</summary>
    public static bool ParseColor(string colorStr, out Color color)
    {
        color = Color.White;
        if (colorStr.Length == 7 && colorStr[0] == '#' && Color.TryParse(colorStr, out color)) return true;
        EngineConsole.Error("잘못된 컬러 데이터 " + colorStr);
        return false;
    }

    protected bool HasCount(int least, int most)
    {
        if (Colors.Count >= least && Colors.Count <= most) return true;
        EngineConsole.Error("Colors 카운트 불일치");
        return false;
    }
}
