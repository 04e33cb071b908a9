using System.Globalization;

namespace Quorin;

/// <summary>Tells how a web request has ended.</summary>
public static class EngineWebRequestExtMethod
{
    public static bool IsError(this EngineWebRequest req) => req.IsNetworkError || req.IsHttpError;
    public static bool IsSuccess(this EngineWebRequest req) => req.IsDone && !req.IsError();

    /// <summary>Whether the status is 200 (OK) or 304 (not modified).</summary>
    public static bool StatusCodeOK(this EngineWebRequest? req) => req?.ResponseCode is 200 or 304;

    /// <summary>When the file was last changed on the server, in UTC; the minimum when the server does not say.</summary>
    public static DateTime GetLastModifiedUtc(this EngineWebRequest? req) =>
        DateTime.TryParse(req?.GetHeader("last-modified"), CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var time)
            ? time
            : DateTime.SpecifyKind(DateTime.MinValue, DateTimeKind.Utc);

    /// <summary>The size of the content in bytes; -1 when the server does not say.</summary>
    public static long GetContentLength(this EngineWebRequest? req) => StringConv.ToLong(req?.GetHeader("content-length"), -1);
}
