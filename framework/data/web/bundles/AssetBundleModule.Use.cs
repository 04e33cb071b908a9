using System.Collections;

namespace Quorin;

// Handles the requests that need a bundle only briefly. Each keeps the bundle open until it is answered.
public partial class AssetBundleModule
{
    [RequestHandler(ChoreScheme.MultipleManaged)]
    IEnumerator Handler(LoadRequest req)
    {
        var info = Find(req.BundleName, "Handler_LoadRequest(): No such Bundle");
        if (info != null) yield return Hold(info);
        var bundle = info?.Bundle;
        if (req.IsAsync && bundle?.LoadAsync(req.AssetName, req.Type) is { } loading)
        {
            yield return WaitFor.Async(loading);
            req.Object = loading.Asset;
        }
        else req.Object = bundle?.Load(req.AssetName, req.Type);
        req.ReplyResult(req.Object != null);
        if (bundle is not null) ReleaseBundle(info!);
    }

    [RequestHandler(ChoreScheme.MultipleManaged)]
    IEnumerator Handler(LoadSceneRequest req) => Use(req.BundleName, "Handler_LoadSceneRequest",
        info => req.ReplyResult(info != null && StartScene(info, req.SceneName, req.Additive)));

    [RequestHandler(ChoreScheme.MultipleManaged)]
    IEnumerator Handler(InstantiateRequest req) => Use(req.BundleName, "Handler_InstantiateRequest", info =>
    {
        req.SceneNode = info?.Bundle?.Load(req.TemplateName, typeof(SceneNode)) is SceneNode template ? EngineObject.Instantiate(template) : null;
        req.Reply();
    });

    [RequestHandler(ChoreScheme.MultipleManaged)]
    IEnumerator Handler(ListAssetsRequest req) =>
        Use(req.BundleName, "Handler_ListAssetsRequest", info => req.ReplyResult((req.AssetNames = info?.Assets) != null), needsOnlyNames: true);

    [RequestHandler(ChoreScheme.MultipleManaged)]
    IEnumerator Handler(ListScenesRequest req) =>
        Use(req.BundleName, "Handler_ListScenesRequest", info => req.ReplyResult((req.ScenePaths = info?.ScenePaths) != null), needsOnlyNames: true);

    /// <param name="answer">Called with null for an unknown bundle, and with a closed one if it can't be opened.</param>
    /// <param name="needsOnlyNames">True when only the names of the content are needed: they are known if the bundle was ever open.</param>
    IEnumerator Use(string bundleName, string operation, Action<BundleInfo?> answer, bool needsOnlyNames = false)
    {
        var info = Find(bundleName, $"{operation}(): No such Bundle");
        var holds = info != null && !(needsOnlyNames && info.Assets != null);
        if (holds) yield return Hold(info!);
        holds &= info?.Bundle is not null;
        answer(info);
        if (holds) ReleaseBundle(info!);
    }

    /// <summary>Starts to load a scene, and keeps the bundle open until that is done.</summary>
    bool StartScene(BundleInfo info, string sceneName, bool additive)
    {
        if (info.Bundle is null || SceneManager.LoadAsync(sceneName, additive) is not { } loading) return false;
        TryHold(info);
        Chore.Execute(ReleaseAfter());
        return true;

        IEnumerator ReleaseAfter()
        {
            yield return WaitFor.Async(loading);
            ReleaseBundle(info);
        }
    }
}
