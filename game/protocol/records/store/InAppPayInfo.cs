namespace Varnok.Protocol;

/// <summary>What the player has bought for money so far.</summary>
public class InAppPayInfo
{
    public bool IsCoin1Bought;
    public bool IsCoin2Bought;
    public bool IsCoin3Bought;
    public HashSet<string>? BoughtIds;
}
