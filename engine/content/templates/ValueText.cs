/*
 * Turns text into boxed values, picked by the type the caller asks for. TryRead strips a nullable
 * type, handles enums itself and looks up the others in a table of readers. A reader signals bad
 * text with FormatException or OverflowException, which TryRead turns into false; whoever calls
 * the public Read methods directly gets the exception. Lists of numbers go through Numbers, the
 * keys of curves and gradients through Words and Key.
 */
using System.Globalization;

namespace Engine;

/// <summary>Reads values as templates write them: "0.5 1", "#ffcc00", "Bold|Italic", "0:0 0.3:1".</summary>
internal static class ValueText
{
    /// <summary>
    /// A reader has to reject text with one of the two exceptions that TryRead catches, since
    /// others pass through to the caller. Numbers are parsed with the invariant culture, so a file
    /// reads alike on every system.
    /// </summary>
    static readonly Dictionary<Type, Func<string, object>> Readers = new()
    {
        [typeof(string)] = text => text,
        [typeof(bool)] = ReadBool,
        [typeof(char)] = text => text.Length == 1 ? text[0] : throw new FormatException(),
        [typeof(byte)] = text => byte.Parse(text, NumberStyles.AllowLeadingWhite | NumberStyles.AllowTrailingWhite, CultureInfo.InvariantCulture),
        [typeof(short)] = text => short.Parse(text, CultureInfo.InvariantCulture),
        [typeof(int)] = text => int.Parse(text, CultureInfo.InvariantCulture),
        [typeof(uint)] = text => uint.Parse(text, CultureInfo.InvariantCulture),
        [typeof(long)] = text => long.Parse(text, CultureInfo.InvariantCulture),
        [typeof(float)] = text => ReadFloat(text),
        [typeof(double)] = text => double.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture),
        [typeof(Color)] = text => ReadColor(text),
        [typeof(Color32)] = text => (Color32)ReadColor(text),
        [typeof(Vector2)] = text => ReadVector2(text),
        [typeof(Vector3)] = text => ReadVector3(text, 0),
        [typeof(Vector4)] = text => ReadVector4(text),
        [typeof(Quaternion)] = text => EngineMath.Euler(ReadTurn(text)),
        [typeof(Rect)] = text => ReadVector4(text) is var v ? new Rect(v.X, v.Y, v.Z, v.W) : default,
        [typeof(FloatRange)] = ReadRange,
        [typeof(ColorRange)] = ReadColorRange,
        [typeof(AnimationCurve)] = ReadCurve,
        [typeof(Gradient)] = ReadGradient,
    };

    /// <summary>
    /// Unwraps a nullable type by calling itself, so int? is known because int is, in step with
    /// what TryRead accepts.
    /// </summary>
    public static bool Knows(Type type) => Readers.ContainsKey(type) || type.IsEnum || Nullable.GetUnderlyingType(type) is { } inner && Knows(inner);

    /// <summary>Reads a value of the given type; false when the text is none.</summary>
    public static bool TryRead(Type type, string text, out object? value)
    {
        // An int? is read as a plain int, so empty text fails in the reader and does not stand for
        // null.
        type = Nullable.GetUnderlyingType(type) ?? type;
        // Enum.TryParse expects commas between combined names, so "Bold|Italic" is passed on as
        // "Bold,Italic".
        if (type.IsEnum) return Enum.TryParse(type, text.Replace('|', ','), ignoreCase: true, out value);
        value = null;
        if (!Readers.TryGetValue(type, out var reader)) return false;
        try
        {
            value = reader(text);
            return true;
        }
        catch (Exception e) when (e is FormatException or OverflowException)
        {
            return false;
        }
    }

    /// <summary>
    /// The Float style allows no thousands separators, so "1,5" is refused instead of being read as
    /// 15.
    /// </summary>
    public static float ReadFloat(ReadOnlySpan<char> text) => float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture);

    public static bool ReadFlag(string text) => text switch
    {
        "true" or "True" or "1" => true,
        "false" or "False" or "0" => false,
        _ => throw new FormatException(),
    };

    public static Vector2 ReadVector2(string text)
    {
        Span<float> numbers = stackalloc float[2];
        return Numbers(text, numbers) == 2 ? new(numbers[0], numbers[1]) : throw new FormatException();
    }

    /// <summary>Reads two or three numbers; when there are two, the third is <paramref name="z"/>.</summary>
    public static Vector3 ReadVector3(string text, float z)
    {
        Span<float> numbers = stackalloc float[3];
        // Set before reading, as Numbers writes only the places it finds numbers for: with z = 5,
        // "1 2" gives (1, 2, 5), while "1 2 3" overwrites the 5.
        numbers[2] = z;
        return Numbers(text, numbers) >= 2 ? new(numbers) : throw new FormatException();
    }

    public static Vector4 ReadVector4(string text)
    {
        Span<float> numbers = stackalloc float[4];
        return Numbers(text, numbers) == 4 ? new(numbers) : throw new FormatException();
    }

    /// <summary>Reads a rotation in degrees: one number turns in the plane, three turn around x, y and z.</summary>
    public static Vector3 ReadTurn(string text)
    {
        Span<float> numbers = stackalloc float[3];
        return Numbers(text, numbers) switch
        {
            1 => new(0, 0, numbers[0]),
            3 => new(numbers),
            _ => throw new FormatException(),
        };
    }

    /// <summary>Reads the numbers of a text into the span and returns how many there were.</summary>
    public static int Numbers(ReadOnlySpan<char> text, Span<float> numbers)
    {
        var count = 0;
        foreach (var range in text.SplitAny(' ', '\t', '\r', '\n'))
        {
            // Two separators in a row enclose an empty piece; skipping it lets "1", two spaces and
            // "2" count as two numbers.
            if (text[range].IsEmpty) continue;
            // Refuses a surplus number before it would be written past the span, so the returned
            // count is at most the span's length.
            if (count == numbers.Length) throw new FormatException();
            numbers[count++] = ReadFloat(text[range]);
        }
        return count;
    }

    static object ReadBool(string text) => ReadFlag(text);
    static Color ReadColor(string text) => Color.TryParse(text.Trim(), out var color) ? color : throw new FormatException();

    /// <summary>
    /// A single number serves as both ends: "2" gives the range from 2 to 2.
    /// </summary>
    static object ReadRange(string text)
    {
        Span<float> ends = stackalloc float[2];
        return Numbers(text, ends) switch
        {
            1 => new FloatRange(ends[0], ends[0]),
            2 => new FloatRange(ends[0], ends[1]),
            _ => throw new FormatException(),
        };
    }

    static object ReadColorRange(string text) => Words(text) switch
    {
        [var one] => new ColorRange(ReadColor(one), ReadColor(one)),
        [var min, var max] => new ColorRange(ReadColor(min), ReadColor(max)),
        _ => throw new FormatException(),
    };

    static object ReadCurve(string text)
    {
        var words = Words(text);
        var points = new Vector2[words.Length];
        for (var i = 0; i < words.Length; i++)
        {
            var (time, value) = Key(words[i]);
            points[i] = new(time, ReadFloat(value));
            // Times must rise strictly, so "0:0 0:1" is refused as a whole.
            if (i > 0 && time <= points[i - 1].X) throw new FormatException();
        }
        return AnimationCurve.Smooth(points);
    }

    /// <summary>
    /// The var pattern matches every key and only names its two parts, so the default is not
    /// reached. Unlike ReadCurve, this does not check the order of the times.
    /// </summary>
    static object ReadGradient(string text) => new Gradient([.. Words(text).Select(word => Key(word) is var (time, color) ? new GradientKey(time, ReadColor(color)) : default)]);

    static (float Time, string Value) Key(string word)
    {
        var colon = word.IndexOf(':');
        // "0.3:1" gives 0.3 and "1". The value stays text because curves read it as a number and
        // gradients as a colour.
        return colon < 0 ? throw new FormatException() : (ReadFloat(word.AsSpan(0, colon)), word[(colon + 1)..]);
    }

    /// <summary>
    /// A null separator splits at white space; the cast picks the overload that takes characters.
    /// </summary>
    static string[] Words(string text) => text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
}
