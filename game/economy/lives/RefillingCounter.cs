using System.Collections;

namespace Varnok;

/// <summary>
/// The rules that lives and battery packs share: five at most, one comes back every half hour by the server's clock, and a running stage
/// reserves one. Every change is saved at once.
/// </summary>
/// <param name="name">The name at the beginning of log lines.</param>
abstract class RefillingCounter(string name, MessageBase stateUpdatedMsg, MessageBase usedMsg)
{
    public const int MAX_COUNT = 5;

    /// <summary>The seconds after which one comes back.</summary>
    public const int CHARGE_DURATION = 1800;

    int count;

    /// <summary>The seconds of the present half hour that have passed, as last announced.</summary>
    int chargeDeltaTime;
    Chore? chore;

    /// <summary>Whether the server's clock is known and the saved count has been loaded.</summary>
    public bool IsInitialized { get; private set; }
    public int Count => IsInitialized ? count : SavedCount;
    public bool IsFull => Count >= MAX_COUNT;

    public bool ReserveUse
    {
        get => SavedReservation;
        set
        {
            SavedReservation = value;
            SaveInfo();
        }
    }

    public int RemainTime => (int)Math.Clamp(CHARGE_DURATION - (long)ElapsedSeconds, 0, int.MaxValue);
    public string RemainTimeString => TimeSpan.FromSeconds(RemainTime).ToString(@"mm\:ss");

    public DateTime FullChargedTime =>
        TimeModule.Now().AddSeconds(count == MAX_COUNT ? 0 : RemainTime + Math.Max(MAX_COUNT - 1 - count, 0) * CHARGE_DURATION);

    protected abstract ref int SavedCount { get; }
    protected abstract ref long SavedChargeTick { get; }
    protected abstract ref bool SavedReservation { get; }
    protected abstract ref DateTime SavedUseTime { get; }

    /// <summary>Whether using any costs nothing at present.</summary>
    protected virtual bool IsFree => false;

    /// <summary>The longest absence for which the count grows, in ticks.</summary>
    protected virtual long LongestAbsence => long.MaxValue;

    int ElapsedSeconds => int.CreateSaturating((TimeModule.UtcNow().Ticks - SavedChargeTick) / TimeSpan.TicksPerSecond);

    public void StartTimer()
    {
        if (!IsInitialized) Init();
        StopTimer();
        chore = Chore.Execute(UpdateCount);
        stateUpdatedMsg.Dispatch();
    }

    public void StopTimer() => Smart.Cleanup(ref chore);

    /// <summary>Loads the count again, after the save was replaced with that of another account.</summary>
    public void Reload()
    {
        if (!IsInitialized) return;
        IsInitialized = false;
        StartTimer();
    }

    public bool CanUse(int cost) => IsFree || count - (ReserveUse ? 1 : 0) >= cost;

    public bool Use(int cost, bool silentUpdate, bool keepChargeTimer)
    {
        if (IsFree) return true;
        if (!IsInitialized || count < cost) return false;
        SavedUseTime = TimeModule.UtcNow();
        var breaksFullCount = count >= MAX_COUNT && count - cost < MAX_COUNT;
        Modify(-cost, allowOverCharge: false);
        if (breaksFullCount && !keepChargeTimer) ResetChargeTimer(0);
        Publish(silentUpdate);
        usedMsg.Dispatch();
        return true;
    }

    public void CheckAndUseReserved(bool cancel, bool keepChargeTimer)
    {
        if (!ReserveUse) return;
        // The reservation is cleared first, so that one save holds both changes. If the game were killed between two saves, the life would
        // be spent twice.
        SavedReservation = false;
        if (cancel || IsFree || !Use(1, silentUpdate: false, keepChargeTimer)) SaveInfo();
    }

    public bool Charge(int amount, int chargeTimeOffset, bool allowOverCharge, bool silentUpdate)
    {
        if (amount < 1)
        {
            EngineConsole.Warning(name + ".Charge 실패: 0이하의 값은 인자로 사용할 수 없습니다.");
            return false;
        }
        if (!IsInitialized) return false;
        Modify(amount, allowOverCharge);
        ResetChargeTimer(chargeTimeOffset);
        Publish(silentUpdate);
        return true;
    }

    public bool RemoveAll()
    {
        if (!IsInitialized) return false;
        count = 0;
        ResetChargeTimer(0);
        Publish(silentUpdate: false);
        return true;
    }

    /// <summary>Saves the count, and announces the change unless it is silent.</summary>
    public void Publish(bool silentUpdate)
    {
        SaveInfo();
        if (!silentUpdate) stateUpdatedMsg.Dispatch();
    }

    /// <summary>Returns what the timer waits for before it looks at the clock again.</summary>
    protected abstract object? WaitForStep();

    void Init()
    {
        var now = TimeModule.UtcNow().Ticks;
        var isAhead = SavedChargeTick > now;
        SavedChargeTick = Math.Clamp(SavedChargeTick, Math.Max(now - LongestAbsence, 0), now);
        count = Math.Max(0, SavedCount);
        IsInitialized = true;
        if (isAhead) SaveInfo();
        CheckAndUseReserved(cancel: false, keepChargeTimer: true);
    }

    IEnumerator UpdateCount()
    {
        while (true)
        {
            var elapsed = ElapsedSeconds;
            if (elapsed >= CHARGE_DURATION && count < MAX_COUNT)
                Charge(elapsed / CHARGE_DURATION, -(elapsed % CHARGE_DURATION), allowOverCharge: false, silentUpdate: false);
            else if (elapsed != chargeDeltaTime)
            {
                chargeDeltaTime = elapsed;
                stateUpdatedMsg.Dispatch();
            }
            yield return WaitForStep();
        }
    }

    /// <summary>Changes the count and then caps it, even after a use: who spends one of eight has five left.</summary>
    void Modify(int delta, bool allowOverCharge) => count = (int)Math.Min((long)count + delta, allowOverCharge ? int.MaxValue : MAX_COUNT);

    void ResetChargeTimer(int chargeTimeOffset)
    {
        SavedChargeTick = TimeModule.UtcNow().AddSeconds(chargeTimeOffset).Ticks;
        chargeDeltaTime = -chargeTimeOffset;
    }

    void SaveInfo()
    {
        if (IsInitialized) SavedCount = count;
        StorageModule.SaveNow<BasicStorage>();
    }
}
