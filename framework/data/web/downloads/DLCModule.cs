/*
 * Keeps content sets by name and answers requests to load, find, verify and probe them. A load
 * request joins a running load, is answered at once from DLCs, or starts a LoadingChore that ends
 * in LoadingFinished, where the waiting requests get their replies. A set enters DLCs when its
 * load starts, not when it ends, so loadings has to be consulted first. Verifying works on the
 * stored list and files alone, and probing compares that result with the server's list.
 */
using System.Collections;

namespace Quorin;

/// <summary>Downloads sets of content and keeps copies of them. A failed load is not repeated unless somebody asks for it again.</summary>
public partial class DLCModule : Module
{
    public const string BaseFolder = "DLC";

    /// <summary>The file that marks a complete copy, in which every file has matched the list.</summary>
    public const string DOWNLOADED_FILENAME = "Download.done";
    /// <summary>
    /// DLCMetaFile counts this name among its own files: a list whose paths start with it is
    /// refused, and DeleteOthers spares the file.
    /// </summary>
    public const string LIST_TIMESTAMP_FILENAME = "ListTimestamp.txt";

    /// <summary>
    /// The running loads by set name. Handler enters each name here and in DLCs together, and
    /// LoadingFinished takes it out.
    /// </summary>
    readonly Dictionary<string, LoadingChore> loadings = [];

    /// <summary>The sets that are loaded or loading, by name.</summary>
    public Dictionary<string, LoadedDLC> DLCs { get; } = [];

    static string BundleSetName => "Bundles-" + BundleModule.PlatformString();

    /// <summary>Creates a request for the bundles and tells the bundle module where they will be; null without such a module.</summary>
    public static LoadRequest? MakeBundleLoadRequest(string webPath, string? versionStr)
    {
        if (GameSystem.FindModule<BundleModule>() is not { } bundles)
        {
            EngineConsole.Error("DLCModule.MakeBundleLoadRequest(): No Bundle Module.");
            return null;
        }
        // Must name the same folder that Define builds for this set, or the bundle module would
        // look elsewhere.
        bundles.BasePath = $"{BaseFolder}/{BundleSetName}";
        var source = EnginePath.WebCombine(webPath, BundleModule.PlatformString());
        // The version is added to the web path but not to the set's name, so all versions share
        // one local folder, and Join refuses a second version while another is loading.
        return new() { DLCName = BundleSetName, SourceWebPath = versionStr.IsNullOrEmpty() ? source : EnginePath.WebCombine(source, versionStr) };
    }

    public static ProbeRequest MakeBundleProbeRequest(string webPath) =>
        new() { DLCName = BundleSetName, SourceWebPath = EnginePath.WebCombine(webPath, BundleModule.PlatformString()) };

    public override void OnUnregistering()
    {
        // Works on a copy because a cancelled load ends in LoadingFinished, which removes it from
        // loadings.
        foreach (var loading in loadings.Values.ToArray()) loading.Cancel();
    }

    /// <summary>
    /// The name becomes a folder below BaseFolder, so it has to be usable as a folder name.
    /// </summary>
    static DLCDef Define(string name) => new(name, EnginePath.PlatformCombine(EnginePath.StorageToFullPath(BaseFolder), name));

    [RequestHandler]
    void Handler(LoadRequest req)
    {
        // This test must come before the one on DLCs, which also holds unfinished sets; the other
        // way round, a request made during a load would be told at once that it had succeeded.
        if (loadings.TryGetValue(req.DLCName, out var loading)) Join(loading, req);
        else if (DLCs.TryGetValue(req.DLCName, out req.DLC)) req.ReplyResult(true);
        else
        {
            DLCs[req.DLCName] = new(Define(req.DLCName), req.SourceWebPath);
            loading = loadings[req.DLCName] = new(DLCs[req.DLCName], LoadingFinished);
            // Added before Execute, so that the request is in the list whenever LoadingFinished
            // goes through it.
            loading.Requests.Add(req);
            loading.Execute();
        }
    }

