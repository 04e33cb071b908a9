using System.Collections;

namespace Varnok;

/// <summary>Loads and shows the adverts of one placement, and tells the player when that fails. It is set up with the ad unit's id.</summary>
public abstract class AdAdapter : ResettableEntity<string>
{
    /// <summary>Let go at the latest when the watch ends, however it does.</summary>
    protected readonly InputHold input = new();

    [Managed] Chore? processChore;

    /// <summary>Its filter is the adapter. It succeeds when an advert was shown and closed.</summary>
    public class ShowRequest : SuccessRequestBase
    {
        /// <summary>The watch has earned its reward.</summary>
        public bool IsCompleted;
    }

    /// <summary>How a request ended, for the analytics.</summary>
    public class ResultReport : MessageBase
    {
        public AdAdapter Adapter = null!;
        public string Result = "";
        public string? Desc;
    }

    public bool IsShowing => processChore is { IsExecuting: true };
    public abstract string UnitId { get; }
    public abstract string MediationAdapterClassName { get; }

    /// <summary>Loads the next advert ahead of time.</summary>
    public abstract void Prepare();

    /// <summary>Replies to the request.</summary>
    protected abstract IEnumerator ProcessRequest(ShowRequest req);

    [RequestHandler(Filter.This)]
    IEnumerator Handler(ShowRequest req)
    {
        processChore = Chore.Create(ProcessRequest(req));
        processChore.OnFinished = _ => input.Release();
        yield return WaitFor.Chore(processChore);
        if (processChore.HasFailed) req.ReplyResult(success: false);
    }
}
