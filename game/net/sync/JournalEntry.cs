/*
 * Describes, for each type of report that the journal can hold, its name, how to create an empty
 * one, and which members go to or from the file. To read a report, Named finds the entry by its
 * stored name, Create makes the object and Members fills it. To write one, Of finds the entry by
 * the report's class and the same Members function runs on it. One function serves both ways
 * because it hands over the members by reference, so the keys can't differ between writing and
 * reading. Class names and keys are thus part of the stored format: after renaming one, reports
 * stored earlier no longer match.
 */
namespace Varnok;

/// <summary>How one type of report is stored in the journal. Older versions remain, to send what earlier releases stored.</summary>
/// <param name="Members">Reads or writes the members that this type of report adds.</param>
sealed record JournalEntry(string Name, Func<PostReportReq> Create, Action<SavedMembers, PostReportReq> Members)
{
    /// <summary>
    /// The names are all different, so the order of the entries doesn't matter. A type that is
    /// missing here can't be looked up, so a new report needs its own entry.
    /// </summary>
    static readonly JournalEntry[] all =
    [
        For<StageStartedReqV3>((file, report) =>
        {
            file.EnumName("Kind", ref report.Kind);
            file.Required("StageNumber", ref report.StageNumber);
            file.EnumName("Partner", ref report.Partner);
            // The list itself is passed, not a reference to the member, so it must exist before
            // items can be read into it. A null list becomes an empty one in the report itself,
            // also when writing. The other item lists below follow the same rule.
            Items(file, "UsedItems", report.UsedItems ??= []);
            Items(file, "AppliedItems", report.AppliedItems ??= []);
            file.Required("HeartCount", ref report.HeartCount);
            file.Required("IsInfiniteHeart", ref report.IsInfiniteHeart);
        }),
        For<ItemUsedReq>((file, report) => Items(file, "UsedItems", report.UsedItems ??= [])),
        For<StagePlayResultReqV2>((file, report) =>
        {
            file.EnumName("Kind", ref report.Kind);
            file.Required("StageNumber", ref report.StageNumber);
            file.Required("IsHardStage", ref report.IsHardStage);
            file.EnumName("Partner", ref report.Partner);
            file.Required("IsCleared", ref report.IsCleared);
            file.Required("IsGiveUp", ref report.IsGiveUp);
            file.Required("TurnUsed", ref report.TurnUsed);
            file.Required("TurnLeft", ref report.TurnLeft);
            // This version has one coin member under its own key, where V3 has CoinRewarded and
            // SeasonCoinRewarded. The two entries can't share a function, as both the class and
            // the keys differ.
            file.Required("RewardCoin", ref report.RewardCoin);
            file.Required("ObjectiveProgress", ref report.ObjectiveProgress);
            file.Required("ContinueCount", ref report.ContinueCount);
            file.Required("HeartCount", ref report.HeartCount);
            file.Required("IsInfiniteHeart", ref report.IsInfiniteHeart);
        }),
        For<StagePlayResultReqV3>((file, report) =>
        {
            file.EnumName("Kind", ref report.Kind);
            file.Required("StageNumber", ref report.StageNumber);
            file.Required("IsHardStage", ref report.IsHardStage);
            file.EnumName("Partner", ref report.Partner);
            file.Required("IsCleared", ref report.IsCleared);
            file.Required("IsGiveUp", ref report.IsGiveUp);
            file.Required("TurnUsed", ref report.TurnUsed);
            file.Required("TurnLeft", ref report.TurnLeft);
            file.Required("CoinRewarded", ref report.CoinRewarded);
            file.Required("SeasonCoinRewarded", ref report.SeasonCoinRewarded);
            file.Required("ObjectiveProgress", ref report.ObjectiveProgress);
            file.Required("ContinueCount", ref report.ContinueCount);
            file.Required("HeartCount", ref report.HeartCount);
            file.Required("IsInfiniteHeart", ref report.IsInfiniteHeart);
        }),
        For<StoryRewardedReq>((file, report) =>
        {
            file.Required("RewardId", ref report.RewardId);
            Items(file, "RewardedItems", report.RewardedItems ??= []);
        }),
        For<EventRewardedReq>((file, report) =>
        {
            file.Required("RewardId", ref report.RewardId);
            file.Required("RewardBundleId", ref report.RewardBundleId);
            Items(file, "RewardedItems", report.RewardedItems ??= []);
        }),
        For<AdRewardedReq>((file, report) =>
        {
            file.Required("AdType", ref report.AdType);
            Items(file, "RewardedItems", report.RewardedItems ??= []);
        }),
        For<StarUsedReq>((file, report) => file.Required("UsedStarCount", ref report.UsedStarCount)),
        For<CostumeBoughtReqV2>((file, report) =>
        {
            file.Required("CostumeKey", ref report.CostumeKey);
            // The key differs from the member's name here. Changing it to CoinCost would lose the
            // match with reports stored under Price.
            file.Required("Price", ref report.CoinCost);
            file.Required("EventTicketCost", ref report.EventTicketCost);
            file.Required("IsRewardedByAd", ref report.IsRewardedByAd);
        }),
        For<PhotoStudioPlayedReq>((file, report) =>
        {
            file.Required("Group", ref report.Group);
            file.Required("PrevPhase", ref report.PrevPhase);
            file.Required("PrevLevel", ref report.PrevLevel);
            file.Required("Phase", ref report.Phase);
            file.Required("Level", ref report.Level);
            file.Required("IsCleared", ref report.IsCleared);
        }),
        For<AdWatchedReqV2>((file, report) =>
        {
            file.Required("UserAdTier", ref report.UserAdTier);
            file.EnumName("Kind", ref report.Kind);
        }),
        For<AdWatchedReqV3>((file, report) =>
        {
            file.Required("UserAdTier", ref report.UserAdTier);
            file.EnumName("Kind", ref report.Kind);
            // The only member that V2 lacks. Added to the V2 entry instead, it would also be asked
            // of reports that were stored without it.
            file.Required("CoinRewarded", ref report.CoinRewarded);
        }),
        For<EventHappened>((file, report) =>
        {
            file.Required("EventName", ref report.EventName);
            file.Required("Args", ref report.Args);
        }),
    ];

