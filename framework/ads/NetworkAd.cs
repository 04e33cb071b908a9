namespace Quorin;

/// <summary>One advert of an <see cref="IAdNetwork"/>. Its events may come on any thread, even during the call that causes them.</summary>
public abstract class NetworkAd
{
    public Action? Loaded, Opening, Closed;
    public Action<string>? FailedToLoad, FailedToShow;
    public Action<NetworkReward>? EarnedReward;

    public abstract bool IsLoaded { get; }

    /// <summary>Names the network's partner that has provided the advert.</summary>
    public abstract string MediationAdapterClassName { get; }

    public abstract void Load(string unitId, AdRequest request);
    public abstract void Show();

    /// <summary>Removes all event handlers.</summary>
    public void Unsubscribe()
    {
        Loaded = Opening = Closed = null;
        FailedToLoad = FailedToShow = null;
        EarnedReward = null;
    }
}
