namespace Workbench;

/// <summary>One line from a game under soak to whoever keeps its ledger.</summary>
sealed record SoakNews(SoakEvent Event, SoakOperation? Operation = null, Dictionary<string, int>? Account = null, string Text = "");

enum SoakEvent
{
    /// <summary>The first login of this run begins.</summary>
    Connecting,

    /// <summary>The operation is about to be made. One of the next five follows.</summary>
    Begun,
    Done,

    /// <summary>It never left the game.</summary>
    Unsent,

    /// <summary>The session ended before the reply.</summary>
    Unanswered,
    Refused,

    /// <summary>The game ended in its course, before or after the reply.</summary>
    Killed,

    /// <summary>The journal is empty, and this is the account as the game has it; the text is its key.</summary>
    AtRest,
    Cut,

    /// <summary>The game has seen something wrong by itself.</summary>
    Fault,
}

/// <summary>What an operation has to do to an account, by the names of its entries.</summary>
sealed record SoakOperation(string Name)
{
    public const string STAGE = "Stage", CLAIM = "Claim", COIN = nameof(ServerItemType.Coin);

    public const string SPENT_LIVES = "SpentLives";

    /// <summary>What lies in no save that the server has a copy of: the minutes of what is endless, and the lives.</summary>
    public static readonly string[] KeptHere = [.. SoakChoices.Timed.Select(type => $"{type}"), SPENT_LIVES];

    public Dictionary<string, int> Adds { get; init; } = [];
    public Dictionary<string, int> Sets { get; init; } = [];

    /// <summary>The server refuses it to whoever has fewer coins, and else takes them.</summary>
    public int Price { get; init; }

    /// <summary>What the next login finds when nobody has read the reply: moves that are still to be had.</summary>
    public Dictionary<string, int> LeavesUnread { get; init; } = [];

    public override string ToString() => $"{Name} {string.Join(' ', Adds.Select(add => $"{add.Key}{add.Value:+0;-0}"))}"
        + $" {string.Join(' ', Sets.Select(set => $"{set.Key}={set.Value}"))} for {Price}";
}
