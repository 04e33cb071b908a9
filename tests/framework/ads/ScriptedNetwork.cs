namespace Quorin.Tests;

/// <summary>An ad network that does nothing by itself: the test raises the events of each unit's advert. Making one puts it in place.</summary>
sealed class ScriptedNetwork : IAdNetwork
{
    readonly List<Ad> ads = [];

    public ScriptedNetwork() => AdMobModule.Network = this;

    public Ad Video => field ??= (Ad)CreateAd();

    /// <summary>Throws whenever it is asked for an advert.</summary>
    public bool IsBroken { get; init; }

    /// <summary>The one that was asked for last.</summary>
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
