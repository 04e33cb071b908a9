namespace Varnok.Protocol;

/// <summary>The rewards that an advert can double.</summary>
public static class AdRewardIds
{
    public const string FIRST_DAILY_REWARD = "FirstDailyReward";
    public const string BASIC_DAILY_REWARD = "BasicDailyReward";
}
