namespace Workbench;

/// <summary>A line from a game under test, for the process that keeps its <see cref="Ledger"/>.</summary>
sealed record SoakNews(SoakEvent Event, SoakOperation? Operation = null, Dictionary<string, int>? Account = null, string Text = "");

enum SoakEvent
{
    /// <summary>The first login of this run begins.</summary>
    Connecting,

    /// <summary>An operation is about to be made. One of the next five events follows.</summary>
    Begun,
    Done,

    /// <summary>The operation never left the game.</summary>
    Unsent,

    /// <summary>The connection ended before the reply came.</summary>
    Unanswered,
    Refused,

    /// <summary>The game was killed during the operation, before or after the reply.</summary>
    Killed,

    /// <summary>All reports are confirmed. The line contains the account as the game has it, and the account's key as its text.</summary>
    AtRest,
    Cut,

    /// <summary>The game itself has noticed something wrong.</summary>
    Fault,
}

/// <summary>An operation and what it has to do to an account, by the names of its entries.</summary>
sealed record SoakOperation(string Name)
{
    public const string STAGE = "Stage", CLAIM = "Claim", COIN = nameof(ServerItemType.Coin);

    public const string SPENT_LIVES = "SpentLives";

    /// <summary>A refill of lives that was paid for. The next login brings it, whatever was spent meanwhile.</summary>
    public const string LATE_REFILL = "LateRefill";

    /// <summary>Entries that are in no save of which the server keeps a copy: the minutes of unlimited items, and the lives.</summary>
    public static readonly string[] KeptHere = [.. SoakChoices.Timed.Select(type => $"{type}"), SPENT_LIVES];

    public Dictionary<string, int> Adds { get; init; } = [];
    public Dictionary<string, int> Sets { get; init; } = [];

    /// <summary>The coins that the operation costs. The server refuses it to whoever has fewer.</summary>
    public int Price { get; init; }

    /// <summary>What the next login still finds when the reply was never read, such as moves that are paid for but not used.</summary>
    public Dictionary<string, int> LeavesUnread { get; init; } = [];

    public override string ToString() => $"{Name} {string.Join(' ', Adds.Select(add => $"{add.Key}{add.Value:+0;-0}"))}"
        + $" {string.Join(' ', Sets.Select(set => $"{set.Key}={set.Value}"))} for {Price}";
}
