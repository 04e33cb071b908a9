using System.Globalization;
using Newtonsoft.Json;

namespace Varnok;

/// <summary>The way in which values of one type are written in a JSON document.</summary>
/// <param name="TryRead">Reads the value, if one of this type comes next. An object that doesn't fit is skipped.</param>
sealed record JsonForm<T>(JsonForm<T>.Reading TryRead, Action<JsonWriter, T> Write, bool IsObject)
{
    static JsonForm<T>? known;

    public delegate bool Reading(JsonReader reader, out T? value);

    public static JsonForm<T> Known => known ??= (JsonForm<T>?)JsonForms.All.GetValueOrDefault(typeof(T))
        ?? throw new NotSupportedException($"A {typeof(T).GetCodableName()} has no form in JSON.");
}

/// <summary>The forms of all types that the game saves as JSON.</summary>
static class JsonForms
{
    public static readonly Dictionary<Type, object> All = [];

    const string ISO_TIME = "yyyy-MM-dd'T'HH:mm:ss.FFFFFFFK";

    static JsonForms()
    {
        Scalar(r => (byte?)Whole(r), (w, v) => w.WriteValue(v));
        Scalar(r => (sbyte?)Whole(r), (w, v) => w.WriteValue(v));
        Scalar(r => (short?)Whole(r), (w, v) => w.WriteValue(v));
        Scalar(r => (ushort?)Whole(r), (w, v) => w.WriteValue(v));
        Scalar(r => (int?)Whole(r), (w, v) => w.WriteValue(v));
        Scalar(r => (uint?)Whole(r), (w, v) => w.WriteValue(v));
        Scalar(r => Whole(r), (w, v) => w.WriteValue(v));
        Scalar(r => (ulong?)Whole(r), (w, v) => w.WriteValue(v));
        Scalar(r => (float?)Real(r), (w, v) => w.WriteValue(v));
        Scalar(r => Real(r), (w, v) => w.WriteValue(v));
        Scalar(r => (decimal?)Real(r), (w, v) => w.WriteValue(v));
        Scalar(r => r.Value as bool?, (w, v) => w.WriteValue(v));
        Scalar(r => TextOf(r) is { Length: 1 } text ? text[0] : (char?)null, (w, v) => w.WriteValue(v));
        Scalar(r => TextOf(r) is { } text ? Guid.Parse(text) : (Guid?)null, (w, v) => w.WriteValue(v));
        Scalar(r => TextOf(r) is { } text ? TimeSpan.Parse(text, CultureInfo.InvariantCulture) : (TimeSpan?)null, (w, v) => w.WriteValue(v));
        Scalar(ReadTime, (w, v) => w.WriteValue(v));
        Scalar(ReadTimeWithOffset, (w, v) => w.WriteValue(v));

        Text(text => text, (w, v) => w.WriteValue(v));
        Text(text => text.Length == 0 ? null : new Uri(text), (w, v) => w.WriteValue(v));
        Text(text => Guid.TryParseExact(text, "D", out var guid) ? guid.ToByteArray() : Convert.FromBase64String(text), (w, v) => w.WriteValue(v));

        Object(["x", "y"], (int[] m) => new PointI(m[0], m[1]), v => [v.x, v.y]);
        Object(["x", "y"], (float[] m) => new PointF(m[0], m[1]), v => [v.x, v.y]);
        Object(["x", "y"], (float[] m) => new Vector2(m), v => [v.X, v.Y]);
        Object(["x", "y", "z"], (float[] m) => new Vector3(m), v => [v.X, v.Y, v.Z]);
        Object(["x", "y", "z", "w"], (float[] m) => new Vector4(m), v => [v.X, v.Y, v.Z, v.W]);
        Object(["x", "y", "z", "w"], (float[] m) => new Quaternion(m[0], m[1], m[2], m[3]), v => [v.X, v.Y, v.Z, v.W]);
        Object(["left", "top", "right", "bottom"], (int[] m) => new RectI(m[0], m[1], m[2], m[3]), v => [v.left, v.top, v.right, v.bottom]);
        Object(["left", "top", "right", "bottom"], (float[] m) => new RectF(m[0], m[1], m[2], m[3]), v => [v.left, v.top, v.right, v.bottom]);
    }

    /// <param name="read">Returns null when the token holds something else.</param>
    static void Scalar<T>(Func<JsonReader, T?> read, Action<JsonWriter, T> write) where T : struct
    {
        Add((JsonReader r, out T v) =>
        {
            var found = read(r);
            v = found.GetValueOrDefault();
            return r.TakeIf(found.HasValue);
        }, write);

        Add((JsonReader r, out T? v) =>
        {
            v = read(r);
            return r.TakeIf(v.HasValue || r.TokenType == JsonToken.Null);
        }, (w, v) =>
        {
            if (v is { } value) write(w, value);
            else w.WriteNull();
        });
    }

    static void Text<T>(Func<string, T?> read, Action<JsonWriter, T?> write) where T : class => Add((JsonReader r, out T? v) =>
    {
        v = TextOf(r) is { } text ? read(text) : null;
        return r.TakeIf(r.TokenType is JsonToken.String or JsonToken.Null);
    }, write);

    /// <summary>Adds a type that is written as an object with exactly these members, in this order.</summary>
    static void Object<T, TMember>(string[] names, Func<TMember[], T> make, Func<T, TMember[]> take) where TMember : struct => Add((JsonReader r, out T? v) =>
    {
        v = default;
        var depth = r.Depth;
        if (!r.TryStartObject()) return false;
        var members = new TMember[names.Length];
        for (var i = 0; i < names.Length; i++)
            if (!r.TryProperty(names[i], out members[i])) return GiveUp(r, depth);
        if (!r.TryEndObject()) return GiveUp(r, depth);
        v = make(members);
        return true;
    }, (w, v) =>
    {
        w.StartObject();
        foreach (var (name, member) in names.Zip(take(v))) w.Property(name, member);
        w.EndObject();
    }, isObject: true);

    static void Add<T>(JsonForm<T>.Reading read, Action<JsonWriter, T> write, bool isObject = false) =>
        All.Add(typeof(T), new JsonForm<T>(read, write, isObject));

    static bool GiveUp(JsonReader r, int depth)
    {
        r.UpTo(depth);
        return false;
    }

    /// <summary>Reads a whole number, or null. Callers cut it to the size of their type; only a ulong can be beyond a long.</summary>
    static long? Whole(JsonReader r) => r.TokenType != JsonToken.Integer ? null
        : r.Value is BigInteger big ? unchecked((long)(ulong)big) : (long)r.Value!;

    /// <summary>Reads a number with a fraction, or null. Infinity and NaN are texts, because JSON has no numbers for them.</summary>
    static double? Real(JsonReader r) => r.TokenType == JsonToken.Float ? (double)r.Value! : TextOf(r) switch
    {
        "NaN" => double.NaN,
        "Infinity" => double.PositiveInfinity,
        "-Infinity" => double.NegativeInfinity,
        _ => null
    };

    /// <summary>Reads a text, or null. Names and comments have a text too, but don't count.</summary>
    static string? TextOf(JsonReader r) => r.TokenType == JsonToken.String ? (string)r.Value! : null;

    static DateTime? ReadTime(JsonReader r) =>
        TextOf(r) is { } text && DateTime.TryParseExact(text, ISO_TIME, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var time) ? time : null;

    static DateTimeOffset? ReadTimeWithOffset(JsonReader r) =>
        DateTimeOffset.TryParseExact(TextOf(r), ISO_TIME, CultureInfo.InvariantCulture, DateTimeStyles.None, out var time) ? time : null;
}
