/*
 * Fetches web content in coroutines: a HEAD reads size and time, a download goes to a file, and a
 * load puts the bytes in memory and, if wanted, in a cache file. When a local copy exists, the
 * last two first send a HeadRequest and let IsCurrent compare the answer with the copy. Transfers
 * pass through WaitForGet, which keeps them in the shared set until they are done, so that
 * OnUnregistering can dispose of the rest. Saved files get the server's time, which the next
 * comparison relies on.
 */
using System.Collections;

namespace Quorin;

/// <summary>Downloads files, and uses the copies that are there already. No request is tried a second time.</summary>
public partial class HttpModule : Module
{
    /// <summary>By how many seconds a copy may be older than the server's file, because file systems round their times.</summary>
    public const int MARGIN_SECOND = 2;

    /// <summary>
    /// One object is refilled for each report of every transfer, so a handler must copy the values
    /// that it wants to keep.
    /// </summary>
    readonly DownloadProgress progressMsg = new();
    readonly HashSet<EngineWebRequest> running = [];

    public override void OnUnregistering()
    {
        foreach (var transfer in running) transfer.Dispose();
        running.Clear();
    }

    [RequestHandler(ChoreScheme.MultipleManaged)]
    IEnumerator Handler(HeadRequest req)
    {
        if (req.WebPath.IsNullOrEmpty())
        {
            EngineConsole.Error("HttpModule.Handler(): Path Invalid! WebPath: " + req.WebPath);
            yield return Exit.ReplyResult(req, false);
        }
        var head = EngineWebRequest.Head(req.WebPath);
        // A HEAD answer may state a length though no body follows, so progress is switched off.
        yield return WaitForGet(head, req, onProgress: null, tellsProgress: false);
        if (head.IsSuccess())
        {
            req.Size = head.GetContentLength();
            req.LastModifiedUtc = head.GetLastModifiedUtc();
            req.StatusCode = head.ResponseCode;
        }
        req.ReplyResult(head.IsSuccess());
    }

    [RequestHandler(ChoreScheme.MultipleManaged)]
    IEnumerator Handler(DownloadRequest req)
    {
        if (req.WebPath.IsNullOrEmpty() || req.LocalPath.IsNullOrEmpty())
        {
            EngineConsole.Error($"HttpModule.Handler(DownloadRequest): Path Invalid! WebPath: {req.WebPath} / LocalPath:{req.LocalPath}");
            FinishDownloadRequest(req, LoadSource.None);
            yield break;
        }
        if (req.LocalAsCache && new FileInfo(req.LocalPath) is { Exists: true } copy)
        {
            var head = new HeadRequest { WebPath = req.WebPath };
            yield return WaitFor.Reply(head);
            // Serves the cached case; a finished download replaces it with the bytes received. It
            // is 0 after a failed HEAD.
            req.Size = head.Size;
            // A failed HEAD ends the request with None: no GET is tried, and the existing file
            // stays as it is.
            if (!head.Success || IsCurrent(copy, head))
            {
                FinishDownloadRequest(req, head.Success ? LoadSource.LatestCache : LoadSource.None);
                yield break;
            }
        }

        var get = EngineWebRequest.GetToFile(req.WebPath, req.LocalPath);
        get.TimeoutSeconds = req.TimeoutSecond;
        yield return WaitForGet(get, req, req.OnProgress);
        if (get.IsSuccess())
        {
            req.Size = get.BytesReceived;
            SetLastWriteTimeUtc(req.LocalPath, get.GetLastModifiedUtc());
        }
        FinishDownloadRequest(req, get.IsSuccess() ? LoadSource.Web : LoadSource.None);
    }

