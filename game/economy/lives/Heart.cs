using System.Collections;

namespace Varnok;

/// <summary>
/// Lives: five at most, one comes back every half hour. A play reserves one with its first move and spends it unless it is won,
/// so that killing the game saves none. They begin to count with the first login.
/// </summary>
public class Heart : Module
{
    public const int MAX_COUNT = RefillingCounter.MAX_COUNT;
    public const int CHARGE_DURATION = RefillingCounter.CHARGE_DURATION;

    /// <summary>The longest absence that the timer counts.</summary>
    public const long DAY_TICK = TimeSpan.TicksPerDay;

    static Lives lives = new();

    /// <param name="InfiniteEndTime">Also when it is past.</param>
    public readonly record struct State(int Count, bool InfiniteStatus, DateTime InfiniteEndTime);

    /// <summary>The count, the infinite period or the second on the timer has changed.</summary>
    public class StateUpdated : MessageBase;

    /// <summary>Lives were spent.</summary>
    public class Used : MessageBase;

    /// <summary>The infinite period was extended.</summary>
    public class InfiniteStateUpdated : MessageBase;

    /// <summary>False before the first login, and in scenes without one.</summary>
    public static bool IsInitialized => lives.IsInitialized;

    /// <summary>The town is to offer a refill when the player arrives.</summary>
    public static bool BuyAtTown { get; set; }

    /// <summary>A life is set aside for the running play.</summary>
    public static bool ReserveUse { get => lives.ReserveUse; set => lives.ReserveUse = value; }

    /// <summary>Before the first login it tells the saved count.</summary>
    public static State CurrentState => new(lives.Count, IsInfinite(), BasicStorage.InfiniteHeartEndTime);

    public static bool IsInfinite() => IsInitialized && TimeModule.UtcNow() <= BasicStorage.InfiniteHeartEndTime;

    public static bool CanUse(int cost) => lives.CanUse(cost);

    /// <param name="keepChargeTimer">Otherwise a use that breaks a full count begins a new period.</param>
    public static bool Use(int cost, bool silentUpdate = false, bool keepChargeTimer = false) => lives.Use(cost, silentUpdate, keepChargeTimer);

    /// <summary>Spends the reserved life, or with <paramref name="cancel"/> gives it back.</summary>
    public static void CheckAndUseReserved(bool cancel, bool keepChargeTimer = false) => lives.CheckAndUseReserved(cancel, keepChargeTimer);

    /// <param name="chargeTimeOffset">Seconds from now to the start of the period; minus <see cref="GetChargeElapsedTime"/> keeps it.</param>
    public static bool Charge(int amount, int chargeTimeOffset, bool allowOverCharge, bool silentUpdate = false) =>
        lives.Charge(amount, chargeTimeOffset, allowOverCharge, silentUpdate);

    /// <summary>Seconds until the next life.</summary>
    public static int GetChargeRemainTime() => lives.RemainTime;
    public static int GetChargeElapsedTime() => CHARGE_DURATION - lives.RemainTime;
    public static string GetChargeRemainTimeString() => lives.RemainTimeString;

    /// <summary>On the player's clock.</summary>
    public static DateTime GetFullChargedTime() => lives.FullChargedTime;

    public static void AddInifiniteTime(TimeSpan duration)
    {
        BasicStorage.InfiniteHeartEndTime = InfinitePeriod.Extend(BasicStorage.InfiniteHeartEndTime, duration);
        lives.Publish(silentUpdate: false);
        new InfiniteStateUpdated().Dispatch();
    }

    /// <param name="customEndTimeTick">Unless it is 0, the end to count to instead of the saved one.</param>
    public static int GetInfiniteRemainTime(long customEndTimeTick = 0) =>
        InfinitePeriod.SecondsLeft(BasicStorage.InfiniteHeartEndTime, customEndTimeTick);

    public static string GetInfiniteRemainTimeString(long customEndTimeTick = 0) =>
        I18N.GetLocalizedTimeSpanForStatus(TimeSpan.FromSeconds(GetInfiniteRemainTime(customEndTimeTick)));

    /// <summary>Shows the dialog and follows the player through a refill; then one action at most tells how it ended.</summary>
    public static IEnumerator Buy(Action? funcOnSuccess = null, Action? funcOnFail = null, Action? funcOnCancel = null) =>
        new RefillFlow(nameof(Heart), PurchaseKind.HeartFull, () => lives.IsFull, BuyHeartDialog.Show).Run(funcOnSuccess, funcOnFail, funcOnCancel);

    /// <summary>Fills up, and begins a fresh period.</summary>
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
