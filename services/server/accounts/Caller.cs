namespace Services;

/// <summary>Identifies the player at the other end of a session.</summary>
public sealed class Caller
{
    /// <summary>The id of the player's account; 0 before a login, and after the account was deleted.</summary>
    public long UserId { get; internal set; }
}
