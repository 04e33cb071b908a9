namespace Quorin;

/// <summary>
/// Keeps track of what crosses one link: stamps what came from it, so that it is not sent back, and leads each reply to its request.
/// "In" requests were made here and wait for the far side; "out" requests came from there and wait for an answer here.
/// </summary>
public sealed class ChannelTracker
{
    static readonly Lock trackerIdLock = new();

    /// <summary>Id 0 is the stamp of no tracker, and is never handed out.</summary>
    static readonly bool[] trackerIdUsed = new bool[MessageCore.TRACKER_ID_COUNT];

    readonly Dictionary<RequestBase, Info> outReqToInfo = [];
    readonly Dictionary<int, RequestBase> idToInReq = [];
    int lastRequestId;

    /// <summary>What a request carried before it was stamped.</summary>
    readonly record struct Info(int TrackerId, object? ReplyAs);

    public int Id { get; private set; }
    public bool IsInitialized => Id != 0;

    /// <summary>Requests wait for the far side.</summary>
    public bool IsWaiting => idToInReq.Count > 0;

    /// <summary>0 when all are taken.</summary>
    public static int AcquireTrackerId()
    {
        lock (trackerIdLock)
        {
            var id = Array.IndexOf(trackerIdUsed, false, startIndex: 1);
            if (id > 0)
            {
                trackerIdUsed[id] = true;
                return id;
            }
        }
        EngineConsole.Error("ChannelTracker.AcquireTrackerId(): No more TrackerId available.");
        return 0;
    }

    public static void ReleaseTrackerId(int trackerId)
    {
        lock (trackerIdLock)
        {
            if (trackerId is <= 0 or >= MessageCore.TRACKER_ID_COUNT)
                EngineConsole.Error("ChannelTracker.ReleaseTrackerId(): Invalid TrackerId: " + trackerId);
            else if (!trackerIdUsed[trackerId]) EngineConsole.Error("ChannelTracker.ReleaseTrackerId(): TrackerId not acquired: " + trackerId);
            else trackerIdUsed[trackerId] = false;
        }
    }

    /// <summary>False when no id is free: the link must not open then, since its messages could not be told from local ones.</summary>
    public bool Initialize()
    {
        if (IsInitialized) return true;
        Id = AcquireTrackerId();
        lastRequestId = 0;
        return IsInitialized;
    }

    /// <summary>The owner answers what waits before this.</summary>
    public void Cleanup()
    {
        if (!IsInitialized) return;
        outReqToInfo.Clear();
        ReleaseTrackerId(Id);
        Id = 0;
    }

    public bool IsTracking(MessageCore msg) => IsInitialized && msg.FlagTrackerId == Id;

    public void BeginOutTracking(RequestBase req)
    {
        outReqToInfo[req] = new Info(req.FlagTrackerId, req.ReplyAs);
        req.FlagTrackerId = Id;
    }

    /// <summary>Gives the request its own stamp and reply target back; false for one that is not tracked.</summary>
    public bool EndOutTracking(RequestBase req)
    {
        if (!outReqToInfo.Remove(req, out var info)) return false;
        req.FlagTrackerId = info.TrackerId;
        req.ReplyAs = info.ReplyAs;
        return true;
    }

    public void BeginInTracking(RequestBase req)
    {
        req.FlagRequestId = NewRequestId();
        idToInReq[lastRequestId] = req;
    }

    public int NewRequestId() => lastRequestId = MessageCore.GetNextRequestId(lastRequestId);

    /// <summary>The request that this reply answers, if it still waits.</summary>
    public RequestBase? EndInTracking(RequestBase req) => EndInTracking(req.FlagRequestId);

    public RequestBase? EndInTracking(int requestId) => idToInReq.Remove(requestId, out var request) ? request : null;

    /// <summary>The replies go to the requesters' loop by themselves: the link that would carry them is gone.</summary>
    public void ReplyOutRequestsByChannelClosed(MessageBridgeQueue queue)
    {
        foreach (var req in outReqToInfo.Keys.ToArray())
        {
            EndOutTracking(req);
            req.SetChannelClosed();
            queue.EnqueueReply(req);
        }
    }

    public void ReplyInRequestsByChannelClosed()
    {
        // Whoever gets a reply may make the next request at once.
        var waiting = idToInReq.Values.ToArray();
        idToInReq.Clear();
        foreach (var req in waiting)
        {
            req.SetChannelClosed();
            Cord.Reply(req);
        }
    }
}
