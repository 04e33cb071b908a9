namespace Services;

/// <summary>
/// The time by which the whole game goes, so that everybody else can just compare two dates. It is the machine's time, but never goes back:
/// nobody can tell whether a machine's clock that has gone back was ahead before or is behind now. The game then goes on from where it was,
/// some whole days ahead, until the machine's clock has come as far. So midnight stays where the player has it.
/// </summary>
sealed class GameClock(Database database, AccountSettings settings)
{
    /// <summary>A longer absence counts nothing while the game is ahead, as it is more likely a clock that was set again.</summary>
    static readonly TimeSpan longestAbsence = TimeSpan.FromDays(7);

    /// <summary>A broken clock may have any year. From the very last one, the game could not go on.</summary>
    static readonly DateTime lastDate = new(2200, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    DateTime start;
    double startUptime;

    DateTime Now => start.AddSeconds(settings.Uptime() - startUptime);

    /// <summary>Looks at the machine's clock. From then on, a change of its date has no effect until the next login.</summary>
    public void Follow()
    {
        var machine = DateTimeEx.Min(DateTime.SpecifyKind(settings.Clock(), DateTimeKind.Utc), lastDate);
        var (latest, lead) = database.Query("SELECT latest, lead FROM clock", row => (new DateTime(row.GetInt64(0), DateTimeKind.Utc), row.GetInt32(1)))[0];
        latest = DateTimeEx.Max(latest, Now);
        var behind = (latest - machine).Days;
        var absence = machine.AddDays(lead) - latest;
        // Less than a day behind, the machine counts as having come as far. Until then the lead stays if the absence makes sense with it.
        if (behind <= 0 || absence < TimeSpan.Zero || absence > longestAbsence) lead = Math.Max(behind, 0);
        (start, startUptime) = (DateTimeEx.Max(latest, machine.AddDays(lead)), settings.Uptime());
        database.Execute("UPDATE clock SET lead = ?1", lead);
    }

    /// <summary>Returns the time, and remembers it for the next start.</summary>
    public DateTime Read()
    {
        var now = Now;
        database.Execute("UPDATE clock SET latest = ?1", now.Ticks);
        return now;
    }
}
