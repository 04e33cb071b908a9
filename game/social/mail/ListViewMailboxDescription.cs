namespace Varnok;

/// <summary>The content of a row in the mailbox: a gift, lives or requests from several neighbours, or the advert.</summary>
public class ListViewMailboxDescription
{
    /// <summary>The number of pictures in a row, and the most lives that it holds.</summary>
    public const int MAX_SENDERS = 5;
    const int LAST_SYSTEM_TEXT = 19;

    static readonly Dictionary<ServerItemType, string> icons = new()
    {
        [ServerItemType.Heart] = "UI/Icons/mail_heart",
        [ServerItemType.InfiniteHeart] = "UI/Icons/mail_heart_infinity",
        [ServerItemType.BoosterRocketAndButterfly] = "UI/Icons/mail_BoosterItem_1",
        [ServerItemType.BoosterBomb] = "UI/Icons/mail_BoosterItem_2",
        [ServerItemType.BoosterCube] = "UI/Icons/mail_BoosterItem_3",
        [ServerItemType.Eraser] = "UI/Icons/mail_eraser",
        [ServerItemType.EventTicket] = "UI/Icons/mail_ticket",
        [ServerItemType.Star] = "UI/Icons/mail_star",
        [ServerItemType.CashCoin] = "UI/Icons/mail_coinshop",
        [ServerItemType.FreeCoin] = "UI/Icons/mail_coinshop",
        [ServerItemType.Scissors] = "UI/Icons/mail_scissors",
        [ServerItemType.Hammer] = "UI/Icons/mail_hammer",
        [ServerItemType.InfiniteBoosterRnB] = "UI/Icons/mail_InfiniteBoosterItem_1",
        [ServerItemType.InfiniteBoosterBomb] = "UI/Icons/mail_InfiniteBoosterItem_2",
        [ServerItemType.InfiniteBoosterCube] = "UI/Icons/mail_InfiniteBoosterItem_3",
    };

    public bool IsAdItem { get; init; }
    public List<Mail> Mails { get; init; } = [];

    /// <summary>The senders' pictures, one for each mail of a neighbours' row.</summary>
    public List<Sprite> Sprites { get; init; } = [];
    public string SenderName { get; init; } = "";
    public MailType MailType { get; init; }

    /// <summary>The picture of the gift. A costume's picture comes a moment after the row.</summary>
    public Sprite? Icon { get; set; }

    /// <summary>The mail in the row of a gift; null in other rows.</summary>
    public Mail? Mail => MailType is MailType.SystemMail or MailType.GMMail ? Mails[0] : null;

    /// <summary>The first attachment, whose picture stands for all of them.</summary>
    public ServerItem? Item => Mail?.Attachments.FirstOrDefault();
    public bool IsExpired => Mail is { IsExpirable: true } mail && mail.ExpiredAtUtc <= TimeModule.UtcNow();

    public string Text => MailType switch
    {
        MailType.Heart => I18N.GetFormatText(Mails.Count > 1 ? "desc_heartReceivedMulti" : "desc_heartReceived", SenderName),
        MailType.HeartAsking => I18N.GetFormatText(Mails.Count > 1 ? "desc_heartRequestedMulti" : "desc_heartRequested", SenderName),
        _ when int.TryParse(Mail?.Content, out var code) && code is > 0 and <= LAST_SYSTEM_TEXT => I18N.GetText($"desc_systemMail{code}"),
        _ => Mail?.Content ?? "",
    };

    public string TimeLeftText => Mail is not { IsExpirable: true } mail ? ""
        : IsExpired ? I18N.GetText("desc_expired")
        : I18N.GetFormatText("desc_mailExpiring", I18N.GetLocalizedTimeSpanShort(mail.ExpiredAtUtc - TimeModule.UtcNow()));

    public static ListViewMailboxDescription OfGift(Mail mail) => new()
    {
        Mails = [mail],
        MailType = mail.Type,
        SenderName = mail.SenderDisplayName is { Length: > 0 } name ? GameDB.CharacterTable.Find(name.ToLowerInvariant())?.LocalizedName ?? name
            : mail.Type == MailType.SystemMail ? "Tessaly" : $"{mail.Type}",
        Icon = mail.Attachments is [var item, ..] ? IconOf(item) : null,
    };

    public static bool CanShow(ServerItemType type) => icons.ContainsKey(type);
    public static Sprite? IconOf(ServerItem item) => icons.TryGetValue(item.Type, out var path) ? Resources.Load<Sprite>(path) : null;

    /// <summary>Removes the last mails, because their lives were taken.</summary>
    public void Pop(int count)
    {
        Mails.RemoveRange(Mails.Count - count, count);
        Sprites.RemoveRange(Sprites.Count - count, count);
    }
}
