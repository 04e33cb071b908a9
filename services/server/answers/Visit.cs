namespace Services;

/// <summary>
/// What an answer works with: the caller's own account, inside the request's transaction. An answer returns whether it succeeded;
/// if so the account is saved and all is committed, else all is undone.
/// </summary>
sealed record Visit(Account Account, Database Database, AccountSettings Settings, DateTime UtcNow)
{
    const int LONGEST_LOG_LINE = 200;

    public ServerTables Tables => Settings.Tables;

    /// <summary>The text may hold the client's words, so it is kept short and on one line.</summary>
    public void Log(string text) =>
        Settings.Log($"User {Account.Id}: {string.Concat(text.Take(LONGEST_LOG_LINE).Select(letter => char.IsControl(letter) ? ' ' : letter))}");
}
