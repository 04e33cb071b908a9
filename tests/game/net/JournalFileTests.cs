/*
 * Checks the journal of unsent reports as a file: old entries must survive loading and saving
 * unchanged, unreadable ones must not harm their neighbours, and new ones must continue the
 * numbering. Most tests build entries as JSON text, start the sync storage with them in its body,
 * and then look at the loaded requests or at the file written again. The last test covers the time
 * stamps that storages get when they are saved.
 */
using Newtonsoft.Json.Linq;
using Varnok.Model;
using Varnok.Protocol;

namespace Varnok.Tests;

public sealed class JournalFileTests : SaveFiles
{
    /// <summary>
    /// Json.NET also reads single quotes, which spares the escapes in these texts.
    /// </summary>
    const string ITEMS = "[{'Type': 'Hammer', 'IntArg': 2, 'StringArg': null}]";
    /// <summary>
    /// A play result is cut in two because the versions differ only in the reward members between
    /// PLAY and PLAY_END, and the comparison depends on the order of members.
    /// </summary>
    const string PLAY = "'Kind': 'Repeat', 'StageNumber': 7, 'IsHardStage': true, 'Partner': 'Vudivu', 'IsCleared': true, 'IsGiveUp': true, 'TurnUsed': 1, 'TurnLeft': 2";
    const string PLAY_END = "'ObjectiveProgress': 0.5, 'ContinueCount': 3, 'HeartCount': 4, 'IsInfiniteHeart': true";

    [Theory]
    [InlineData("StageStartedReqV3", $"'Kind': 'Main', 'StageNumber': 7, 'Partner': 'None', 'UsedItems': [], 'AppliedItems': {ITEMS}, 'HeartCount': 4, 'IsInfiniteHeart': true")]
    [InlineData("ItemUsedReq", $"'UsedItems': {ITEMS}")]
    [InlineData("StagePlayResultReqV2", $"{PLAY}, 'RewardCoin': 9, {PLAY_END}")]
    [InlineData("StagePlayResultReqV3", $"{PLAY}, 'CoinRewarded': 9, 'SeasonCoinRewarded': 8, {PLAY_END}")]
    [InlineData("StoryRewardedReq", $"'RewardId': '1_1', 'RewardedItems': {ITEMS}")]
    [InlineData("EventRewardedReq", $"'RewardId': 'a', 'RewardBundleId': null, 'RewardedItems': {ITEMS}")]
    [InlineData("AdRewardedReq", $"'AdType': 'a', 'RewardedItems': {ITEMS}")]
    [InlineData("StarUsedReq", "'UsedStarCount': 2")]
    [InlineData("CostumeBoughtReqV2", "'CostumeKey': 'a', 'Price': 1, 'EventTicketCost': 2, 'IsRewardedByAd': true")]
    [InlineData("PhotoStudioPlayedReq", "'Group': 1, 'PrevPhase': 2, 'PrevLevel': 3, 'Phase': 4, 'Level': 5, 'IsCleared': true")]
    [InlineData("AdWatchedReqV2", "'UserAdTier': 1, 'Kind': 'CoinShop'")]
    [InlineData("AdWatchedReqV3", "'UserAdTier': 1, 'Kind': 'MailBox', 'CoinRewarded': 120")]
    [InlineData("EventHappened", "'EventName': 'a', 'Args': 'b=c'")]
    public void An_entry_is_written_as_it_was_read(string type, string members)
    {
        var entry = Entry(type, 7, members);
        var journal = StartWithEntries(entry);
        journal.Save();
        // Parsing both sides removes differences of quotes and spacing, while names, order and
        // values of the members still count. Single also fails if the entry was lost or doubled.
        Assert.Equal(JObject.Parse(entry).ToString(), JObject.Parse(File.ReadAllText(journal.FullPath))["Body"]!["Requests"]!.Single().ToString());
    }

    /// <summary>
    /// The first type does not belong in the journal; the others are known types with members that
    /// do not fit. All three are reported as unknown types, and only the entry between reports 1
    /// and 3 is dropped.
    /// </summary>
    [Theory]
    [InlineData("LoginReq", "'Items': [{'A': {}}]")]
    [InlineData("ItemUsedReq", "'UsedItems': [{'Type': 'Hammer', 'Count': 2}, {}]")]
    [InlineData("StarUsedReq", "'UsedStarCount': 2, 'More': []")]
    public void A_strange_entry_takes_no_other_with_it(string type, string members)
    {
        StartWithEntries(Stars(1), Entry(type, 2, members), Stars(3));
        Assert.Equal([1, 3], SyncStorage.Requests.Select(report => report.PostReportId));
        Assert.Contains(Problems.Take(), line => line.Contains("Unknown Type: " + type));
    }

    [Fact]
    public void New_reports_come_after_those_of_the_last_run()
    {
        StartWithEntries(Stars(41), Stars(42));
        // The reports module is registered after the journal was loaded with 41 and 42, so its
        // first own report must get 43.
        var reports = new SyncReportModule();
        GameSystem.RegisterModule(InventoryModule.OfNewAccount(), null, ModulePriority.Default);
        GameSystem.RegisterModule(reports, null, ModulePriority.Default);
        reports.ReportReviewAskEvent(ABTestType.B, "k", ReviewAskResult.No);
        StorageModule.FinishSaves();
        var last = JObject.Parse(File.ReadAllText(new SyncStorage().FullPath))["Body"]!["Requests"]!.Last!;
        Assert.Equal((43, "ABTestType=B,Kind=k,Result=No"), ((int)last["PostReportId"]!, (string?)last["Args"]));
    }

    [Fact]
    public void Stamps_grow_when_the_clock_goes_back()
    {
        var stash = Start<StashStorage>().Storage;
        stash.Save();
        var first = stash.Timestamp;
        Time.UtcNow = Time.UtcNow.AddHours(-1);
        stash.Save();
        // With the clock an hour back, the second stamp is the first plus one tick, so a later
        // save still has the higher stamp.
        Assert.Equal(first.AddTicks(1), stash.Timestamp);
    }

    static string Stars(int id) => Entry("StarUsedReq", id, "'UsedStarCount': 1");

    /// <summary>
    /// Doubled braces stand for single ones in an interpolated string; the members are pasted in
    /// after the three that all entries share.
    /// </summary>
    static string Entry(string type, int id, string members) =>
        $"{{'Type': '{type}', 'PostReportId': {id}, 'TimestampUtc': 5249186018427387904, {members}}}";

    static SyncStorage StartWithEntries(params string[] entries) =>
        StartWithBody<SyncStorage>($"'ServerName': 'Embedded', 'Requests': [{string.Join(", ", entries)}]");
}
