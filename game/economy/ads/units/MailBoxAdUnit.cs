namespace Varnok;

/// <summary>Offers a few coins in the mailbox.</summary>
public class MailBoxAdUnit : CountLimitAdUnit
{
    public const int REWARD_COIN_MIN = 60, REWARD_COIN_MAX = 190;

    public override AdKind Kind => AdKind.MailBox;
    public override AdReward Reward { get; } = new(AdRewardKind.Coin, REWARD_COIN_MIN);

    protected override string UnitId => AppKey.MAIL_BOX_AD_UNIT_ID;
    protected override TrackingNames Tracking => new("AD_MAIL COIN", "MAIL");

    public override bool IsActive() => Level.IsCleared(23);

    /// <summary>Records the end of the watch, and draws how many coins it pays.</summary>
    public override void WatchFinish(bool isCompleted)
    {
        base.WatchFinish(isCompleted);
        if (isCompleted) Reward.Amount = EngineRandom.Range(REWARD_COIN_MIN, REWARD_COIN_MAX + 1);
    }
}
