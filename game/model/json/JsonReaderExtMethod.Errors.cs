/*
 * Builds the JsonExceptions for failed reads. Failure puts the reader's place and path before the
 * text. As the reader stands on the token that couldn't be taken, TokenType names what was found
 * instead.
 */
using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json;

namespace Varnok;

public static partial class JsonReaderExtMethod
{
    /// <summary>A place in a text; line and column are -1 when the reader doesn't know it.</summary>
    public readonly record struct LineInfo(int Line, int Column)
    {
        public override string ToString() => this is (-1, -1) ? "No Position Info" : $"Line {Line}:{Column}";
    }

    /// <summary>
    /// Having the interface isn't enough: a reader over tokens made in code can have it and still
    /// know no lines.
    /// </summary>
    public static LineInfo GetLineInfo(this JsonReader r) =>
        r is IJsonLineInfo info && info.HasLineInfo() ? new(info.LineNumber, info.LinePosition) : new(-1, -1);

    [DoesNotReturn]
    public static void ThrowUnexpectedToken(this JsonReader r, JsonToken token) => throw Failure(r, $"Expected: {token}, but {r.TokenType}, ");

    [DoesNotReturn]
    public static void ThrowNoSuchProperty(this JsonReader r, string key) => throw Failure(r, "No such property: " + key);

    [DoesNotReturn]
    public static void ThrowNoSuchValue<T>(this JsonReader r) => throw Failure(r, $"No such value. Expected {typeof(T).GetCodableName()} but {r.TokenType}");

    [DoesNotReturn]
    public static void ThrowReadObjectFailed<T>(this JsonReader r) => throw Failure(r, $"Object({typeof(T).GetCodableName()}) failed to read.");

    [DoesNotReturn]
    public static void ThrowUpToFailed(this JsonReader r, JsonToken token) => throw Failure(r, $"UpTo {token} failed.");

    /// <summary>
    /// Takes the place where the scan began, because the reader has moved on since and its own
    /// place wouldn't show that.
    /// </summary>
    [DoesNotReturn]
    public static void ThrowScanFailed(LineInfo start, JsonToken token) => throw new JsonException($"{start}, Scaning {token} failed.");

    static JsonException Failure(JsonReader r, string text) => new($"{GetLineInfo(r)}, Path: {r.Path}, {text}");
}