    /// <summary>
    /// Lets several requests share one load. The web paths must be equal as text; a different one
    /// is refused at once and the running load goes on.
    /// </summary>
    static void Join(LoadingChore loading, LoadRequest req)
    {
        var source = loading.DLC.SourceWebPath;
        if (source == req.SourceWebPath) loading.Requests.Add(req);
        else
        {
            EngineConsole.Error($"DLCModule.RequestHandler(LoadRequest): SourcePath is different: {req.DLCName} / {req.SourceWebPath} / {source}");
            req.ReplyResult(false);
        }
    }

    /// <summary>Ends a load. A failed set is removed before the replies are sent, so that asking again starts a new load.</summary>
    void LoadingFinished(LoadingChore loading)
    {
        var dlc = loading.DLC;
        // Comes before the replies also because a receiver may ask for the set again: that request
        // can then no longer join Requests while the loop below walks through it.
        loadings.Remove(dlc.Def.Name);
        if (!dlc.IsLoaded) DLCs.Remove(dlc.Def.Name);
        // A cancelled load sends neither replies nor a Loaded message.
        if (loading.IsCanceled) return;
        foreach (var req in loading.Requests)
        {
            req.DLC = dlc;
            req.ReplyResult(dlc.IsLoaded);
        }
        new Loaded { Success = dlc.IsLoaded, DLC = dlc }.Dispatch(dlc.Def.Name);
    }

    /// <summary>
    /// A set that is found may be unfinished, which DLC.IsLoaded tells. If none is found, DLC
    /// becomes null.
    /// </summary>
    [Handler]
    bool Handler(IsLoadedQuery query) => DLCs.TryGetValue(query.DLCName, out query.DLC);

    /// <summary>
    /// Without a usable stored list both results stay empty and the reply is false.
    /// </summary>
    [RequestHandler(ChoreScheme.MultipleManaged)]
    IEnumerator Handler(VerifyRequest req)
    {
        var list = DLCMetaFile.FromLocal(Define(req.DLCName));
        req.ValidFiles = [];
        req.InvalidFiles = [];
        foreach (var file in list?.Files ?? [])
        {
            var isValid = file.HasItsSize;
            // A file of the wrong size is already invalid, so the cost of reading it for a hash is
            // spared.
            if (isValid && req.CheckHash)
            {
                var sum = new WaitForFileHash(file.FullPath);
                yield return sum;
                isValid = sum.Hash == file.Hash;
            }
            (isValid ? req.ValidFiles : req.InvalidFiles).Add(file);
            yield return WaitFor.Update();
        }
        req.ReplyResult(list != null);
    }

    /// <summary>
    /// Clears the results first, so a request object may be used again. It stores nothing on this
    /// device.
    /// </summary>
    [RequestHandler(ChoreScheme.MultipleManaged)]
    IEnumerator Handler(ProbeRequest req)
    {
        req.UpdatedFilesTotalSize = 0;
        req.UpdatedFiles = [];
        req.UpToDateFiles = [];
        var load = new HttpModule.LoadRequest { WebPath = EnginePath.WebCombine(req.SourceWebPath, DLCMetaFile.FILENAME) };
        yield return WaitFor.Reply(load);
        var list = load.Success ? DLCMetaFile.FromContent(Define(req.DLCName), load.UTF8StringData) : null;
        // The handler does not go on after this, which is why the list can be taken as present
        // below.
        if (list == null) yield return Exit.ReplyResult(req, false);

        // Leaves CheckHash off, so files are judged by size. The reply's success is not needed:
        // without a stored list ValidFiles is empty and every file counts as updated.
        var verify = new VerifyRequest { DLCName = req.DLCName };
        yield return WaitFor.Reply(verify);
        foreach (var file in list!.Files)
        {
            // The hash of the own file comes from the stored list, not from its content. If both
            // lists have "a.png" with 300 bytes but different hashes, it goes to UpdatedFiles and
            // adds 300 to the total.
            var isHere = verify.ValidFiles.Exists(own => own.Path == file.Path && own.Size == file.Size && own.Hash == file.Hash);
            (isHere ? req.UpToDateFiles : req.UpdatedFiles).Add(file);
        }
        req.UpdatedFilesTotalSize = req.UpdatedFiles.Sum(file => file.Size);
        req.ReplyResult(true);
    }
}
