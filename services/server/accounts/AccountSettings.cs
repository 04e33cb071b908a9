namespace Services;

/// <summary>Everything that <see cref="AccountService"/> is given at its start. Clock and logs are called on the server's thread.</summary>
/// <param name="ServerName">Must never change: a client that hears another name wipes its saves.</param>
/// <param name="Clock">Returns the machine's date and time in UTC.</param>
public sealed record AccountSettings(string Folder, string ServerName, ServerTables Tables, Func<DateTime> Clock, Action<string> Log)
{
    /// <summary>Returns seconds that pass whatever happens to the date; by default those of the clock, as a real server's is right.</summary>
    public Func<double> Uptime { get; init; } = () => (Clock() - DateTime.UnixEpoch).TotalSeconds;

    /// <summary>Whether requests of the developers' menu are served, and payments without a receipt.</summary>
    public bool AllowsDevelopers { get; init; }

    /// <summary>The data folder in which store and offerwall keep their records; null closes the shop.</summary>
    public string? StoreFolder { get; init; }

    /// <summary>Logs what went wrong on the server's side, such as a full disk.</summary>
    public Action<string> Warn { get; init; } = Log;
}
