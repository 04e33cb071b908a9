/*
 * Runs the whole loading as one chore: content download, bundles, connection, common sounds, then
 * the sound bundle. DLCReady, BundleReady and Completed go out in this order, and the loading
 * screen waits for them in the same order. If the chore fails, GiveUp sends all three as failed.
 * Without downloads, the first two phases only wait for an update, but still send their messages.
 */
using System.Collections;

namespace Varnok;

/// <summary>
/// Loads everything that the title needs: downloaded content, if the game uses any, the connection to the server, and the common
/// sounds. <see cref="LoadingCanvasController"/> shows the progress.
/// </summary>
public class LoadingController : Module
{
    const string CANVAS_SUFFIX = "Canvas", SOUND_SCENE = "DefaultSounds", SOUND_BUNDLE = "sounds";
    const float RETRY_DELAY = 0.5f;

    [Injection] readonly BundleModule bundleModule = null!;
    [Injection] readonly ConnectionModule connectionModule = null!;
    [Injection] readonly ServerModule serverModule = null!;
    [SceneObject("UIRoot")] readonly RectTransform uiRootTr = null!;
    [Managed] Chore? loadingChore;
    /// <summary>
    /// The timeout found at registration, which Finish restores because LoadDLC keeps the screen
    /// awake.
    /// </summary>
    int sleepTimeout;

    public class DLCReady : SuccessMessageBase;
    public class BundleReady : SuccessMessageBase;

    /// <summary>Sent when everything is loaded.</summary>
    public class Completed : SuccessMessageBase;

    public bool IsBundleReady => bundleModule.IsInitialized;

    static bool UsesDownloads => GameSystem.IsConfigOn("DLCDownload");

    /// <summary>Hides all canvases, since each screen shows its own when it opens, and starts loading.</summary>
    public override void OnRegistered()
    {
        // Looks at direct children only. "UIRoot/LoadingCanvas" matches too, so
        // LoadingCanvasController, which switches it on in its own OnRegistered, has to be
        // registered after this module.
        for (var i = 0; i < uiRootTr.ChildCount; i++)
            if (uiRootTr.GetChild(i).Node is { } child && child.Name.EndsWith(CANVAS_SUFFIX, StringComparison.Ordinal))
                child.SetActive(false);
        sleepTimeout = Screen.SleepTimeout;
        loadingChore = Chore.Create(Load);
        // Attached before Execute, so that a failure in the very first step is handled as well.
        loadingChore.WhenFailed(GiveUp);
        loadingChore.Execute();
    }

    /// <summary>Logs what a bundle contains, for developers.</summary>
    public static IEnumerator ListAssets(string bundle)
    {
        var request = new BundleModule.ListAssetsRequest { BundleName = bundle };
        yield return WaitFor.Reply(request);
        LogSystem.Info("Assets: " + string.Join('\n', request.AssetNames ?? []));
    }

    public static IEnumerator ListScenes(string bundle)
    {
        var request = new BundleModule.ListScenesRequest { BundleName = bundle };
        yield return WaitFor.Reply(request);
        LogSystem.Info("Scenes: " + string.Join('\n', request.ScenePaths ?? []));
    }

    /// <summary>Stays on the loading screen until the server is connected, for developers.</summary>
    public IEnumerator CheckConnection()
    {
        while (!serverModule.IsOpened)
        {
            LoadingCanvasController.Show("Connecting to Server...");
            yield return WaitFor.Update();
        }
    }

    IEnumerator Load()
    {
        Funnel.Send("Download2_Start");
        HvAdsModule.TrackingEvent("02_DL START", false);
        yield return LoadDLC();
        yield return LoadBundles();
        // The routine doesn't wait for the connection here, so Completed doesn't tell whether the
        // server is connected.
        if (!Scouter.IsScouterBatchMode()) connectionModule.Open();
        yield return LoadDefaultSounds();
        yield return SettleBundleSounds();
        Finish();
    }

    static IEnumerator LoadDLC()
    {
        if (!UsesDownloads)
        {
            // Without this wait, the message could go out while OnRegistered is still running,
            // before other modules listen.
            yield return WaitFor.Update();
            new DLCReady().DispatchResult(true);
            yield break;
        }
        Screen.SleepTimeout = Screen.NeverSleep;
        LoadingCanvasController.Show("Loading DLCs...");
        // A personal bundle takes precedence over BundlePath; an empty setting counts as none.
        var path = GameSystem.Config["PersonalBundle"] is { Length: > 0 } own ? AppKey.PERSONAL_BUNDLE_URL + own : GameSystem.Config["BundlePath"] ?? "";
        var version = GameSystem.IsConfigCase("Variant", "Live") ? GameSystem.Config["Version"] : null;
        while (true)
        {
            // No request and a failed request are treated alike: wait half a second and try again,
            // without limit. A failed DLCReady therefore comes only from GiveUp.
            if (DLCModule.MakeBundleLoadRequest(path, version) is { } request)
            {
                yield return WaitFor.Reply(request);
                if (request.Success) break;
            }
            LoadingCanvasController.Show("Connection is not stable. Retrying...", "title_checkNetwork");
            yield return WaitFor.Seconds(RETRY_DELAY);
        }
        new DLCReady().DispatchResult(true);
    }

    IEnumerator LoadBundles()
    {
        if (UsesDownloads)
        {
            LoadingCanvasController.Show("Initializing Bundles...");
            // Created before Initialize is called, so that a message sent during that call isn't
            // missed.
            var initialized = WaitFor.Message<BundleModule.Initialized>();
            bundleModule.Initialize();
            yield return initialized;
        }
        else yield return WaitFor.Update();
        // The message alone doesn't count as success; with downloads, the module's own state
        // decides.
        new BundleReady().DispatchResult(!UsesDownloads || bundleModule.IsInitialized);
    }

    static IEnumerator LoadDefaultSounds()
    {
        LoadingCanvasController.Show("Loading Default Sounds...");
        var request = new SceneLoadModule.LoadRequest { SceneName = SOUND_SCENE, Additive = true };
        yield return WaitFor.Reply(request);
        // Missing sounds are only logged, and loading goes on.
        if (!request.Success) LogSystem.Error("LoadingController.LoadDefaultSounds(): Scene(DefaultSounds) load failed.");
        SceneNodeEx.MoveTo("DefaultSoundGroups", "Data", false);
    }

    static IEnumerator SettleBundleSounds()
    {
        if (!UsesDownloads) yield break;
        var request = new BundleModule.SettleBundleRequest { BundleName = SOUND_BUNDLE };
        yield return WaitFor.Reply(request);
        if (!request.Success) LogSystem.Error("LoadingController.SettleBundleSounds(): Bundle(sounds) settle failed.");
    }

    void Finish()
    {
        Screen.SleepTimeout = sleepTimeout;
        SceneManagerEx.RemoveEmptyScenes();
        // Sent last, so that handlers run with the sleep timeout already restored.
        new Completed().DispatchResult(true);
    }

    /// <summary>Ends all phases, so that the one that is shown tells the player what to do.</summary>
    static void GiveUp()
    {
        // Phases that the screen has already passed aren't read again. If the sounds throw, for
        // example, only the failed Completed still counts, and the player sees
        // "desc_soundLoadFail".
        new DLCReady().DispatchResult(false);
        new BundleReady().DispatchResult(false);
        new Completed().DispatchResult(false);
    }

    [Handler]
    void Handler(DLCModule.Loaded msg) => LoadingCanvasController.Show($"DLC: {msg.DLC?.Def.Name}Loaded: {(msg.Success ? "Success" : "Failed")}");
}
