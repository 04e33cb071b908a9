/*
 * Turns an XML element into a clip, either from a file of its own or from a controller's State
 * element, which ControllerFile passes in. Curves and events are gathered first, because the
 * default length is worked out from them. A mistake is reported to the XmlFile and reading goes
 * on, without the faulty curve or with a default for the faulty attribute. ControllerFile also
 * uses the attribute helpers at the end.
 */
using System.Xml.Linq;

namespace Engine;

/// <summary>Reads &lt;AnimationClip length="0.6" loop="true"&gt; with its curves and events.</summary>
internal static class ClipFile
{
    public static EngineObject? Read(XmlFile file) => Read(file, file.Root);

    public static AnimationClip Read(XmlFile file, XElement element)
    {
        var clip = new AnimationClip { Name = Text(element, "name"), Loop = Flag(file, element, "loop") };
        // Children with other names are passed over, as a State element may also hold behaviours,
        // which ControllerFile reads.
        foreach (var child in element.Elements())
            if (child.Name.LocalName == "Curve") ReadCurve(file, child, clip);
            else if (child.Name.LocalName == "Event") clip.Events.Add(ReadEvent(file, child, clip));
        clip.Events.Sort((a, b) => a.Time.CompareTo(b.Time));

        // The appended 0 keeps Max from throwing when the clip has no curves.
        var last = clip.Curves.SelectMany(curve => curve.Lines).Select(line => line.Length).Append(0).Max();
        // A length attribute wins. Without it, lines of length 0.5 and a last event at 0.8 give
        // 0.8; the sort above makes the last event the latest.
        clip.Length = Number(file, element, "length", MathF.Max(last, clip.Events.Count > 0 ? clip.Events[^1].Time : 0));
        return clip;
    }

    static void ReadCurve(XmlFile file, XElement element, AnimationClip clip)
    {
        var words = Text(element, "keys").Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        var times = new float[words.Length];
        var values = new float[words.Length][];
        // A key is "time:value". Times must rise strictly, because Straight divides by their
        // differences, and all keys need as many numbers as the first: "0:1 0.5:2,3" fails at its
        // second word. One bad key drops the whole curve.
        for (var i = 0; i < words.Length; i++)
            if (words[i].Split(':') is not [var time, var value] || !float.TryParse(time, out times[i]) || ReadValue(value) is not { } numbers
                || i > 0 && (times[i] <= times[i - 1] || numbers.Length != values[0].Length))
            {
                file.Error(element, $"\"{words[i]}\" is no key that can stand here");
                return;
            }
            else values[i] = numbers;
        if (words.Length == 0)
        {
            file.Error(element, "a curve needs keys");
            return;
        }

        var isLinear = Flag(file, element, "linear");
        var lines = new AnimationCurve[values[0].Length];
        for (var part = 0; part < lines.Length; part++)
        {
            // Regroups the keys by part: "0:1,5 2:3,9" gives the points (0,1) (2,3) for part 0 and
            // (0,5) (2,9) for part 1.
            var points = times.Select((time, i) => new Vector2(time, values[i][part])).ToArray();
            lines[part] = isLinear ? Straight(points) : AnimationCurve.Smooth(points);
        }
        clip.Curves.Add(new(Text(element, "path"), Text(element, "member"), lines, Flag(file, element, "step")));
    }

    /// <summary>Reads the value of a key: "3", "1,0.5", "true" or "#ffcc00"; null when it is none of these.</summary>
    static float[]? ReadValue(string text)
    {
        if (text is ['#', ..]) return Color.TryParse(text, out var color) ? [color.r, color.g, color.b, color.a] : null;
        var parts = text.Split(',');
        var numbers = new float[parts.Length];
        for (var i = 0; i < parts.Length; i++)
            if (parts[i] is "true" or "false") numbers[i] = parts[i] == "true" ? 1 : 0;
            else if (!float.TryParse(parts[i], out numbers[i])) return null;
        // ClipCurve.At collects the numbers in a Vector4, so a fifth would have no place.
        return numbers.Length <= 4 ? numbers : null;
    }

    /// <summary>
    /// Gives each key the slope of the segment before it and of the one after it, with 0 at the
    /// outer ends. For (0,1) (2,3) (3,3) the middle key gets 1 and 0.
    /// </summary>
    static AnimationCurve Straight(Vector2[] points)
    {
        var keys = new CurveKey[points.Length];
        for (var i = 0; i < points.Length; i++)
            keys[i] = new(points[i].X, points[i].Y, i > 0 ? Slope(i - 1) : 0, i < points.Length - 1 ? Slope(i) : 0);
        return new(keys);

        float Slope(int from) => (points[from + 1].Y - points[from].Y) / (points[from + 1].X - points[from].X);
    }

    static AnimationEvent ReadEvent(XmlFile file, XElement element, AnimationClip clip) => new()
    {
        Function = Text(element, "function"),
        Text = Text(element, "text"),
        Time = Number(file, element, "time", 0),
        Float = Number(file, element, "float", 0),
        Int = (int)Number(file, element, "int", 0),
        Clip = clip,
    };

    public static string Text(XElement element, string name) => element.Attribute(name)?.Value ?? "";

    /// <summary>
    /// A missing attribute and an unreadable one both count as false, but only the unreadable one
    /// is reported.
    /// </summary>
    public static bool Flag(XmlFile file, XElement element, string name) =>
        element.Attribute(name) is { } attribute && (Read(file, attribute, typeof(bool)) is true);

    public static float Number(XmlFile file, XElement element, string name, float otherwise) =>
        element.Attribute(name) is { } attribute && Read(file, attribute, typeof(float)) is float number ? number : otherwise;

    static object? Read(XmlFile file, XAttribute attribute, Type type)
    {
        if (ValueText.TryRead(type, attribute.Value, out var value)) return value;
        file.Error(attribute, $"\"{attribute.Value}\" cannot be read as {type.Name}");
        return null;
    }
}
