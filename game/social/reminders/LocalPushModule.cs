/*
 * Turns game events into reminders: handlers queue jobs through the Update methods or Clear, and
 * Execute applies them to Stored and then tells luskModule. Until TryStart sets isPushInitialized,
 * Execute returns early and the jobs wait in jobList. The start needs both login flags and the
 * right app state; it first sets the saved future reminders again, then the daily ones. From then
 * on, CheckDate messages renew the daily set when the day changes. A cleared account resets the
 * flags, so the next start needs both logins again.
 */
namespace Varnok;

/// <summary>
/// Keeps the platform's reminders in step with the game, and remembers them in the main save. Changes are queued as jobs, which run
/// once both logins and the loading are over.
/// </summary>
public partial class LocalPushModule : Module
{
    const int CURRENT_LOCAL_PUSH_VERSION = 4, OLD_TYPE_A_COUNT = 50;
    const float CHECK_DATE_SECONDS = 600;

    [Injection] readonly LuskModule luskModule = null!;
    [Injection] readonly TimeModule timeModule = null!;

    readonly List<Job> jobList = [];
    readonly CheckDate checkDateMsg = new();

    bool isServerLogined, isLuskLogined, isGameEntered, isPushInitialized, isDateCheckPending;

    /// <summary>The day of the year on which the daily reminders were last set.</summary>
    int lastUpdatedDate;

    /// <summary>Sets all reminders again, in the language that the player has now.</summary>
    public class ResetAll : MessageBase;
    public class CheckDate : MessageBase;

    /// <summary>Whether the player wants reminders. If not, they are saved, but the platform isn't told.</summary>
    public bool Enabled
    {
        get => BasicStorage.IsLocalPushEnabled;
        set
        {
            BasicStorage.IsLocalPushEnabled = value;
            StorageModule.Save<BasicStorage>();
            Toggle();
        }
    }

    static Dictionary<int, LocalPush> Stored => BasicStorage.LocalPushes;

    /// <summary>
    /// Looks only at the save, so it is also true for a reminder that was saved while Enabled was
    /// off.
    /// </summary>
    public static bool IsRegistered(int key) => Stored.ContainsKey(key);

    /// <summary>
    /// Falls back to the local clock until the time module is initialized, or while the developer
    /// command asks for it.
    /// </summary>
    public DateTime Now() => useLocalTime || !timeModule.IsInitialized ? Time.LocalNow.ToClockTime() : timeModule.ClockTime;

    /// <summary>
    /// Switching off cancels on the platform only. Stored keeps its entries, and from these
    /// ResetAllImpl sets the future ones again when the player switches back on.
    /// </summary>
    public void Toggle()
    {
        if (Enabled) ResetAllImpl();
        else luskModule.CancelAllLocalPush();
    }

    public override void OnUnregistering() => ResetFlags();

    static void Log(string text)
    {
        if (EnginePlatform.IsPlayer && !EnginePlatform.IsForPC && !GameSystem.IsConfigCase("Variant", "Live")) LogSystem.Info(text);
    }

    void TryStart(bool isInGame)
    {
        if (isPushInitialized || !(isInGame && isServerLogined && isLuskLogined)) return;
        // Must come before the calls below, because Execute does nothing without it.
        isPushInitialized = true;
        // A logout has cancelled them.
        ResetAllImpl();
        UpdateAll();
    }

    /// <summary>
    /// Leaves isDateCheckPending alone, since a delayed message may still be on its way and a
    /// second one would then be sent beside it.
    /// </summary>
    void ResetFlags()
    {
        isServerLogined = isLuskLogined = isGameEntered = isPushInitialized = false;
        jobList.Clear();
    }

    void UpdateAll()
    {
        ClearOldPushes();
        lastUpdatedDate = Now().DayOfYear;
        UpdateTypeA();
        Execute();
        CheckDateLater();
    }

