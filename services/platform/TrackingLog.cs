using System.Text;
using Engine;
using Varnok;

namespace Services;

/// <summary>Stands in for analytics and attribution. Each event becomes a line of a file in the data folder, and is sent nowhere.</summary>
public sealed class TrackingLog(Func<string> findFolder) : ITrackingService
{
    /// <summary>The most bytes of the file; when a line would exceed them, the older half is dropped.</summary>
    public const int MOST_BYTES = 1 << 20;

    bool hasComplained;

    string FilePath => field ??= PathIn(findFolder());

    public static string PathIn(string folder) => Path.Combine(folder, "Tracking.log");

    public void StartAnalytics(string userId, bool withDeviceStatistics) => Write("analytics", "start", [userId]);

    public void CustomEvent(string name, IReadOnlyDictionary<string, object>? parameters) =>
        Write("analytics", name, parameters?.Select(pair => $"{pair.Key}={pair.Value}") ?? []);

    public void CallPlugin(string pluginClass, string method, params object[] arguments) => Write(pluginClass, method, arguments);

    void Write(string service, string name, IEnumerable<object> details)
    {
        var line = Encoding.UTF8.GetBytes(string.Join('\t', [$"{Time.UtcNow:u}", service, name, .. details]).ReplaceLineEndings(" ") + "\n");
        try
        {
            if (new FileInfo(FilePath) is { Exists: true } file && file.Length + line.Length > MOST_BYTES) DropOlderHalf();
            File.AppendAllBytes(FilePath, line);
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            if (!hasComplained) EngineConsole.Info("Nothing can be tracked: " + problem.Message);
            hasComplained = true;
        }
    }

    void DropOlderHalf()
    {
        var kept = File.ReadAllBytes(FilePath).AsSpan();
        kept = kept[^Math.Min(kept.Length, MOST_BYTES / 2)..];
        SafeFile.Write(FilePath, kept[(kept.IndexOf((byte)'\n') + 1)..]);
    }
}
