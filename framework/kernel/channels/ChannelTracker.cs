namespace Quorin;

/// <summary>
/// Keeps track of the messages that cross one link. Those that come from it are stamped, so that they are not sent back to it, and each
/// reply is led to its request. An "in" request was made here and waits for the far end; an "out" request came from there and waits for an
/// answer from here.
/// </summary>
public sealed class ChannelTracker
{
    static readonly Lock trackerIdLock = new();

    /// <summary>Which ids are in use. Id 0 means "no tracker" and is never given out.</summary>
    static readonly bool[] trackerIdUsed = new bool[MessageCore.TRACKER_ID_COUNT];

    readonly Dictionary<RequestBase, Info> outReqToInfo = [];
    readonly Dictionary<int, RequestBase> idToInReq = [];
    int lastRequestId;

    /// <summary>The stamp and the reply target that a request had before it was tracked.</summary>
    readonly record struct Info(int TrackerId, object? ReplyAs);

    public int Id { get; private set; }
    public bool IsInitialized => Id != 0;

    /// <summary>True while requests wait for the far end.</summary>
    public bool IsWaiting => idToInReq.Count > 0;

    /// <summary>Reserves an id; 0 when all are in use.</summary>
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

    /// <summary>Reserves an id. If that fails, the link must not open: its messages could not be told from local ones.</summary>
    public bool Initialize()
    {
        if (IsInitialized) return true;
        Id = AcquireTrackerId();
        lastRequestId = 0;
        return IsInitialized;
    }

    /// <summary>Releases the id. The owner must answer the waiting requests before.</summary>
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

    /// <summary>Restores the request's own stamp and reply target; false when the request is not tracked.</summary>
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

    /// <summary>The request that this reply answers; null when it no longer waits.</summary>
    public RequestBase? EndInTracking(RequestBase req) => EndInTracking(req.FlagRequestId);

    public RequestBase? EndInTracking(int requestId) => idToInReq.Remove(requestId, out var request) ? request : null;

    /// <summary>Answers the far end's requests with "channel closed", directly through its loop's queue because the link is gone.</summary>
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
        // Copy the list, because a requester may make its next request as soon as it gets the reply.
        var waiting = idToInReq.Values.ToArray();
        idToInReq.Clear();
        foreach (var req in waiting)
        {
            req.SetChannelClosed();
            Cord.Reply(req);
        }
    }
}
