using System.Collections;

namespace Varnok;

/// <summary>Loads and shows the adverts of one placement, and tells the player when that fails. Set up with the ad unit's id.</summary>
public abstract class AdAdapter : ResettableEntity<string>
{
    /// <summary>Blocks input during a watch. It is released when the watch ends at the latest, however that happens.</summary>
    protected readonly InputHold input = new();

    [Managed] Chore? processChore;

    /// <summary>Asks the adapter that is its filter to show an advert. Succeeds when one was shown and closed.</summary>
    public class ShowRequest : SuccessRequestBase
    {
        /// <summary>Whether the player has watched long enough to earn the reward.</summary>
        public bool IsCompleted;
    }

    /// <summary>Tells the analytics how a request ended.</summary>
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

    /// <summary>Loads and shows an advert, and replies to the request.</summary>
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
