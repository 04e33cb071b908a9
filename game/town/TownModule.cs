namespace Varnok;

/// <summary>The region that is shown. So far it is only heard.</summary>
public class TownModule : Module
{
    public const string DEFAULT_REGION_ID = "ZirizHouse";
    public const string TOWN_BGM_PREFIX = "TownBgm_";

    public string CurrentRegionId { get; private set; } = DEFAULT_REGION_ID;

    public override void OnRegistered()
    {
        if (BasicStorage.GetLastVisitRegionId() is { Length: > 0 } last) CurrentRegionId = last;
        if (GameDB.RegionTable.Find(CurrentRegionId) is { BgmName.Length: > 0 } region) SoundModule.PlayBGM(TOWN_BGM_PREFIX + region.BgmName);
    }

    /// <summary>The playlist of the region; only the prefix where there is no music.</summary>
    public string GetCurrentBGM() => TOWN_BGM_PREFIX + GameDB.RegionTable.Find(CurrentRegionId)?.BgmName;

    public override void OnUnregistering() => SoundModule.StopBGM(0);
}
