namespace Varnok;

/// <summary>Gives the player the rewards of events, which are listed in <see cref="EventRewardDB"/>.</summary>
public static class EventRewards
{
    /// <summary>Gives a reward to the player. The caller has to save in the same step that it was given.</summary>
    /// <returns>The reward as it should be shown: without the costumes that the player already had.</returns>
    public static EventRewardDB.Item Grant(string rewardId, EventRewardDB.Item reward)
    {
        var newCostumes = NewCostumes(reward);
        GameSystem.FindModule<SyncReportModule>()!.GainEventReward(rewardId, reward);
        GameSystem.RequireModule<WardrobeModule>()!.Collect(newCostumes, checkSeen: false);
        GameSystem.ReleaseModule<WardrobeModule>();
        return new() { Id = reward.Id, EventId = reward.EventId, ServerItems = reward.ServerItems, CostumeItems = newCostumes, NoticeText = reward.NoticeText };
    }

    public static List<CostumeItem> NewCostumes(EventRewardDB.Item reward) => reward.CostumeItems.FindAll(item => !CostumeStorage.CollectCostumes.Contains(item));
}
