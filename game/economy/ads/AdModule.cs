using System.Collections;

namespace Varnok;

/// <summary>
/// The rewarded adverts of all placements. A screen shows its button while <see cref="IsActive"/>, enables it while
/// <see cref="IsAvailable"/>, calls <see cref="Show"/> and, unless that refuses, waits for <see cref="WatchFinished"/> of its kind.
/// Coins, lives and battery packs are paid here; every other reward is the screen's to give.
/// </summary>
public partial class AdModule : Module
{
    const string SWITCH = "UseRewardAd";
    const float TOWN_PRELOAD_DELAY = 5;

    /// <summary>The last main stages of the first and the second pair of tiers.</summary>
    const int LAST_NEW_STAGE = 11, LAST_EARLY_STAGE = 35;

    readonly EnumDictionary<AdKind, AdUnit> ads = new();
    readonly WatchFinished watchFinishedMsg = new();

    [Injection] readonly TimeModule timeModule = null!;
    [Managed] Chore? adChore;

    /// <summary>Ends every watch; of a series of "watch again" only the last.</summary>
    public class WatchFinished : MessageBase
    {
        public AdKind AdKind;

        /// <summary>The reward is earned.</summary>
        public bool Success;
    }

    public bool IsWatching => adChore is { IsExecuting: true };

    public static bool IsPaidUser() =>
        SyncResources.InAppPayInfo is { IsCoin1Bought: true } or { IsCoin2Bought: true } or { IsCoin3Bought: true } or { BoughtIds.Count: > 0 };

    /// <summary>1 to 6, by how far the player has come; the even ones have paid.</summary>
    public static int GetTier() =>
        (SyncResources.StageNumber switch { <= LAST_NEW_STAGE => 1, <= LAST_EARLY_STAGE => 3, _ => 5 }) + (IsPaidUser() ? 1 : 0);

    /// <summary>The placement is switched on for this player.</summary>
    public bool IsActive(AdKind kind) => GameSystem.IsConfigOn(SWITCH) && UnitOf(kind)?.IsActive() == true;

    /// <summary>The placement's limit allows a watch now.</summary>
    public bool IsAvailable(AdKind kind) => GameSystem.IsConfigOn(SWITCH) && UnitOf(kind)?.IsAvailable() == true;

    public bool IsCountLimitAd(AdKind kind) => UnitOf(kind) is CountLimitAdUnit;
    public int GetWatchableCount(AdKind kind) => (UnitOf(kind) as CountLimitAdUnit)?.GetWatchableCount() ?? 0;
    public int GetMaxWatchCount(AdKind kind) => (UnitOf(kind) as CountLimitAdUnit)?.MaxWatchCount ?? 0;

    /// <summary>Now, for a placement that does not count its watches.</summary>
    public DateTime GetNextResetTime(AdKind kind) => (UnitOf(kind) as CountLimitAdUnit)?.GetNextResetTime() ?? timeModule.ClockTime;

    /// <summary>Now, for a placement without a cool time.</summary>
    public DateTime GetNextWatchTime(AdKind kind) => (UnitOf(kind) as CoolTimeAdUnit)?.NextWatchTime ?? timeModule.ClockTime;

    /// <summary>Negative once the cool time has passed.</summary>
    public TimeSpan GetRemainAdCooldownTime(AdKind kind) =>
        UnitOf(kind) is CoolTimeAdUnit unit ? unit.NextWatchTime - timeModule.ClockTime : TimeSpan.Zero;

    public int GetRewardedVideoTotalWatchCount() => ads.Values.Sum(unit => unit.CumulativeWatchCount);

    /// <summary>Loads the placement's next advert ahead of time; false for a kind without a unit.</summary>
    public bool Load(AdKind kind)
    {
        if (UnitOf(kind) is not { } unit) return false;
        LogSystem.Info("Try prepare... " + kind);
        unit.Adapter.Prepare();
        return true;
    }

    /// <summary>Begins a watch, whatever the limits say. When it answers false, no <see cref="WatchFinished"/> is to be waited for.</summary>
    public bool Show(AdKind kind)
    {
        if (IsWatching)
        {
            LogSystem.Error("이미 다른 광고가 재생중입니다.");
            return false;
        }
        if (UnitOf(kind) is not { } unit) return false;
        adChore = Chore.Create(Watch(unit));
        adChore.Execute();
        return IsWatching;
    }

    public override void OnRegistered()
    {
        AdUnit[] units =
        [
            new MailBoxAdUnit(),
            new BonusHeartAdUnit(),
            new BonusMoveAdUnit(),
            new DoubleBonusRewardAdUnit(),
            new BonusBatteryPackAdUnit(),
            new LevelContinueAdUnit(),
            new BonusCostumeAdUnit(),
            new BonusTicketAdUnit(),
            new DailyRewardAdUnit(),
        ];
        foreach (var unit in units)
            if (unit.Setup())
                ads[unit.Kind] = unit;
    }

    public override void OnUnregistering()
    {
        ads.Clear();
        EntitySystem.Cleanup<AdUnit>();
    }

    [DevCommand("Varnok Progress", "광고 시청 시간 초기화")]
    public void ResetWatchTime() => new AdUnit.DevResetWatchTimeCall().Dispatch();

    [DevCommand("Varnok", "배터리팩 광고 집계 테스트")]
    public IEnumerator TestAdTracking()
    {
        HvAdsModule.TrackingEvent("AD_BATTERY", isOnceADay: true);
        HvAdsModule.TrackingEvent("AD_BATTERY_T1_IMP", isOnceADay: false);
        HvAdsModule.TrackingEvent("AD_BATTERY_T1_USER", isOnceADay: true);
        yield return BasicDialog.Wait("티어 1 집계가 정상적으로 처리 되었습니다.", "확인", DialogOptions.AutoClose);
    }

    AdUnit? UnitOf(AdKind kind) => ads.TryGetValue(kind, out var unit) ? unit : null;

    void Preload(params ReadOnlySpan<AdKind> kinds)
    {
        foreach (var kind in kinds) Load(kind);
    }

    [Handler]
    void Handler(AppStateModule.StateChangeEnd msg)
    {
        if (msg.State == AppStateModule.State.Town)
            DPC.Reserve(TOWN_PRELOAD_DELAY, () => Preload(AdKind.TodoList, AdKind.MailBox, AdKind.DailyReward));
        if (msg is { State: AppStateModule.State.Town, PrevState: AppStateModule.State.Stage })
            Preload(AdKind.BonusHeart, AdKind.BonusBatteryPack);
        if (msg is { State: AppStateModule.State.Stage, PrevState: AppStateModule.State.Town })
            Preload(AdKind.LevelContinue, AdKind.DoubleBonusReward);
    }
}