    /// <summary>Cancels the reminders of earlier versions, which used other ids.</summary>
    void ClearOldPushes()
    {
        if (BasicStorage.LocalPushVersion < CURRENT_LOCAL_PUSH_VERSION)
        {
            // Covers ids 1001 to 1050, while UpdateTypeA clears only 44 (11 days times 4 hours).
            // The jobs run at once, because an old ticket or lives reminder still in Stored would
            // outrank a new daily one at the same time.
            Clear(TYPE_A, OLD_TYPE_A_COUNT);
            Clear(TYPE_B, TYPE_B_HOURS.Length);
            Clear(TYPE_C, TYPE_C_HOURS.Length);
            Execute();
        }
        BasicStorage.LocalPushVersion = CURRENT_LOCAL_PUSH_VERSION;
        StorageModule.Save<BasicStorage>();
    }

    void CheckDateLater()
    {
        if (!isDateCheckPending) checkDateMsg.DelayedDispatch(CHECK_DATE_SECONDS);
        isDateCheckPending = true;
    }

    void ResetAllImpl()
    {
        var now = Now();
        // AddRegistJob only queues, so Stored doesn't change while it is enumerated; Regist writes
        // to it later, in Execute.
        foreach (var (key, push) in Stored)
            if (push.Date > now)
                AddRegistJob(key, push);
        Execute();
    }

    void Change(Action queueJobs)
    {
        queueJobs();
        Execute();
    }

    [Handler]
    void Handler(ServerModule.Opened msg)
    {
        isServerLogined = true;
        TryStart(isGameEntered);
    }

    [Handler]
    void Handler(LuskModule.LoginFinished msg)
    {
        isLuskLogined = true;
        TryStart(isGameEntered);
    }

    [Handler]
    void Handler(AppStateModule.StateChangeEnd msg)
    {
        // Remembered so that a login which finishes after this change can start the reminders
        // itself.
        isGameEntered |= msg is { PrevState: AppStateModule.State.Loading, State: AppStateModule.State.Title };
        TryStart(isInGame: true);
    }

    [Handler]
    void Handler(LogoutModule.AccountCleared msg)
    {
        luskModule.CancelAllLocalPush();
        ResetFlags();
    }

    [Handler]
    void Handler(CheckDate msg)
    {
        // Lowered first, or CheckDateLater would send no further message.
        isDateCheckPending = false;
        if (isPushInitialized && Now().DayOfYear != lastUpdatedDate) UpdateAll();
        else CheckDateLater();
    }

    [Handler]
    void Handler(TicketMachineModule.TicketReceived msg)
    {
        Change(UpdateTypeB);
        luskModule.ResetBadgeCount();
    }

    [Handler]
    void Handler(Heart.Used msg)
    {
        if (!Heart.IsInfinite()) Change(UpdateTypeC);
    }

    [Handler]
    void Handler(Heart.InfiniteStateUpdated msg)
    {
        if (Heart.IsInfinite()) Change(() => Clear(TYPE_C));
    }

    [Handler]
    void Handler(Execution.Paused msg)
    {
        if (!msg.Pause) luskModule.ResetBadgeCount();
    }

    [Handler] void Handler(SpecialOfferModule.SpecialOfferBegin msg) => Change(() => UpdateTypeD(msg.Args));
    /// <summary>
    /// Queues ids 4001 to 4003 for cancelling, whether or not all of them were set.
    /// </summary>
    [Handler] void Handler(SpecialOfferModule.SpecialOfferPurchased msg) => Change(() => Clear(TYPE_D, TYPE_D_COUNT));
    [Handler] void Handler(PiggyBankModule.OfferBegined msg) => Change(UpdateTypeE);
    [Handler] void Handler(PiggyBankModule.Purchased msg) => Change(() => Clear(TYPE_E));
    [Handler] void Handler(SpecialCostumeEventModule.Begin msg) => Change(UpdateTypeF);
    [Handler] void Handler(SpecialCostumeEventModule.End msg) => Change(() => Clear(TYPE_F, TYPE_F_LEFT_DAYS.Length));
    [Handler] void Handler(ResetAll msg) => ResetAllImpl();
}
