/*
 * Answers bundle requests from a table of names and paths instead of real bundle files. A derived
 * class can fill bundleInfos, and nearly every lookup goes through Find, which logs an error and
 * yields null for an unknown name. Listing works from the table alone, scenes are refused, and
 * settling a bundle needs no work. UnloadAll empties the table, after which Find knows no name
 * until it is filled again.
 */
namespace Quorin;

/// <summary>
/// Treats files of a project as bundles, for an editor that fills in the lists. It opens and loads nothing. Without an editor the lists are
/// empty, so that every bundle is unknown.
/// </summary>
public class EmulBundleModule : BundleModule
{
    static readonly string[] textureExtensions = ["png", "jpg", "gif", "dds"];
    static readonly string[] textExtensions = ["txt", "html", "htm", "bytes", "json", "csv", "yaml", "fnt"];
    static readonly string[] soundExtensions = ["mp3", "ogg", "wav", "pcm"];

    /// <summary>
    /// Keeps the order in which bundles were added, and DumpString prints them in that order.
    /// </summary>
    protected readonly OrderedDictionary<string, BundleInfo> bundleInfos = [];
    /// <summary>
    /// This class only clears it. A derived class has to set it once the table is filled, since
    /// Initialize does nothing.
    /// </summary>
    protected bool isInitialized;

    /// <param name="Filename">The name by which requests ask for the asset.</param>
    public record AssetInfo(string Path, string Filename, string Ext);

    /// <summary>
    /// Filename is what a scene is looked up by, AssetPathWithoutExt is what that lookup returns,
    /// and Path is what a ListScenesRequest reports.
    /// </summary>
    public record SceneInfo(string Path, string Filename, string AssetPathWithoutExt);

    /// <summary>
    /// The lists start empty and are filled in place. They take part in the record's equality by
    /// reference, so two infos with the same name and path are still unequal.
    /// </summary>
    public record BundleInfo(string Name, string Path)
    {
        public List<string> Dependencies { get; } = [];
        public List<string> DirectDependencies { get; } = [];
        public List<AssetInfo> AssetInfos { get; } = [];
        public List<SceneInfo> SceneInfos { get; } = [];
    }

    public override bool IsInitialized => isInitialized;
    public override bool IsEmulMode => true;
    public override List<string> BundleNames { get; } = [];
    public override List<string> Variants { get; } = [];

    /// <summary>
    /// The comparison is exact, including case, and the first match wins. Null means that the
    /// bundle has no such scene, which RefuseScene uses to choose its message.
    /// </summary>
    public static string? SelectProperScenePath(BundleInfo info, string sceneName) =>
        info.SceneInfos.Find(scene => scene.Filename == sceneName)?.AssetPathWithoutExt;

    public static string? SelectProperAssetPath(BundleInfo info, string assetName) => info.AssetInfos.Find(asset => asset.Filename == assetName)?.Path;

    /// <param name="ext">The extension in small letters, without its dot.</param>
    public static bool IsProperExt(Type type, string ext) =>
        type.IsSubclassOfInclusive(typeof(Texture)) ? textureExtensions.Contains(ext)
        : type == typeof(TextResource) ? textExtensions.Contains(ext)
        : type.IsSubclassOfInclusive(typeof(AudioClip)) && soundExtensions.Contains(ext);

    public override void Initialize() { }

    /// <summary>
    /// The constraint is repeated because T? in an override would otherwise be read as
    /// Nullable&lt;T&gt;.
    /// </summary>
    public override T? LoadAsset<T>(string bundleName, string assetName) where T : class => null;

    /// <summary>
    /// Returns false in every case; the lookups only decide which error is logged.
    /// </summary>
    public override bool LoadScene(string bundleName, string sceneName, bool additive)
    {
        if (Find(bundleName, "LoadScene(): No such bundle") is { } info) RefuseScene(info, sceneName, "LoadScene");
        return false;
    }

