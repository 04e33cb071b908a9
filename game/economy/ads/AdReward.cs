namespace Varnok;

public enum AdRewardKind { Coin, Heart, BatteryPack }

/// <summary>The reward that <see cref="AdModule"/> itself pays for a watch. Only coins come in other amounts than 1.</summary>
public class AdReward(AdRewardKind kind, int amount)
{
    public readonly AdRewardKind Kind = kind;
    public int Amount = amount;
}
