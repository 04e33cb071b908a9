namespace Varnok;

/// <summary>Writes the amount of an item for a small label beside its picture.</summary>
public static class ItemAmount
{
    /// <summary>Returns the text for an amount: "500" coins, "x3" pieces, "30m" for minutes, or their unit in other languages.</summary>
    public static string Of(ServerItemType type, int count) => type switch
    {
        ServerItemType.Coin or ServerItemType.CashCoin or ServerItemType.FreeCoin or ServerItemType.SeasonCoin => $"{count}",
        _ when !ServerItemTypeUtil.IsTimeLimited(type) => $"x{count}",
        _ when I18N.Code == LangCode.EN => $"{count}m",
        _ => I18N.GetLocalizedTimeSpanShort(TimeSpan.FromMinutes(count)),
    };
}