    /// <summary>
    /// Null means an unknown bundle, while a known one without assets gives an empty array.
    /// </summary>
    public override string[]? ListAssetNames(string bundleName) =>
        Find(bundleName, "ListAssetNames(): No such bundle")?.AssetInfos.Select(asset => asset.Filename).ToArray();

    public override string[]? ListScenePaths(string bundleName) =>
        Find(bundleName, "ListScenePaths(): No such bundle")?.SceneInfos.Select(scene => scene.Filename).ToArray();

    /// <summary>
    /// Nothing has to be brought into memory, so this and the next two answer true without
    /// consulting the table, even for an unknown name. The handler of SettleBundleRequest does
    /// check it.
    /// </summary>
    public override bool SettleBundleAsync(string bundleName) => true;
    public override bool UnsettleBundle(string bundleName) => true;
    public override bool IsBundleOnMemory(string bundleName) => true;
    public override string DumpString() => string.Concat(bundleInfos.Keys.Select(name => name + "\n"));

    public override void OnUnregistering() => UnloadAll();

    public void UnloadAll()
    {
        bundleInfos.Clear();
        isInitialized = false;
    }

    [RequestHandler]
    void Handler(SettleBundleRequest req) => req.ReplyResult(Find(req.BundleName, "Handler_SettleBundleRequest(): No such Bundle") != null);

    /// <summary>
    /// Sets no object itself: success needs a known bundle and a req.Object that is already filled
    /// in when this runs.
    /// </summary>
    [RequestHandler]
    void Handler(LoadRequest req) => req.ReplyResult(Find(req.BundleName, "Handler_LoadRequest(): No such Bundle") != null && req.Object != null);

    [RequestHandler]
    void Handler(LoadSceneRequest req)
    {
        if (Find(req.BundleName, "Handler_LoadSceneRequest(): No such Bundle") is { } info) RefuseScene(info, req.SceneName, "Handler_LoadSceneRequest");
        req.ReplyResult(false);
    }

    /// <summary>
    /// Find is called just for its error message; the reply is sent whether or not the bundle is
    /// known.
    /// </summary>
    [RequestHandler]
    void Handler(InstantiateRequest req)
    {
        Find(req.BundleName, "Handler_InstantiateRequest(): No such Bundle");
        req.Reply();
    }

    /// <summary>
    /// A known bundle without assets succeeds with an empty list; only an unknown one leaves
    /// AssetNames null and fails.
    /// </summary>
    [RequestHandler]
    void Handler(ListAssetsRequest req)
    {
        req.AssetNames = Find(req.BundleName, "RequestHandler_ListAssetsRequest(): No such Bundle")?.AssetInfos.ConvertAll(asset => asset.Filename);
        req.ReplyResult(req.AssetNames != null);
    }

    [RequestHandler]
    void Handler(ListScenesRequest req)
    {
        req.ScenePaths = Find(req.BundleName, "Handler_ListScenesRequest(): No such Bundle")?.SceneInfos.ConvertAll(scene => scene.Path);
        req.ReplyResult(req.ScenePaths != null);
    }

    /// <summary>
    /// The complaint carries the caller's name: "LoadScene(): No such bundle" and the bundle "ui"
    /// give "BundleModule.LoadScene(): No such bundle: ui".
    /// </summary>
    BundleInfo? Find(string bundleName, string complaint)
    {
        if (bundleInfos.TryGetValue(bundleName, out var info)) return info;
        EngineConsole.Error($"BundleModule.{complaint}: {bundleName}");
        return null;
    }

    static void RefuseScene(BundleInfo info, string sceneName, string operation) => EngineConsole.Error(SelectProperScenePath(info, sceneName) == null
        ? $"BundleModule.{operation}(): No such scene: {sceneName}"
        : $"EmulBundleModule.{operation}(): SceneLoad can't be supported in EmulBundle.");
}
