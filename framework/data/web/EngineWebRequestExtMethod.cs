using System.Globalization;

namespace Quorin;

/// <summary>How a web request went.</summary>
public static class EngineWebRequestExtMethod
{
    public static bool IsError(this EngineWebRequest req) => req.IsNetworkError || req.IsHttpError;
    public static bool IsSuccess(this EngineWebRequest req) => req.IsDone && !req.IsError();

    /// <summary>OK, or not modified.</summary>
    public static bool StatusCodeOK(this EngineWebRequest? req) => req?.ResponseCode is 200 or 304;

    /// <summary>The minimum when the server does not tell.</summary>
    public static DateTime GetLastModifiedUtc(this EngineWebRequest? req) =>
        DateTime.TryParse(req?.GetHeader("last-modified"), CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var time)
            ? time
            : DateTime.SpecifyKind(DateTime.MinValue, DateTimeKind.Utc);

    /// <summary>-1 when the server does not tell.</summary>
    public static long GetContentLength(this EngineWebRequest? req) => StringConv.ToLong(req?.GetHeader("content-length"), -1);
}