    /// <summary>
    /// Returns null for a name without an entry. A null name matches none either, since each entry
    /// takes its name from a class.
    /// </summary>
    public static JournalEntry? Named(string? name) => Array.Find(all, entry => entry.Name == name);

    /// <summary>
    /// Looks up the exact class of the report, whatever the type of the variable: an AdWatchedReqV3
    /// held as PostReportReq finds the entry "AdWatchedReqV3". A class derived from a listed one is
    /// not found under its base.
    /// </summary>
    public static JournalEntry? Of(PostReportReq report) => Named(report.GetType().Name);

    /// <summary>
    /// Wraps a function for one class so that all entries fit in one array. The cast gives access
    /// to the members of T, and throws if the report is of another class. Members must therefore
    /// get a report from the same entry's Create, or the one that Of was called with.
    /// </summary>
    static JournalEntry For<T>(Action<SavedMembers, T> members) where T : PostReportReq, new() =>
        new(typeof(T).Name, () => new T(), (file, report) => members(file, (T)report));

    /// <summary>
    /// Stores each item through Item, so a change there affects the item lists of all report types
    /// at once, including the older versions.
    /// </summary>
    static void Items(SavedMembers file, string key, List<ServerItem> items) => file.Records(key, items, Item, isRequired: true);

    /// <summary>
    /// These three members are all that is stored of an item. The item must exist already, since
    /// its members are handed over by reference.
    /// </summary>
    static void Item(SavedMembers file, ref ServerItem item)
    {
        file.EnumName("Type", ref item.Type);
        file.Required("IntArg", ref item.IntArg);
        file.Required("StringArg", ref item.StringArg);
    }
}