    [RequestHandler(ChoreScheme.MultipleManaged)]
    IEnumerator Handler(LoadRequest req)
    {
        var copy = File.Exists(req.LocalCachePath) ? new FileInfo(req.LocalCachePath) : null;
        if (copy != null)
        {
            var head = new HeadRequest { WebPath = req.WebPath };
            yield return WaitFor.Reply(head);
            // Without an answer to the HEAD no GET is tried, and FinishLoadRequest decides whether
            // the old copy will do. A current copy that can't be read falls through to the
            // download.
            if (!head.Success || IsCurrent(copy, head) && TryReadCache(req, copy))
            {
                FinishLoadRequest(req, head.Success ? LoadSource.LatestCache : LoadSource.None, copy);
                yield break;
            }
        }

        var get = EngineWebRequest.Get(req.WebPath);
        yield return WaitForGet(get, req, req.OnProgress);
        if (get.IsSuccess())
        {
            req.Data = get.Bytes;
            req.TimestampUtc = get.GetLastModifiedUtc();
            // A failed write only skips the time stamp: the bytes are in memory, so the request
            // still succeeds.
            if (req.WriteCache && !req.LocalCachePath.IsNullOrEmpty() && WebCache.TryWrite(req.LocalCachePath, req.Data))
                SetLastWriteTimeUtc(req.LocalCachePath, req.TimestampUtc);
        }
        FinishLoadRequest(req, get.IsSuccess() ? LoadSource.Web : LoadSource.None, copy);
    }

    /// <summary>Sends a request and waits until it is done. Progress is reported only if the server has told the size.</summary>
    IEnumerator WaitForGet<T>(EngineWebRequest transfer, T req, Action<T, long, long>? onProgress, bool tellsProgress = true)
    {
        running.Add(transfer);
        transfer.Send();
        for (var told = 0f; !transfer.IsDone;)
        {
            yield return WaitFor.Update();
            var total = transfer.GetContentLength();
            // Runs after the wait, so progress that arrives together with the end of the transfer
            // is still reported.
            if (!tellsProgress || total < 0 || transfer.Progress == told || transfer.IsError()) continue;
            told = transfer.Progress;
            onProgress?.Invoke(req, transfer.BytesReceived, total);
            DispatchProgress(transfer.Address, transfer.BytesReceived, total);
        }
        // Taken out before disposal, so that OnUnregistering does not dispose of it again.
        running.Remove(transfer);
        transfer.Dispose();
    }

    void DispatchProgress(string webPath, long downloadedSize, long totalSize)
    {
        progressMsg.WebPath = webPath;
        progressMsg.DownloadedSize = downloadedSize;
        progressMsg.TotalSize = totalSize;
        progressMsg.Dispatch();
    }

    /// <summary>
    /// The size must match exactly, while the server's time may be later by the margin: a copy from
    /// 12:00:03 passes for 12:00:05, but not for 12:00:06. An unstated size is -1 and never
    /// matches, so the file is fetched again. An unstated time is the minimum, which leaves the
    /// decision to the size.
    /// </summary>
    static bool IsCurrent(FileInfo copy, HeadRequest head) =>
        head.Size == copy.Length && head.LastModifiedUtc <= copy.LastWriteTimeUtc.AddSeconds(MARGIN_SECOND);

    static bool TryReadCache(LoadRequest req, FileInfo copy)
    {
        req.Data = WebCache.TryRead(copy.FullName);
        req.TimestampUtc = copy.LastWriteTimeUtc;
        return req.Data != null;
    }

    static void FinishDownloadRequest(DownloadRequest req, LoadSource source)
    {
        req.LoadSource = source;
        req.Reply();
    }

    static void FinishLoadRequest(LoadRequest req, LoadSource source, FileInfo? copy)
    {
        // TryReadCache comes last because it overwrites Data and TimestampUtc, which must not
        // happen after a successful load.
        var fallsBack = source == LoadSource.None && req.FallbackToCache && copy != null && TryReadCache(req, copy);
        req.LoadSource = fallsBack ? LoadSource.OfflineCache : source;
        req.Reply();
        req.Data = null;
    }

    /// <summary>Gives a copy the time of the server's file. If that fails, the time of the download is good enough.</summary>
    static void SetLastWriteTimeUtc(string path, DateTime time)
    {
        // An unstated server time arrives as DateTime.MinValue, and this test keeps it off the
        // file.
        if (time > DateTime.UnixEpoch) WebCache.Try(() => File.SetLastWriteTimeUtc(path, time));
    }
}
