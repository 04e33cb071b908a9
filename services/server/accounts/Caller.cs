namespace Services;

/// <summary>Who is at the other end of one session.</summary>
public sealed class Caller
{
    /// <summary>0 before a good login, and after the account was deleted.</summary>
    public long UserId { get; internal set; }
}
