using System.Collections;

namespace Quorin;

/// <summary>Loads content from bundle files. A bundle, with all those that it needs, is open as long as somebody holds it.</summary>
public partial class AssetBundleModule : BundleModule
{
    public const string MANIFEST_ASSET = "AssetBundleManifest";

    readonly OrderedDictionary<string, BundleInfo> bundleInfos = [];
    [Managed] Chore? initializing;
    BundleManifest? manifest;

    sealed class BundleInfo(string name, string path, IReadOnlyList<string> dependencies)
    {
        public string Name => name;
        public string Path => path;

        /// <summary>All bundles that this one needs, directly or indirectly. While it is open, it holds each of them once.</summary>
        public IReadOnlyList<string> Dependencies => dependencies;
        public ContentBundle? Bundle;

        /// <summary>How many hold the bundle. Below 0 when somebody has let go before the bundle was open.</summary>
        public int RefCount;

        /// <summary>The names of the content; null until the bundle is first opened.</summary>
        public List<string>? Assets, ScenePaths;

        /// <summary>The requests that wait until the bundle is open.</summary>
        public List<SettleBundleRequest> Requests { get; } = [];
    }

    public override bool IsInitialized => manifest is not null;
    public override bool IsEmulMode => false;
    public override List<string> BundleNames { get; } = [];
    public override List<string> Variants { get; } = [];

    public override void Initialize() => initializing = Chore.Execute(ReadManifest);

    public override T? LoadAsset<T>(string bundleName, string assetName) where T : class =>
        (T?)Find(bundleName, "LoadAsset(): No such bundle")?.Bundle?.Load(assetName, typeof(T));

    public override bool LoadScene(string bundleName, string sceneName, bool additive) =>
        Find(bundleName, "LoadScene(): No such bundle") is { } info && StartScene(info, sceneName, additive);

    public override string[]? ListAssetNames(string bundleName) => Find(bundleName, "ListAssetNames(): No such bundle")?.Bundle?.AssetNames.ToArray();

    public override string[]? ListScenePaths(string bundleName) => Find(bundleName, "ListScenePaths(): No such bundle")?.Bundle?.SceneNames.ToArray();

    public override bool SettleBundleAsync(string bundleName) =>
        Find(bundleName, "SettleBundleAsync(): No such bundle") != null && new SettleBundleRequest { BundleName = bundleName }.Request();

    public override bool UnsettleBundle(string bundleName)
    {
        if (Find(bundleName, "UnsettleBundle(): No such bundle") is not { } info) return false;
        ReleaseBundle(info);
        return true;
    }

    public override bool IsBundleOnMemory(string bundleName) => bundleInfos.GetValueOrDefault(bundleName)?.Bundle is not null;

    public override string DumpString() => string.Concat(bundleInfos.Values.Select(info => $"{info.Name} : {info.RefCount}\n"));

    public override void OnUnregistering() => UnloadAll();

    /// <summary>Closes every bundle, together with all that was loaded from it. <see cref="Initialize"/> can be called again.</summary>
    public void UnloadAll()
    {
        foreach (var info in bundleInfos.Values)
        {
            info.Bundle?.Close(dropLoaded: true);
            info.Bundle = null;
        }
        bundleInfos.Clear();
        manifest = null;
    }

    IEnumerator ReadManifest()
    {
        var opening = ContentBundle.OpenAsync(EnginePath.PlatformCombine(BaseFullPath, PlatformString()));
        yield return WaitFor.Async(opening);
        var read = (BundleManifest?)opening.Bundle?.Load(MANIFEST_ASSET, typeof(BundleManifest));
        opening.Bundle?.Close(dropLoaded: false);
        UnloadAll();
        if (read is null) DistrustCopy();
        else if (FindFault(read) is { } fault) EngineConsole.Error($"AssetBundleModule.Initialize(): The manifest is refused: {fault}");
        else Learn(read);
        new Initialized().DispatchResult(IsInitialized);
    }

    static string? FindFault(BundleManifest read) => read.Bundles.Select(bundle =>
        !DLCMetaFile.IsContentPath(bundle.Name) ? $"'{bundle.Name}' is no name of a bundle"
        : read.Names.Count(name => name == bundle.Name) > 1 ? $"{bundle.Name} stands in it twice"
        : bundle.Needs.Except(read.Names).FirstOrDefault() is { } unknown ? $"{bundle.Name} needs the unknown {unknown}"
        : read.Dependencies(bundle.Name).Append(bundle.Name).Any(other => read.DirectDependencies(other).Contains(bundle.Name)) ? $"{bundle.Name} needs itself"
        : null).FirstOrDefault(fault => fault != null);

