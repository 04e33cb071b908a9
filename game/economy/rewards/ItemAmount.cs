namespace Varnok;

/// <summary>What a small label says beside the picture of an item.</summary>
public static class ItemAmount
{
    /// <summary>"500" coins, "x3" pieces; "30m" of what runs out, in other languages than English with their own unit.</summary>
    public static string Of(ServerItemType type, int count) => type switch
    {
        ServerItemType.Coin or ServerItemType.CashCoin or ServerItemType.FreeCoin or ServerItemType.SeasonCoin => $"{count}",
        _ when !ServerItemTypeUtil.IsTimeLimited(type) => $"x{count}",
        _ when I18N.Code == LangCode.EN => $"{count}m",
        _ => I18N.GetLocalizedTimeSpanShort(TimeSpan.FromMinutes(count)),
    };
}
