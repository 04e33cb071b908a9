namespace Varnok.Protocol;

/// <summary>Up to three products that are on offer for a limited time.</summary>
public class SpecialOfferRow
{
    public string? Id;
    public DateTime Begin;
    public DateTime End;
    public string? ProductId1;
    public string? ProductId2;
    public string? ProductId3;
    public string? ArgsForClient;
    public bool Active;
}
