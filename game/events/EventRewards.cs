namespace Varnok;

/// <summary>Pays the rows of <see cref="EventRewardDB"/>.</summary>
public static class EventRewards
{
    /// <summary>Journals the items and collects the costumes. The caller saves its mark of the payment together with it.</summary>
    /// <returns>What there is to present: the reward without the costumes that the player had already.</returns>
    public static EventRewardDB.Item Grant(string rewardId, EventRewardDB.Item reward)
    {
        using var together = StorageModule.SaveTogether();
        var newCostumes = NewCostumes(reward);
        GameSystem.FindModule<SyncReportModule>()!.GainEventReward(rewardId, reward);
        GameSystem.RequireModule<WardrobeModule>()!.Collect(newCostumes, checkSeen: false);
        GameSystem.ReleaseModule<WardrobeModule>();
        return new() { Id = reward.Id, EventId = reward.EventId, ServerItems = reward.ServerItems, CostumeItems = newCostumes, NoticeText = reward.NoticeText };
    }

    public static List<CostumeItem> NewCostumes(EventRewardDB.Item reward) => reward.CostumeItems.FindAll(item => !CostumeStorage.CollectCostumes.Contains(item));
}
