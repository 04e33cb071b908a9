/*
 * Loads and shows full-screen advert objects, each of which serves once. Request drops the old
 * object, creates a new one, connects its callbacks and starts the load; Show works once that has
 * finished. Closing the advert releases it, so the next one needs another Request.
 */
namespace Quorin;

/// <summary>An advert that fills the screen and earns no reward. The network's callbacks arrive as messages.</summary>
public class InterstitialAd : ResettableEntity
{
    [Injection] readonly AdMobModule adMobModule = null!;

    NetworkAd? interstitial;

    public class LoadFinished : MessageBase
    {
        public bool Success;
        public string Message = "";
    }

    public class InterstitialClosed : MessageBase;

    public string UnitId { get; private set; } = "";
    public bool IsLoadinginterstitial { get; private set; }

    /// <summary>Whether the loaded advert has been shown.</summary>
    public bool IsUsed { get; private set; }
    public bool IsLoaded => interstitial is { IsLoaded: true };

    /// <summary>Loads an advert. If another unit is still loading, that is cancelled. False without a network.</summary>
    public bool Request(string unitId)
    {
        // A unit that is loading, or loaded and not yet shown, is kept. One that was shown is
        // loaded anew.
        if (unitId == UnitId && (IsLoadinginterstitial || IsLoaded) && !IsUsed) return true;
        // Must come before Release, which removes the handlers: nobody would report the end of the
        // old load otherwise.
        if (IsLoadinginterstitial) FinishLoad(success: false, RewardBasedVideoAd.CANCELED_MESSAGE);
        Release();
        // The old advert is gone by now, even if this returns false.
        if (AdMobModule.StartedNetwork is not { } network) return false;
        UnitId = unitId;
        // Set before Load, because the network may report the result during that call, and
        // FinishLoad must have the last word.
        IsLoadinginterstitial = true;
        interstitial = network.CreateAd();
        interstitial.Loaded = () => FinishLoad(success: true, "");
        interstitial.FailedToLoad = message => FinishLoad(success: false, message);
        interstitial.Closed = OnClosed;
        interstitial.Load(unitId, adMobModule.BuildRequest());
        return true;
    }

    public bool Show()
    {
        if (interstitial is not { IsLoaded: true })
        {
            LogSystem.Error(interstitial == null ? "Interstitial is null" : "Interstitial is not ready yet");
            return false;
        }
        IsUsed = true;
        interstitial.Show();
        return true;
    }

    protected override bool OnSetup() => true;
    protected override void OnCleanup() => Release();

    void FinishLoad(bool success, string message)
    {
        IsLoadinginterstitial = false;
        new LoadFinished { Success = success, Message = message }.EnqueueDispatch();
    }

    void OnClosed()
    {
        new InterstitialClosed().EnqueueDispatch();
        Release();
    }

    void Release()
    {
        // Keeps a late callback of the dropped advert from changing the state of the next one.
        interstitial?.Unsubscribe();
        interstitial = null;
        UnitId = "";
        IsLoadinginterstitial = IsUsed = false;
    }
}
