using System.Collections;

namespace Varnok;

/// <summary>
/// The rewarded adverts of all placements. A screen shows its button while <see cref="IsActive"/>, enables it while
/// <see cref="IsAvailable"/>, calls <see cref="Show"/> and, unless that returns false, waits for <see cref="WatchFinished"/> of its kind.
/// Coins, lives and battery packs are paid here; the screen itself gives every other reward.
/// </summary>
public partial class AdModule : Module
{
    const string SWITCH = "UseRewardAd";
    const float TOWN_PRELOAD_DELAY = 5;

    /// <summary>The last main stages of tiers 1 and 2, and of tiers 3 and 4.</summary>
    const int LAST_NEW_STAGE = 11, LAST_EARLY_STAGE = 35;

    readonly EnumDictionary<AdKind, AdUnit> ads = new();
    readonly WatchFinished watchFinishedMsg = new();

    [Injection] readonly TimeModule timeModule = null!;
    [Managed] Chore? adChore;

    /// <summary>Sent when a watch has ended. After several adverts in a row, it is sent only once, at the end.</summary>
    public class WatchFinished : MessageBase
    {
        public AdKind AdKind;

        /// <summary>Whether the player has earned the reward.</summary>
        public bool Success;
    }

    public bool IsWatching => adChore is { IsExecuting: true };

    public static bool IsPaidUser() =>
        SyncResources.InAppPayInfo is { IsCoin1Bought: true } or { IsCoin2Bought: true } or { IsCoin3Bought: true } or { BoughtIds.Count: > 0 };

    /// <summary>Returns the player's group for statistics: 1, 3 or 5 by the stages cleared, and one more for those who have paid.</summary>
    public static int GetTier() =>
        (SyncResources.StageNumber switch { <= LAST_NEW_STAGE => 1, <= LAST_EARLY_STAGE => 3, _ => 5 }) + (IsPaidUser() ? 1 : 0);

    /// <summary>Whether the placement is switched on for this player.</summary>
    public bool IsActive(AdKind kind) => GameSystem.IsConfigOn(SWITCH) && UnitOf(kind)?.IsActive() == true;

    /// <summary>Whether the placement's limit allows a watch now.</summary>
    public bool IsAvailable(AdKind kind) => GameSystem.IsConfigOn(SWITCH) && UnitOf(kind)?.IsAvailable() == true;

    public bool IsCountLimitAd(AdKind kind) => UnitOf(kind) is CountLimitAdUnit;
    public int GetWatchableCount(AdKind kind) => (UnitOf(kind) as CountLimitAdUnit)?.GetWatchableCount() ?? 0;
    public int GetMaxWatchCount(AdKind kind) => (UnitOf(kind) as CountLimitAdUnit)?.MaxWatchCount ?? 0;

    /// <summary>Returns when more watches are allowed; the present time for a placement that doesn't count them.</summary>
    public DateTime GetNextResetTime(AdKind kind) => (UnitOf(kind) as CountLimitAdUnit)?.GetNextResetTime() ?? timeModule.ClockTime;

    /// <summary>Returns when the waiting time is over; the present time for a placement without one.</summary>
    public DateTime GetNextWatchTime(AdKind kind) => (UnitOf(kind) as CoolTimeAdUnit)?.NextWatchTime ?? timeModule.ClockTime;

    /// <summary>Returns how long the player must still wait for the next advert; negative once that time has passed.</summary>
    public TimeSpan GetRemainAdCooldownTime(AdKind kind) =>
        UnitOf(kind) is CoolTimeAdUnit unit ? unit.NextWatchTime - timeModule.ClockTime : TimeSpan.Zero;

    public int GetRewardedVideoTotalWatchCount() => ads.Values.Sum(unit => unit.CumulativeWatchCount);

    /// <summary>Loads the placement's next advert ahead of time. Returns false when there is no such placement.</summary>
    public bool Load(AdKind kind)
    {
        if (UnitOf(kind) is not { } unit) return false;
        LogSystem.Info("Try prepare... " + kind);
        unit.Adapter.Prepare();
        return true;
    }

    /// <summary>Starts a watch, even beyond the limits. Returns false when it can't; then no <see cref="WatchFinished"/> follows.</summary>
    public bool Show(AdKind kind)
    {
        if (IsWatching)
        {
            LogSystem.Error("이미 다른 광고가 재생중입니다.");
            return false;
        }
        if (UnitOf(kind) is not { } unit) return false;
        adChore = Chore.Create(WatchToTheEnd, unit);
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
