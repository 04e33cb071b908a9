/*
 * Turns down work on bundles while still giving callers a definite answer. Methods and request
 * handlers that name a bundle go through Refuse, which logs the operation and returns a default
 * that is passed on as the result. No state changes here: both lists start empty and nothing in
 * the class fills them.
 */
namespace Quorin;

/// <summary>Bundles in files. None can be opened yet: it never initialises, and whoever asks for a bundle hears that there is no such thing.</summary>
public class AssetBundleModule : BundleModule
{
    public override bool IsInitialized => false;
    public override bool IsEmulMode => false;
    public override List<string> BundleNames { get; } = [];
    public override List<string> Variants { get; } = [];

    /// <summary>
    /// The message goes out even though nothing was started, since code that waits for Initialized
    /// would otherwise wait on.
    /// </summary>
    public override void Initialize() => new Initialized().DispatchResult(false);

    public override T? LoadAsset<T>(string bundleName, string assetName) where T : class => Refuse<T>("LoadAsset", bundleName);
    public override bool LoadScene(string bundleName, string sceneName, bool additive) => Refuse<bool>("LoadScene", bundleName);
    public override string[]? ListAssetNames(string bundleName) => Refuse<string[]>("ListAssetNames", bundleName);
    public override string[]? ListScenePaths(string bundleName) => Refuse<string[]>("ListScenePaths", bundleName);
    public override bool SettleBundleAsync(string bundleName) => Refuse<bool>("SettleBundleAsync", bundleName);
    public override bool UnsettleBundle(string bundleName) => Refuse<bool>("UnsettleBundle", bundleName);
    public override bool IsBundleOnMemory(string bundleName) => false;
    public override string DumpString() => "";

    [RequestHandler]
    void Handler(LoadRequest req) => req.ReplyResult(Refuse<bool>("Handler_LoadRequest", req.BundleName));

    [RequestHandler]
    void Handler(LoadSceneRequest req) => req.ReplyResult(Refuse<bool>("Handler_LoadSceneRequest", req.BundleName));

    [RequestHandler]
    void Handler(InstantiateRequest req)
    {
        // Called only for its log entry. The reply carries no result, so a SceneNode that is still
        // null tells of the failure.
        Refuse<bool>("Handler_InstantiateRequest", req.BundleName);
        req.Reply();
    }

    [RequestHandler]
    void Handler(ListAssetsRequest req) => req.ReplyResult(Refuse<bool>("Handler_ListAssetsRequest", req.BundleName));

    [RequestHandler]
    void Handler(ListScenesRequest req) => req.ReplyResult(Refuse<bool>("Handler_ListScenesRequest", req.BundleName));

    [RequestHandler]
    void Handler(SettleBundleRequest req) => req.ReplyResult(Refuse<bool>("Handler_SettleBundleRequest", req.BundleName));

    /// <summary>
    /// A message gets no reply, so the false from UnsettleBundle is dropped and only the log shows
    /// it.
    /// </summary>
    [Handler]
    void Handler(UnsettleBundleCall msg) => UnsettleBundle(msg.BundleName);

    /// <summary>
    /// The default depends on T: Refuse&lt;bool&gt; gives false, Refuse&lt;string[]&gt; gives null.
    /// </summary>
    static T? Refuse<T>(string operation, string bundleName)
    {
        EngineConsole.Error($"AssetBundleModule.{operation}(): No such bundle: {bundleName}");
        return default;
    }
}
