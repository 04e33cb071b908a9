using Newtonsoft.Json;

namespace Varnok;

/// <summary>
/// Reads a document in the order in which it was written. The plain methods throw, with line and path, when something else comes next; the
/// <c>Try</c> methods return false and leave the reader there.
/// </summary>
public static partial class JsonReaderExtMethod
{
    public static bool TryStartObject(this JsonReader r) => Take(r, JsonToken.StartObject);
    public static void StartObject(this JsonReader r) => Demand(r, JsonToken.StartObject);
    public static bool TryEndObject(this JsonReader r) => Take(r, JsonToken.EndObject);
    public static void EndObject(this JsonReader r) => Demand(r, JsonToken.EndObject);
    public static bool TryStartArray(this JsonReader r) => Take(r, JsonToken.StartArray);
    public static void StartArray(this JsonReader r) => Demand(r, JsonToken.StartArray);
    public static bool TryEndArray(this JsonReader r) => Take(r, JsonToken.EndArray);
    public static void EndArray(this JsonReader r) => Demand(r, JsonToken.EndArray);

    /// <summary>Passes the end of an object or an array, if that comes next.</summary>
    public static bool TryEnd(this JsonReader r) => TryEndObject(r) || TryEndArray(r);

    public static void End(this JsonReader r)
    {
        if (!TryEnd(r)) throw Failure(r, $"Expected: EndObject/EndArray, but {r.TokenType}, ");
    }

    public static bool IsPropertyName(this JsonReader r, string key) => r.TokenType == JsonToken.PropertyName && (string?)r.Value == key;

    public static bool CheckPropertyName(this JsonReader r, string key) => IsPropertyName(r, key);

    public static bool TryPropertyName(this JsonReader r, string key) => TakeIf(r, IsPropertyName(r, key));

    public static void PropertyName(this JsonReader r, string key)
    {
        if (!TryPropertyName(r, key)) ThrowNoSuchProperty(r, key);
    }

    /// <summary>Passes the name of the next property, whatever it is.</summary>
    public static bool TryPropertyName(this JsonReader r, out string? key)
    {
        key = r.TokenType == JsonToken.PropertyName ? (string?)r.Value : null;
        return TakeIf(r, key != null);
    }

    public static void PropertyName(this JsonReader r, out string key)
    {
        if (!TryPropertyName(r, out string? name)) ThrowUnexpectedToken(r, JsonToken.PropertyName);
        key = name!;
    }

    /// <summary>Passes the name of a property that is called otherwise in older files.</summary>
    public static void PropertyName(this JsonReader r, string oldKey, string newKey)
    {
        if (!TryPropertyName(r, oldKey)) PropertyName(r, newKey);
    }

    public static void StartObjectProperty(this JsonReader r, string key)
    {
        PropertyName(r, key);
        StartObject(r);
    }

    public static void StartArrayProperty(this JsonReader r, string key)
    {
        PropertyName(r, key);
        StartArray(r);
    }

    /// <summary>Enters the object in a property. Returns false when the property is missing or holds something else.</summary>
    public static bool TryStartObjectProperty(this JsonReader r, string key) => TryPropertyName(r, key) && TakeOrDrop(r, JsonToken.StartObject);
    public static bool TryStartArrayProperty(this JsonReader r, string key) => TryPropertyName(r, key) && TakeOrDrop(r, JsonToken.StartArray);

    /// <summary>Skips one value, whole objects and arrays included.</summary>
    public static void DropValue(this JsonReader r)
    {
        if (r.TokenType is JsonToken.StartObject or JsonToken.StartArray)
        {
            var depth = r.Depth;
            while (Next(r) && r.Depth > depth) { }
            Next(r);
        }
        else if (IsScalar(r.TokenType)) Next(r);
    }

    /// <summary>Skips a property that the game no longer uses, if it comes next.</summary>
    public static void DropProperty(this JsonReader r, string key)
    {
        if (TryPropertyName(r, key)) DropValue(r);
    }

    public static void SkipEndToken(this JsonReader r) => TryEnd(r);

    /// <summary>Moves from anywhere directly inside an object to the token after its end.</summary>
    public static void UpToEndObject(this JsonReader r) => UpTo(r, JsonToken.EndObject);
    public static void UpToEndArray(this JsonReader r) => UpTo(r, JsonToken.EndArray);

    public static void UpTo(this JsonReader r, JsonToken token)
    {
        if (r.Depth == 0) ThrowUpToFailed(r, token);
        var outside = r.Depth - 1;
        while (r.Depth != outside && Next(r)) { }
        Take(r, token);
    }

    /// <summary>Moves behind the end of the object or array that contains the current token.</summary>
    public static void UpToEnd(this JsonReader r) => UpTo(r, r.Depth - 1);

    /// <summary>Leaves everything deeper than <paramref name="depth"/>, to go on after a value that couldn't be read.</summary>
    public static void UpTo(this JsonReader r, int depth)
    {
        if (r.Depth < depth) return;
        while (r.Depth > depth && Next(r)) { }
        SkipEndToken(r);
    }

    /// <summary>Finds a property further on in the same object and stops before its name.</summary>
    public static bool AdvanceToPropertyName(this JsonReader r, string key)
    {
        var (depth, start) = (r.Depth, GetLineInfo(r));
        while (!IsPropertyName(r, key) || r.Depth != depth)
        {
            if (r.TokenType == JsonToken.EndObject && r.Depth <= depth) return false;
            if (!CanScan(r)) ThrowScanFailed(start, JsonToken.PropertyName);
            Next(r);
        }
        return true;
    }

    public static bool ScanPropertyName(this JsonReader r, string key) => TakeIf(r, AdvanceToPropertyName(r, key));

    /// <summary>Moves behind the next end of an object that isn't deeper than the current token.</summary>
    public static void ScanEndObject(this JsonReader r) => SkipToToken(r, JsonToken.EndObject);
    public static void ScanEndArray(this JsonReader r) => SkipToToken(r, JsonToken.EndArray);

    public static void SkipToToken(this JsonReader r, JsonToken token)
    {
        var (depth, start) = (r.Depth, GetLineInfo(r));
        while (r.TokenType != token || r.Depth > depth)
        {
            if (!CanScan(r)) ThrowScanFailed(start, token);
            Next(r);
        }
        Next(r);
    }

    /// <summary>Reads the next token. Texts that look like dates stay texts, as a player may be called "2020-01-01T00:00:00".</summary>
    static bool Next(JsonReader r)
    {
        r.DateParseHandling = DateParseHandling.None;
        return r.Read();
    }

    static bool Take(JsonReader r, JsonToken token) => TakeIf(r, r.TokenType == token);

    internal static bool TakeIf(this JsonReader r, bool isExpected)
    {
        if (isExpected) Next(r);
        return isExpected;
    }

    static void Demand(JsonReader r, JsonToken token)
    {
        if (!Take(r, token)) ThrowUnexpectedToken(r, token);
    }

    static bool TakeOrDrop(JsonReader r, JsonToken token)
    {
        if (Take(r, token)) return true;
        DropValue(r);
        return false;
    }

    static bool CanScan(JsonReader r) => r.TokenType is not (JsonToken.None or JsonToken.Undefined);

    static bool IsScalar(JsonToken token) => token
        is JsonToken.Integer or JsonToken.Float or JsonToken.String or JsonToken.Boolean or JsonToken.Null
        or JsonToken.Undefined or JsonToken.Date or JsonToken.Bytes;
}
