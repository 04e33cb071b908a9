namespace Varnok.Protocol;

/// <summary>The places where an advert can be watched.</summary>
public enum AdKind
{
    Unknown = -1,
    MailBox,
    TodoList,
    BonusHeart,
    BonusMove,
    DoubleBonusReward,
    BonusBatteryPack,
    LevelContinue,
    CoinShop,
    BonusCostume,
    BonusTicket,
    DailyReward,
}
