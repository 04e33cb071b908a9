/*
 * Plays house adverts one at a time behind the ad network's interface. The ads made here share one
 * player: Show asks Play for an Advert, the screen draws it from Running, and its callbacks come
 * back as the ad's events.
 */
namespace Services;

/// <summary>Stands in for an ad network with the town's own three adverts, in turn. A screen draws the running one.</summary>
public sealed class HouseAds : IAdNetwork
{
    public static readonly IReadOnlyList<string> Names = ["juice", "comic", "circus"];

    int shownCount;

    /// <summary>
    /// A closed advert reads as null, so closing it is enough to let the next one play.
    /// </summary>
    public Advert? Running { get => field is { IsClosed: false } ? field : null; private set; }
    public NetworkAd RewardBasedVideo => field ??= CreateAd();

    public void Initialize(string appId, bool pausesInBackground) => Engine.EngineConsole.Info("[Ads] house adverts for " + appId);
    public NetworkAd CreateAd() => new HouseAd(this);

    /// <summary>Shows an advert; false while another is running.</summary>
    internal bool Play(Action earned, Action closed)
    {
        if (Running != null) return false;
        // A refused call uses up no turn. Counts 0, 1, 2, 3 give juice, comic, circus, juice.
        Running = new(Names[shownCount++ % Names.Count], earned, closed);
        return true;
    }

    sealed class HouseAd(HouseAds network) : NetworkAd
    {
        bool isLoaded;

        public override bool IsLoaded => isLoaded;
        public override string MediationAdapterClassName => nameof(HouseAds);

        public override void Load(string unitId, AdRequest request)
        {
            isLoaded = true;
            Loaded?.Invoke();
        }

        public override void Show()
        {
            // Cleared before Play answers, so IsLoaded is false after a refused showing too.
            isLoaded = false;
            if (network.Play(() => EarnedReward?.Invoke(new("watch", Amount: 1)), () => Closed?.Invoke())) Opening?.Invoke();
            else FailedToShow?.Invoke("Another advert is running.");
        }
    }
}
