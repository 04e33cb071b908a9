namespace Services;

/// <summary>
/// What an answer works with: the caller's account, inside the request's transaction. An answer returns whether it succeeded;
/// if so, the account is saved and the transaction committed, else everything is undone.
/// </summary>
sealed record Visit(Account Account, Database Database, AccountSettings Settings, DateTime UtcNow)
{
    const int LONGEST_LOG_LINE = 200;

    public ServerTables Tables => Settings.Tables;

    /// <summary>Logs a line about this player. The text may contain the client's words, so it is cut short and kept on one line.</summary>
    public void Log(string text) =>
        Settings.Log($"User {Account.Id}: {string.Concat(text.Take(LONGEST_LOG_LINE).Select(letter => char.IsControl(letter) ? ' ' : letter))}");
}
