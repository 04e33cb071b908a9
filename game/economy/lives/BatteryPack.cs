using System.Collections;

namespace Varnok;

/// <summary>Counts battery packs, the price of stages in the photo studio. They work like lives, but are never free.</summary>
public class BatteryPack : Module
{
    public const int MAX_COUNT = RefillingCounter.MAX_COUNT;
    public const int CHARGE_DURATION = RefillingCounter.CHARGE_DURATION;

    static Packs packs = new();

    /// <summary>Sent when the number of packs or the time until the next one has changed.</summary>
    public class StateUpdated : MessageBase;

    /// <summary>Sent when packs were spent.</summary>
    public class Used : MessageBase;

    /// <inheritdoc cref="Heart.BuyAtTown"/>
    public static bool BuyAtTown { get; set; }

    /// <summary>Whether a pack is set aside for the running stage.</summary>
    public static bool ReserveUse { get => packs.ReserveUse; set => packs.ReserveUse = value; }

    /// <summary>The present number of packs; before the first login, the saved one.</summary>
    public static int CurrentCount => packs.Count;

    public static bool CanUse(int cost) => packs.CanUse(cost);

    /// <inheritdoc cref="Heart.Use"/>
    public static bool Use(int cost, bool silentUpdate = false, bool keepChargeTimer = false) => packs.Use(cost, silentUpdate, keepChargeTimer);

    /// <summary>Spends the reserved pack, or with <paramref name="cancel"/> gives it back.</summary>
    public static void CheckAndUseReserved(bool cancel, bool keepChargeTimer = false) => packs.CheckAndUseReserved(cancel, keepChargeTimer);

    /// <inheritdoc cref="Heart.Charge"/>
    public static bool Charge(int amount, int chargeTimeOffset, bool allowOverCharge, bool silentUpdate = false) =>
        packs.Charge(amount, chargeTimeOffset, allowOverCharge, silentUpdate);

    /// <summary>Seconds until the next pack.</summary>
    public static int GetChargeRemainTime() => packs.RemainTime;
    public static int GetChargeElapsedTime() => CHARGE_DURATION - packs.RemainTime;
    public static string GetChargeRemainTimeString() => packs.RemainTimeString;

    /// <inheritdoc cref="Heart.GetFullChargedTime"/>
    public static DateTime GetFullChargedTime() => packs.FullChargedTime;

    /// <inheritdoc cref="Heart.Buy"/>
    public static IEnumerator Buy(Action? funcOnSuccess = null, Action? funcOnFail = null, Action? funcOnCancel = null) =>
        new RefillFlow(nameof(BatteryPack), PurchaseKind.BatteryFull, () => packs.IsFull, BuyBatteryPackDialog.Show).Run(funcOnSuccess, funcOnFail, funcOnCancel);

    /// <summary>Gives the player the full number of packs, and restarts the timer of the next one.</summary>
    public static bool Refill() => Charge(MAX_COUNT, chargeTimeOffset: 0, allowOverCharge: false);

    public static bool Remove_Dev() => packs.RemoveAll();

    public override void OnUnregistering()
    {
        packs.StopTimer();
        packs = new();
        BuyAtTown = false;
    }

    [Handler] void Handler(TimeModule.Initialized msg) => packs.StartTimer();
    [Handler] void Handler(LogoutModule.AccountCleared msg) => packs.Reload();
    [Handler] void Handler(SyncReportModule.ServerSwapped msg) => packs.Reload();

    sealed class Packs() : RefillingCounter(nameof(BatteryPack), new StateUpdated(), new Used())
    {
        protected override ref int SavedCount => ref BasicStorage.BatteryPackCount;
        protected override ref long SavedChargeTick => ref BasicStorage.LastBatteryPackChargeTick;
        protected override ref bool SavedReservation => ref BasicStorage.ReserveBatteryPackUse;
        protected override ref DateTime SavedUseTime => ref BasicStorage.LastBatteryPackUseTime;

        protected override object? WaitForStep() => WaitFor.Update();
    }
}
