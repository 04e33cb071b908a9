/*
 * Formats and parses vector components with the invariant culture, so that a decimal comma can't
 * be confused with the comma between components. Join and Split do this work for the four vector
 * types. Other types are read by StringConv and written by Convert.ToString. A type that is not
 * supported is reported to EngineConsole.
 */
using System.Globalization;

namespace Quorin;

/// <summary>Converts values to text and back, like <see cref="StringConv"/> but also vectors, which are written "1.5, 2".</summary>
public static class ConvertEx
{
    /// <summary>
    /// IsSupported answers from this set, so a type added here also needs a case in
    /// ToString(object) and in ToType.
    /// </summary>
    static readonly HashSet<Type> vectors = [typeof(Vector2), typeof(Vector3), typeof(Vector4), typeof(Quaternion)];

    public static bool IsSupported(Type type) => vectors.Contains(type) || StringConv.IsSupported(type);
    public static bool IsSupported(object value) => IsSupported(value.GetType());

    public static string ToString(Vector2 v) => Join(v.X, v.Y);
    public static string ToString(Vector3 v) => Join(v.X, v.Y, v.Z);
    public static string ToString(Vector4 v) => Join(v.X, v.Y, v.Z, v.W);
    public static string ToString(Quaternion q) => Join(q.X, q.Y, q.Z, q.W);

    public static string ToString(object value)
    {
        // The pattern variables have the exact vector type, so these calls bind to the overloads
        // above and not to this method again.
        switch (value)
        {
            case Vector2 v: return ToString(v);
            case Vector3 v: return ToString(v);
            case Vector4 v: return ToString(v);
            case Quaternion q: return ToString(q);
        }
        // Only logs; the value is still converted below, by its own ToString if it offers no
        // formatting by culture.
        if (!IsSupported(value)) EngineConsole.Error("ConvertEx.ToString(): Unknown Type: Use default ToString(): " + value.GetType().Name);
        return Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
    }

    /// <summary>Reads a vector. A wrong number of components gives zero and a logged error; one that is no number throws.</summary>
    public static Vector2 ToVector2(string text) => Split(text, 2, nameof(ToVector2)) is { } c ? new(c[0], c[1]) : Vector2.Zero;
    public static Vector3 ToVector3(string text) => Split(text, 3, nameof(ToVector3)) is { } c ? new(c[0], c[1], c[2]) : Vector3.Zero;
    public static Vector4 ToVector4(string text) => Split(text, 4, nameof(ToVector4)) is { } c ? new(c[0], c[1], c[2], c[3]) : Vector4.Zero;
    /// <summary>
    /// A wrong count gives the identity here, because four zeros are not a rotation.
    /// </summary>
    public static Quaternion ToQuaternion(string text) => Split(text, 4, nameof(ToQuaternion)) is { } c ? new(c[0], c[1], c[2], c[3]) : Quaternion.Identity;

    /// <summary>
    /// Null with a logged error means an unknown type. A vector text with the wrong count gives a
    /// boxed zero or identity instead, so null does not reveal it.
    /// </summary>
    public static object? ToType(Type type, string text)
    {
        if (type == typeof(Vector2)) return ToVector2(text);
        if (type == typeof(Vector3)) return ToVector3(text);
        if (type == typeof(Vector4)) return ToVector4(text);
        if (type == typeof(Quaternion)) return ToQuaternion(text);
        if (StringConv.IsSupported(type)) return StringConv.To(type, text);
        EngineConsole.Error("ConvertEx.ToType(): Unknown Type: " + type.Name);
        return null;
    }

    /// <summary>
    /// Needs at least one component, as the first is written without a separator before it.
    /// </summary>
    static string Join(params ReadOnlySpan<float> components)
    {
        var text = components[0].ToString(CultureInfo.InvariantCulture);
        foreach (var component in components[1..]) text += ", " + component.ToString(CultureInfo.InvariantCulture);
        return text;
    }

    /// <summary>
    /// Returns null on a wrong count, which the callers turn into their default value.
    /// </summary>
    static float[]? Split(string text, int count, string reader)
    {
        // Empty pieces are dropped before counting, so "1,,2" passes as two components. The space
        // that Join puts after a comma stays in the piece, and float.Parse skips it.
        var pieces = text.Split(',', StringSplitOptions.RemoveEmptyEntries);
        if (pieces.Length == count) return Array.ConvertAll(pieces, piece => float.Parse(piece, CultureInfo.InvariantCulture));
        EngineConsole.Error($"ConvertEx.{reader}(): Invalid Format: {text}");
        return null;
    }
}
