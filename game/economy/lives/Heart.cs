using System.Collections;

namespace Varnok;

/// <summary>
/// Counts the player's lives: five at most, and one comes back every half hour. A stage reserves one with its first move and takes it
/// unless it is won, so that quitting the game saves none. Before the first login, nothing is counted.
/// </summary>
public class Heart : Module
{
    public const int MAX_COUNT = RefillingCounter.MAX_COUNT;
    public const int CHARGE_DURATION = RefillingCounter.CHARGE_DURATION;

    /// <summary>The longest absence, in ticks, for which lives come back.</summary>
    public const long DAY_TICK = TimeSpan.TicksPerDay;

    static Lives lives = new();

    /// <param name="InfiniteEndTime">The end of the last infinite period, which may be past.</param>
    public readonly record struct State(int Count, bool InfiniteStatus, DateTime InfiniteEndTime);

    /// <summary>Sent when the number of lives, the infinite period or the time until the next life has changed.</summary>
    public class StateUpdated : MessageBase;

    /// <summary>Sent when lives were spent.</summary>
    public class Used : MessageBase;

    /// <summary>Sent when the infinite period was extended.</summary>
    public class InfiniteStateUpdated : MessageBase;

    /// <summary>Whether lives are being counted. False before the first login, and in scenes without one.</summary>
    public static bool IsInitialized => lives.IsInitialized;

    /// <summary>Whether the town offers a refill when the player arrives there.</summary>
    public static bool BuyAtTown { get; set; }

    /// <summary>Whether a life is set aside for the running stage.</summary>
    public static bool ReserveUse { get => lives.ReserveUse; set => lives.ReserveUse = value; }

    /// <summary>The present number of lives and the infinite period; before the first login, the saved number.</summary>
    public static State CurrentState => new(lives.Count, IsInfinite(), BasicStorage.InfiniteHeartEndTime);

    public static bool IsInfinite() => IsInitialized && TimeModule.UtcNow() <= BasicStorage.InfiniteHeartEndTime;

    public static bool CanUse(int cost) => lives.CanUse(cost);

    /// <param name="keepChargeTimer">Whether the time until the next one goes on. Otherwise it starts anew when the count was full.</param>
    public static bool Use(int cost, bool silentUpdate = false, bool keepChargeTimer = false) => lives.Use(cost, silentUpdate, keepChargeTimer);

    /// <summary>Spends the reserved life, or with <paramref name="cancel"/> gives it back.</summary>
    public static void CheckAndUseReserved(bool cancel, bool keepChargeTimer = false) => lives.CheckAndUseReserved(cancel, keepChargeTimer);

    /// <param name="chargeTimeOffset">
    /// When the present half hour began, in seconds from now: 0 restarts it, and minus <see cref="GetChargeElapsedTime"/> lets it go on.
    /// </param>
    public static bool Charge(int amount, int chargeTimeOffset, bool allowOverCharge, bool silentUpdate = false) =>
        lives.Charge(amount, chargeTimeOffset, allowOverCharge, silentUpdate);

    /// <summary>Seconds until the next life.</summary>
    public static int GetChargeRemainTime() => lives.RemainTime;
    public static int GetChargeElapsedTime() => CHARGE_DURATION - lives.RemainTime;
    public static string GetChargeRemainTimeString() => lives.RemainTimeString;

    /// <summary>Returns when the count will be full, on the player's clock.</summary>
    public static DateTime GetFullChargedTime() => lives.FullChargedTime;

    public static void AddInifiniteTime(TimeSpan duration)
    {
        BasicStorage.InfiniteHeartEndTime = InfinitePeriod.Extend(BasicStorage.InfiniteHeartEndTime, duration);
        lives.Publish(silentUpdate: false);
        new InfiniteStateUpdated().Dispatch();
    }

    /// <param name="customEndTimeTick">An end to count to in place of the saved one, in ticks; 0 for none.</param>
    public static int GetInfiniteRemainTime(long customEndTimeTick = 0) =>
        InfinitePeriod.SecondsLeft(BasicStorage.InfiniteHeartEndTime, customEndTimeTick);

    public static string GetInfiniteRemainTimeString(long customEndTimeTick = 0) =>
        I18N.GetLocalizedTimeSpanForStatus(TimeSpan.FromSeconds(GetInfiniteRemainTime(customEndTimeTick)));

    /// <summary>Offers a refill and leads the player through it. Afterwards it runs the action that fits the result, if any.</summary>
    public static IEnumerator Buy(Action? funcOnSuccess = null, Action? funcOnFail = null, Action? funcOnCancel = null) =>
        new RefillFlow(nameof(Heart), PurchaseKind.HeartFull, () => lives.IsFull, BuyHeartDialog.Show).Run(funcOnSuccess, funcOnFail, funcOnCancel);

    /// <summary>Gives the player the full number of lives, and restarts the timer of the next one.</summary>
    public static bool Refill() => Charge(MAX_COUNT, chargeTimeOffset: 0, allowOverCharge: false);

    public static bool Remove_Dev() => lives.RemoveAll();

    public static void RemoveInfiniteTime_Dev()
    {
        BasicStorage.InfiniteHeartEndTime = DateTime.MinValue;
        lives.Publish(silentUpdate: false);
    }

    public override void OnUnregistering()
    {
        lives.StopTimer();
        lives = new();
        BuyAtTown = false;
    }

    [Handler] void Handler(TimeModule.Initialized msg) => lives.StartTimer();
    [Handler] void Handler(LogoutModule.AccountCleared msg) => lives.Reload();
    [Handler] void Handler(SyncReportModule.ServerSwapped msg) => lives.Reload();

    sealed class Lives() : RefillingCounter(nameof(Heart), new StateUpdated(), new Used())
    {
        protected override ref int SavedCount => ref BasicStorage.HeartCount;
        protected override ref long SavedChargeTick => ref BasicStorage.LastHeartChargeTick;
        protected override ref bool SavedReservation => ref BasicStorage.ReserveHeartUse;
        protected override ref DateTime SavedUseTime => ref BasicStorage.LastHeartUseTime;
        protected override bool IsFree => IsInfinite();
        protected override long LongestAbsence => DAY_TICK;

        protected override object? WaitForStep() => WaitFor.GameSeconds(1);
    }
}
