/*
 * Checks the ranking of the butterfly hunt on two levels: the plain Ranking, which orders rows and
 * gives them ranks, and the event's table of rivals, which depends on a seed, the player's top
 * score and the friends. Begin starts a hunt of four days at a time in the past and adds the
 * player's catch, and RowsOf reads a ranking from its first place to its last. The gifts for each
 * rank and the end of a hunt are checked on the event module.
 */
using Varnok.Protocol;

namespace Tessaly.Tests;

public sealed class ButterflyRankingTests : RunningPurse
{
    const string HUNT = "hunt";

    static ButterflyCollectingEventModule Hunt => GameSystem.FindModule<ButterflyCollectingEventModule>()!;
    static ButterflyCollectingEventRanking Rivals => Hunt.EventRanking;

    [Fact]
    public void Rows_of_one_score_share_a_rank_and_keep_their_order_also_through_their_text()
    {
        var ranking = new Ranking();
        foreach (var (id, score) in new[] { ("d", 5), ("b", 7), ("c", 7), ("a", 9) }) ranking.Add(new(id, null, score), recalculate: false);
        // A rank is one more than the number of rows with a higher score. So b and c with 7 are
        // both second, and d with 5 is fourth, as three are ahead of it.
        ranking.Recalculate();
        Assert.Equal("a1 b2 c2 d4", Places(ranking));
        ranking.Update(ranking.Get("d") with { Score = 7 }, recalculate: true);
        Assert.Equal("a1 b2 c2 d2", Places(ranking));

        var copy = new Ranking();
        copy.FromJson(ranking.ToJson());
        // The text holds no rank, so the copy has to work it out again from the scores.
        Assert.Equal(RowsOf(ranking), RowsOf(copy));
        Assert.StartsWith("""[{"Id":"a","DisplayName":null,"Score":9,"IsFriend":false},""", copy.ToJson());

        static string Places(Ranking ranking) => string.Join(' ', RowsOf(ranking).Select(row => $"{row.Id}{row.Rank}"));
    }

    [Fact]
    public void A_saved_seed_gives_the_rivals_that_it_always_gave()
    {
        // Union drops repeats, so the check also fails if a name stands in the tables twice.
        Assert.Equal(452 + 100, ButterflyCollectingEventRanking.NAME_TABLE.Union(ButterflyCollectingEventRanking.PHOTOPROFILE_NAME_TABLE).Count());
        // Seed and top score must be set before the rows are made. Any change in how the seed is
        // used gives other rivals for a saved seed, and the numbers below show it.
        Rivals.PlayerSeed = 12345;
        Rivals.PlayerTopScore = 30;
        Rivals.CreateRankingInfos();
        var rows = RowsOf(Rivals);
        Assert.Equal([null, null, 94, 57, 74], rows.Take(5).Select(ButterflyCollectingEventRanking.PhotoOf));
        Assert.Equal(44, rows.Count(row => ButterflyCollectingEventRanking.PhotoOf(row) != null));
        Assert.Equal((30, 28, 10, 4, 0), (rows[0].Score, rows[1].Score, rows[19].Score, rows[34].Score, rows[48].Score));
    }

    [Fact]
    public void Rivals_catch_up_with_the_days_and_friends_take_the_last_places()
    {
        Begin(hoursAgo: 50, collected: 90);
        // A catch of 590 is accepted and 591 is not, and 1004 belongs to another hunt. The two
        // friends that remain take the places of rivals, as the table stays at 50 rows.
        GameSystem.FindModule<MailModule>()!.SetServerFriends([Hunter("1001", 590), Hunter("1002", 591), Hunter("1003", 3), Hunter("1004", 8, "another")]);
        Hunt.UpdateRanking();
        Assert.InRange(Rivals.PlayerTopScore, 80, 90);
        Assert.Equal(50, Rivals.GetCount());
        Assert.Equal(["1001", "1003"], RowsOf(Rivals).Where(row => row.IsFriend).Select(row => row.Id));

        static Friend Hunter(string qosn, int count, string hunt = HUNT) => new() { Qosn = qosn, ButterflyCatchCount = count, ButterflyEventId = hunt };
    }

    [Fact]
    public void Each_medal_has_a_gift_of_its_own_and_the_rest_of_the_best_ten_share_one()
    {
        int[] ranks = [1, 2, 3, 4, 10, 11, 0];
        // Ranks 11 and 0 have no gift and give null, while rank 10 must give the same one as rank
        // 4.
        var gifts = ranks.Select(rank => ButterflyCollectingEventModule.GetRewardData(rank)?.Id).ToArray();
        Assert.Equal(4, gifts[..4].Distinct().Count());
        Assert.Equal([gifts[3], null, null], gifts[4..]);
    }

    [Theory]
    [InlineData(9, false)]
    [InlineData(10, true)]
    public void A_hunt_that_is_over_is_forgotten_only_by_who_never_reached_its_ranking(int collected, bool isKept)
    {
        Begin(hoursAgo: 95, collected);
        // A hunt of 96 hours that began 95 hours ago has one hour left. After two more it is over:
        // the query refuses another catch, and the event is cleared for 9 butterflies but kept for
        // 10.
        Time.Skip(TimeSpan.FromHours(2));
        Assert.False(new ButterflyCollectingEventModule.AddButterflyQuery { Count = 1 }.Query());
        Hunt.TryClearEvent();
        Assert.Equal(isKept, Hunt.IsEventActivated);
    }

    static List<RankingInfo> RowsOf(Ranking ranking) => [.. Enumerable.Range(0, ranking.GetCount()).Select(ranking.GetAt)];

    static void Begin(int hoursAgo, int collected)
    {
        // Keep hoursAgo below 96, or the hunt is over before the catch is added.
        var begin = TimeModule.UtcNow().AddHours(-hoursAgo);
        Hunt.StartEvent(HUNT, begin, begin.AddDays(4));
        new ButterflyCollectingEventModule.AddButterflyQuery { Count = collected }.Query();
    }
}