    void Learn(BundleManifest read)
    {
        manifest = read;
        BundleNames.CopyFrom([.. read.Names]);
        foreach (var name in BundleNames) bundleInfos[name] = new(name, EnginePath.PlatformCombine(BaseFullPath, name), read.Dependencies(name));
    }

    /// <summary>Deletes the mark of a complete copy, so that the next load checks every file and replaces damaged ones.</summary>
    void DistrustCopy() => WebCache.TryDelete(EnginePath.PlatformCombine(BaseFullPath, DLCModule.DOWNLOADED_FILENAME));

    BundleInfo? Find(string bundleName, string complaint)
    {
        if (bundleInfos.TryGetValue(bundleName, out var info)) return info;
        EngineConsole.Error($"AssetBundleModule.{complaint}: {bundleName}");
        return null;
    }

    /// <summary>Whether a record is still in use: <see cref="UnloadAll"/> may have dropped it while a routine was waiting.</summary>
    bool IsCurrent(BundleInfo info) => bundleInfos.GetValueOrDefault(info.Name) == info;

    [Handler]
    void Handler(UnsettleBundleCall msg) => UnsettleBundle(msg.BundleName);

    [RequestHandler(ChoreScheme.MultipleManaged)]
    IEnumerator Handler(SettleBundleRequest req)
    {
        yield return WaitFor.Update();
        if (Find(req.BundleName, "Handler_SettleBundleRequest(): No such Bundle") is not { } info) req.ReplyResult(false);
        else if (TryHold(info)) req.ReplyResult(true);
        else
        {
            info.Requests.Add(req);
            if (info.Requests.Count == 1) yield return Open(info);
        }
    }

    static bool TryHold(BundleInfo info)
    {
        if (info.Bundle is not null) info.RefCount++;
        return info.Bundle is not null;
    }

    /// <summary>Holds a bundle, and opens it if needed. If the bundle is closed afterwards, that has failed.</summary>
    static IEnumerator Hold(BundleInfo info)
    {
        if (!TryHold(info)) yield return WaitFor.Reply(new SettleBundleRequest { BundleName = info.Name });
    }

    IEnumerator Open(BundleInfo info)
    {
        var held = new List<BundleInfo>();
        foreach (var dependency in info.Dependencies.Select(name => bundleInfos[name]).ToArray())
        {
            yield return Hold(dependency);
            if (dependency.Bundle is null)
            {
                EngineConsole.Error($"AssetBundleModule.Handler_SettleBundleRequest(): Fail to load dependent bundle: {dependency.Name} from {info.Name}");
                held.ForEach(ReleaseBundle);
                FinishSettleRequest(info, isCorrupted: false);
                yield break;
            }
            held.Add(dependency);
        }

        var opening = ContentBundle.OpenAsync(info.Path);
        yield return WaitFor.Async(opening);
        if (opening.Bundle is not { } bundle)
        {
            held.ForEach(ReleaseBundle);
            DistrustCopy();
        }
        else if (!IsCurrent(info)) bundle.Close(dropLoaded: true);
        else
        {
            info.Bundle = bundle;
            info.Assets ??= [.. bundle.AssetNames];
            info.ScenePaths ??= [.. bundle.SceneNames];
        }
        FinishSettleRequest(info, isCorrupted: opening.Bundle is null);
    }

    void FinishSettleRequest(BundleInfo info, bool isCorrupted)
    {
        var isOpen = info.Bundle is not null;
        SettleBundleRequest[] waiting = [.. info.Requests];
        info.Requests.Clear();
        // Hold the bundle once more while the replies are sent, so that everybody who gets one finds it open.
        info.RefCount = isOpen ? Math.Max(0, info.RefCount + waiting.Length) + 1 : 0;
        if (!isOpen) EngineConsole.Error("AssetBundleModule.FinishSettleRequest(): Load Failed: " + info.Name);
        foreach (var req in waiting)
        {
            req.IsFileCorrupted = isCorrupted;
            req.ReplyResult(isOpen);
        }
        if (info.Bundle is not null) ReleaseBundle(info);
    }

    /// <summary>Lets go of a bundle. When nobody holds it any more it is closed, but what was loaded from it stays.</summary>
    void ReleaseBundle(BundleInfo info)
    {
        if (!IsCurrent(info)) return;
        if (info.Bundle is null && info.Requests.Count == 0) EngineConsole.Error("AssetBundleModule.ReleaseBundle(): Not loaded: " + info.Name);
        else if (--info.RefCount == 0 && info.Bundle is not null)
        {
            info.Bundle.Close(dropLoaded: false);
            info.Bundle = null;
            foreach (var name in info.Dependencies) ReleaseBundle(bundleInfos[name]);
        }
    }
}
