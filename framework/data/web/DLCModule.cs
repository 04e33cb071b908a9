namespace Quorin;

/// <summary>Keeps copies of downloadable content. It does not download yet: every request to load fails, and says why.</summary>
public class DLCModule : Module
{
    public const string BaseFolder = "DLC";

    public class LoadRequest : SuccessRequestBase
    {
        public string DLCName = "";
        public string SourceWebPath = "";
        public LoadedDLC? DLC;
    }

    public class IsLoadedQuery : QueryBase
    {
        public string DLCName = "";
        public LoadedDLC? DLC;
    }

    /// <summary>The set's name is the filter.</summary>
    public class DownloadProgress : MessageBase
    {
        public LoadedDLC? DLC;

        /// <summary>From 1 on.</summary>
        public int CurrentFileSequence;
        public int TotalFileCount;
        public long DownloadedSize;
        public long TotalSize;
    }

    /// <summary>The set's name is the filter.</summary>
    public class Loaded : MessageBase
    {
        public bool Success;
        public LoadedDLC? DLC;
    }

    /// <summary>Points the bundle module at the folder and asks for what belongs in it; none without a bundle module.</summary>
    public static LoadRequest? MakeBundleLoadRequest(string webPath, string? versionStr)
    {
        if (GameSystem.FindModule<BundleModule>() is not { } bundles)
        {
            EngineConsole.Error("DLCModule.MakeBundleLoadRequest(): No Bundle Module.");
            return null;
        }
        var platform = BundleModule.PlatformString();
        var name = "Bundles-" + platform;
        bundles.BasePath = $"{BaseFolder}/{name}";
        var source = EnginePath.WebCombine(webPath, platform);
        return new() { DLCName = name, SourceWebPath = versionStr.IsNullOrEmpty() ? source : EnginePath.WebCombine(source, versionStr) };
    }

    [RequestHandler]
    void Handler(LoadRequest req)
    {
        EngineConsole.Error($"DLCModule: this build cannot download {req.DLCName}; set DLCDownload to False.");
        req.ReplyResult(false);
    }
}
