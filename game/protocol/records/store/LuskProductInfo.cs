namespace Varnok.Protocol;

/// <summary>A product as the store describes it.</summary>
public class LuskProductInfo
{
    public string? ProductId;
    public long PriceAmountMicros;
    public string? LocalizedDescription;
    public string? LocalizedPrice;
    public string? LocalizedTitle;
    public string? PriceCurrencyCode;
}
