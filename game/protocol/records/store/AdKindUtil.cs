namespace Varnok.Protocol;

public static class AdKindUtil
{
    const int REWARD_COINS = 50;

    /// <summary>Returns the coins for watching an advert; none where the reward is something else.</summary>
    public static ServerItem ToReward(AdKind kind) =>
        ServerItem.NewFreeCoin(kind is AdKind.MailBox or AdKind.TodoList or AdKind.CoinShop ? REWARD_COINS : 0);
}
