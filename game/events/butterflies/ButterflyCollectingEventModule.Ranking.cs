using Newtonsoft.Json;

namespace Varnok;

// The part of the module that fills the ranking: invented rivals, friends in place of the weakest, and the player.
public partial class ButterflyCollectingEventModule
{
    const int MOST_FRIENDS = 9, RAISES = 3, HOURS_TO_FIRST_RAISE = 23, HOURS_BETWEEN_RAISES = 24;

    /// <summary>Friends who are further ahead than this are left out, as they would discourage the player.</summary>
    const int GREATEST_LEAD = 500;

    const string UNKNOWN_NAME = "?????";

    [Injection] readonly MailModule mailModule = null!;
    readonly Ranking friendRanking = new();

    public ButterflyCollectingEventRanking EventRanking { get; } = new();

    string? FriendRankingCache { get => StashStorage.GetString(FRIENDS_KEY, null); set => StashStorage.SetString(FRIENDS_KEY, value); }

    public override void OnRegistered()
    {
        EventRanking.Setup();
        friendRanking.Setup();
        try
        {
            friendRanking.FromJson(FriendRankingCache);
        }
        catch (Exception damage) when (damage is JsonException or ArgumentException)
        {
            LogSystem.Warning("The saved friends of the butterfly ranking cannot be read: " + damage.Message);
            friendRanking.Clear();
        }
    }

    public override void OnUnregistering()
    {
        EventRanking.Cleanup();
        friendRanking.Cleanup();
    }

    /// <summary>Creates all fifty rows again. The player's row has the count that was last shown.</summary>
    public void UpdateRanking()
    {
        if (!EventRanking.IsExistRanking) EventRanking.StartNewRanking();
        var hours = (timeModule.UniversalTime - EventBeginDateUtc).TotalHours;
        for (var raise = 0; raise < RAISES; raise++)
            if (hours > HOURS_TO_FIRST_RAISE + HOURS_BETWEEN_RAISES * raise && EventRanking.ProceedCount == raise)
                EventRanking.ProceedRanking();
        EventRanking.CreateRankingInfos();
        EventRanking.Recalculate();

        UpdateFriends();
        for (var i = 0; i < friendRanking.GetCount(); i++) EventRanking.RemoveAt(EventRanking.GetCount() - 1);
        EventRanking.MergeFrom(friendRanking);
        EventRanking.AddOrUpdate(new(USER_ID, DisplayName: "", LastCheckedCount), recalculate: true);
        StorageModule.SaveNow<StashStorage>();
    }

    /// <summary>Sets the player's row to the present count. If the ranking is open, the row is seen climbing.</summary>
    void RankCollectedCount() => EventRanking.Update(EventRanking.Get(USER_ID) with { Score = CollectedCount }, recalculate: true);

    void UpdateFriends()
    {
        var hunters = mailModule.Friends.FindAll(friend => friend is { Qosn: not null, ButterflyCatchCount: > 0 } && friend.ButterflyEventId == EventId);
        hunters.Shuffle();
        foreach (var friend in hunters.Take(MOST_FRIENDS).TakeWhile(_ => friendRanking.GetCount() < MOST_FRIENDS))
        {
            if (friend.ButterflyCatchCount - CollectedCount > GREATEST_LEAD) friendRanking.Remove(friend.Qosn!, recalculate: false);
            else if (!friendRanking.IsExist(friend.Qosn!)) friendRanking.Add(new(friend.Qosn!, null, Score: 0, IsFriend: true), recalculate: false);
        }
        foreach (var friend in hunters.Where(friend => friendRanking.IsExist(friend.Qosn!)))
        {
            var name = mailModule.FindLuskFriendByQosn(friend.Qosn)?.Name ?? UNKNOWN_NAME;
            friendRanking.Update(friendRanking.Get(friend.Qosn!) with { DisplayName = name, Score = friend.ButterflyCatchCount }, recalculate: false);
        }
        if (!friendRanking.IsDirty) return;
        friendRanking.Recalculate();
        FriendRankingCache = friendRanking.ToJson();
    }
}
