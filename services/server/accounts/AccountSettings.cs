namespace Services;

/// <summary>All that <see cref="AccountService"/> knows of the world around it. Clock and log are called on the server's thread.</summary>
/// <param name="ServerName">Must never change: a client that hears another name wipes its saves.</param>
/// <param name="Clock">Universal time.</param>
public sealed record AccountSettings(string Folder, string ServerName, ServerTables Tables, Func<DateTime> Clock, Action<string> Log)
{
    /// <summary>Whether developers' requests, and payments without a receipt, are served.</summary>
    public bool AllowsDevelopers { get; init; }

    /// <summary>The data folder in which store and offerwall keep their records. Without one the shop is closed.</summary>
    public string? StoreFolder { get; init; }

    /// <summary>For what went wrong on the server's side, such as a full disk.</summary>
    public Action<string> Warn { get; init; } = Log;
}
