using Newtonsoft.Json;

namespace Varnok;

public static partial class JsonReaderExtMethod
{
    /// <summary>A place in a text; -1 when the reader knows none.</summary>
    public readonly record struct LineInfo(int Line, int Column)
    {
        public override string ToString() => this is (-1, -1) ? "No Position Info" : $"Line {Line}:{Column}";
    }

    public static LineInfo GetLineInfo(this JsonReader r) =>
        r is IJsonLineInfo info && info.HasLineInfo() ? new(info.LineNumber, info.LinePosition) : new(-1, -1);

    static JsonException UnexpectedToken(JsonReader r, JsonToken token) => Failure(r, $"Expected: {token}, but {r.TokenType}, ");

    static JsonException NoSuchProperty(JsonReader r, string key) => Failure(r, "No such property: " + key);

    static JsonException Failure(JsonReader r, string text) => new($"{GetLineInfo(r)}, Path: {r.Path}, {text}");

    static JsonException ScanFailed(LineInfo start, JsonToken token) => new($"{start}, Scaning {token} failed.");
}
