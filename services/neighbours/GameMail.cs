using Varnok.Protocol;
using static Varnok.Protocol.ServerItem;
using static Varnok.Protocol.ServerItemType;

namespace Services;

/// <summary>A mail that the game itself sends, once to each account.</summary>
/// <param name="Content">The number of the letter's text. The server also remembers by it that the mail was sent.</param>
public sealed record GameMail(string Content, Func<Account, bool> IsEarned, params ServerItem[] Attachments)
{
    /// <summary>The switch in the configuration that stops these mails in the server inside the game.</summary>
    public const string NO_MAIL = "NoMail";

    public static readonly IReadOnlyList<GameMail> All =
    [
        new(MailContent.PresentFromGM, _ => true, NewFreeCoin(200)),
        new(MailContent.FriendSyncReward, account => account.SnsId.Length > 0, NewFreeCoin(300)),
        new("6", HasCleared(10), NewInfiniteItem(InfiniteHeart, minutes: 30)) { DaysToExpire = 7 },
        new("13", HasCleared(30), NewCostume("Cosmetic/ziriz/postCap")),
        new("17", HasCleared(45), NewStackable(Heart, 3), NewStackable(Scissors, 1)) { Sender = "Ziriz" },
        new("18", HasCleared(60), NewStackable(Hammer, 1), NewFreeCoin(200)) { Sender = "Vudivu" },
    ];

    /// <summary>The name that signs the letter; null when the game itself is the sender.</summary>
    public string? Sender { get; init; }

    /// <summary>The number of days until the mail expires; null when it never does.</summary>
    public int? DaysToExpire { get; init; }

    public Mail Write(DateTime utcNow) => new()
    {
        Type = Sender == null ? MailType.SystemMail : MailType.GMMail,
        SenderDisplayName = Sender,
        Content = Content,
        TimeToSendUtc = utcNow,
        ExpiredAtUtc = DaysToExpire is { } days ? utcNow.AddDays(days) : DateTime.MinValue,
        Attachments = [.. Attachments],
    };

    static Func<Account, bool> HasCleared(int stage) => account => account.StageNumber > stage;
}
