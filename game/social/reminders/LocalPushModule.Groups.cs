namespace Varnok;

// This part decides when the groups remind the player: A every day, B of tickets, C of lives, D of an offer, E of the piggy bank, F of the
// special costume.
public partial class LocalPushModule
{
    /// <summary>The first id in each group of reminders.</summary>
    public const int TYPE_A = 1001, TYPE_B = 2001, TYPE_C = 3001, TYPE_D = 4001, TYPE_E = 5001, TYPE_F = 6001;

    /// <summary>The first ids of daily reminders that replace reminders of group B or C.</summary>
    public const int TYPE_A_TYPE_B_REPLACE = 1101, TYPE_A_TYPE_C_REPLACE = 1201;

    const int TYPE_D_COUNT = 3, TYPE_E_LEFT_HOURS = 2;

    static readonly int[] TYPE_A_DAYS = [0, 1, 2, 3, 4, 5], TYPE_A_WELCOME_DAYS = [6, 7, 14, 21, 30], TYPE_A_HOURS = [9, 12, 16, 22];
    static readonly int[] TYPE_B_HOURS = [8, 24], TYPE_C_HOURS = [3, 15], TYPE_F_LEFT_DAYS = [6, 3, 1];

    static readonly Wording daily = new("localpush_0411_typeA_", Count: 3), welcome = new("localpush_welcome_", Count: 4);
    static readonly Wording tickets = new("localpush_0411_typeB_", Count: 3, Badge: 1), lives = new("localpush_typeC_", Count: 5);
    static readonly Wording offer = new("localpush_0523_typeD_", Count: 3), costume = new("localpush_specialCostumeEvent_", Count: 3);
    static readonly Wording piggyBank = new("localpush_0411_typeE_", Count: 3, Arg: $"{TYPE_E_LEFT_HOURS}");

    [Injection] readonly SpecialCostumeEventModule specialCostumeEventModule = null!;

    /// <summary>Texts with numbers from 1 on. Each reminder gets one of them at random.</summary>
    sealed record Wording(string Prefix, int Count, int Badge = 0, string? Arg = null)
    {
        public LocalPush At(DateTime date) =>
            new() { Date = date, StrKey = Prefix + EngineRandom.ForLooks.Range(1, Count + 1), Arg1 = Arg, BadgeNumber = Badge };
    }

    /// <summary>Returns the first time for daily reminders that isn't before this one.</summary>
    public static DateTime GetTypeATime(DateTime time)
    {
        var wholeSecond = time.AddTicks(-(time.Ticks % TimeSpan.TicksPerSecond));
        return TYPE_A_HOURS.Select(hour => time.Date.AddHours(hour))
            .FirstOrDefault(slot => slot >= wholeSecond, time.Date.AddDays(1).AddHours(TYPE_A_HOURS[0]));
    }

    void UpdateTypeA()
    {
        int[] days = [.. TYPE_A_DAYS, .. TYPE_A_WELCOME_DAYS];
        Clear(TYPE_A, days.Length * TYPE_A_HOURS.Length);
        Clear(TYPE_A_TYPE_B_REPLACE, TYPE_B_HOURS.Length);
        Clear(TYPE_A_TYPE_C_REPLACE, TYPE_C_HOURS.Length);
        var now = Now();
        var id = TYPE_A;
        foreach (var day in days)
            foreach (var slot in TYPE_A_HOURS.Select(hour => now.Date.AddDays(day).AddHours(hour)).Where(slot => now < slot))
                Overwrite(id++, (TYPE_A_DAYS.Contains(day) ? daily : welcome).At(slot));
    }

    void UpdateTypeB() => TakeDailySlots(TYPE_B, TYPE_A_TYPE_B_REPLACE, TYPE_B_HOURS, tickets);
    void UpdateTypeC() => TakeDailySlots(TYPE_C, TYPE_A_TYPE_C_REPLACE, TYPE_C_HOURS, lives);

    /// <summary>Sets a group's reminders in place of daily ones. Times that it took earlier first get daily reminders again.</summary>
    void TakeDailySlots(int firstId, int firstReplacementId, int[] hoursFromNow, Wording wording)
    {
        var now = Now();
        for (var i = 0; i < hoursFromNow.Length; i++) ReplaceWithPushTypeA(firstId + i, firstReplacementId + i);
        foreach (var (index, slot) in hoursFromNow.Select(hours => GetTypeATime(now.AddHours(hours))).Distinct().Index())
            Overwrite(firstId + index, wording.At(slot));
    }

    void ReplaceWithPushTypeA(int id, int replacementId)
    {
        if (!Stored.TryGetValue(id, out var pending) || pending.Date <= Now()) return;
        ClearDataFirst(id);
        Overwrite(replacementId, daily.At(pending.Date));
    }

    void UpdateTypeD(SpecialOfferModule.SpecialOfferArgs args)
    {
        Clear(TYPE_D, TYPE_D_COUNT);
        var now = Now();
        foreach (var (index, hours) in args.LocalPushTimes.Index()) AddRegistJob(TYPE_D + index, offer.At(now.AddHours(hours)));
    }

    void UpdateTypeE()
    {
        Clear(TYPE_E);
        var reminder = BasicStorage.PiggyBankExpireTime.AddHours(-TYPE_E_LEFT_HOURS);
        if (!PiggyBankModule.IsExtensionDue && reminder >= Now()) AddRegistJob(TYPE_E, piggyBank.At(reminder));
    }

    /// <summary>Sets the reminders of the special costume, on mornings when a certain number of days is left.</summary>
    void UpdateTypeF()
    {
        Clear(TYPE_F, TYPE_F_LEFT_DAYS.Length);
        var morning = TimeSpan.FromHours(TYPE_A_HOURS[0]);
        var lastMorning = (specialCostumeEventModule.EndDate - morning).Date + morning;
        foreach (var (index, time) in TYPE_F_LEFT_DAYS.Select(days => lastMorning.AddDays(-days)).Where(time => Now() < time).Index())
            Overwrite(TYPE_F + index, costume.At(time));
    }
}
