namespace Quorin.Tests;

/// <summary>An advertising network whose events are raised by the test. Creating one replaces the usual network.</summary>
sealed class ScriptedNetwork : IAdNetwork
{
    readonly List<Ad> ads = [];

    public ScriptedNetwork() => AdMobModule.Network = this;

    public Ad Video => field ??= (Ad)CreateAd();

    /// <summary>Whether every request for an advert throws an exception.</summary>
    public bool IsBroken { get; init; }

    /// <summary>The last advert that was requested with this ID.</summary>
    public Ad this[string unitId] => ads.Last(ad => ad.UnitId == unitId);

    NetworkAd IAdNetwork.RewardBasedVideo => Video;

    public void Initialize(string appId, bool pausesInBackground) { }

    public NetworkAd CreateAd()
    {
        if (IsBroken) throw new InvalidOperationException("The ad network fell over");
        ads.Add(new());
        return ads[^1];
    }

    public sealed class Ad : NetworkAd
    {
        bool isLoaded;

        public string UnitId { get; private set; } = "";
        public override bool IsLoaded => isLoaded;
        public override string MediationAdapterClassName => "Script";

        public override void Load(string unitId, AdRequest request) => UnitId = unitId;
        public override void Show() => isLoaded = false;

        public void FinishLoading()
        {
            isLoaded = true;
            Loaded?.Invoke();
        }
    }
}
