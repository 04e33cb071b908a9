using static Varnok.Protocol.ServerItemType;

namespace Services.Tests;

public class BalanceTests : ServedAccounts
{
    [Theory]
    [InlineData(StageKind.Main, true, false, "stage 8, 2050 Coin, 2 EventTicket, 1 Star, 5 SeasonCoin")]
    [InlineData(StageKind.Main, true, true, "stage 8, 2050 Coin, 4 EventTicket, 1 Star, 5 SeasonCoin")]
    [InlineData(StageKind.Repeat, true, true, "stage 1, 2050 Coin, 2 EventTicket, 5 SeasonCoin")]
    [InlineData(StageKind.NonstopA, true, false, "stage 1, 2050 Coin, 5 SeasonCoin")]
    [InlineData(StageKind.Main, false, false, "stage 1")]
    public void A_result_pays_once(StageKind kind, bool isCleared, bool isHard, string expected)
    {
        Ask(Result());
        Assert.Equal(expected, Describe(Stored));
        Restart();
        var again = Ask(Result());

        Assert.Equal(expected, Describe(Stored));
        Assert.Equal(
            (true, Stored[Coin], Stored[Star], Stored[EventTicket], Stored[SeasonCoin]),
            (again.Success, again.TotalCoinCount, again.TotalStarCount, again.TotalEventTicketCount, again.TotalSeasonCoinCount));
        Assert.Equal(3, Ask(new SyncReqV3()).LastPostReportId);

        StagePlayResultReqV3 Result() => new()
        {
            PostReportId = 3, Kind = kind, StageNumber = 7, IsCleared = isCleared, IsHardStage = isHard, CoinRewarded = 50, SeasonCoinRewarded = 5,
        };
    }

    [Fact]
    public void Each_report_changes_its_balances()
    {
        var bombs = ServerItem.NewStackable(BoosterBomb, 1);
        Report(new StoryRewardedReq { RewardedItems = [ServerItem.NewStar(5), ServerItem.NewFreeCoin(1), ServerItem.NewCostume("a/b/c")] });
        Report(new EventRewardedReq { RewardedItems = [ServerItem.NewEventTicket(9), ServerItem.NewInfiniteItem(InfiniteHeart, 30)] });
        Report(new AdRewardedReq { RewardedItems = [ServerItem.NewCashCoin(2), bombs, bombs, bombs, bombs] });
        Report(new StageStartedReqV3 { UsedItems = [bombs], AppliedItems = [bombs, bombs] });
        Report(new ItemUsedReq { UsedItems = [bombs] });
        Assert.Equal(3, Report(new StarUsedReq { UsedStarCount = 2 }).TotalStarCount);
        Assert.Equal(5, Report(new CostumeBoughtReqV2 { CoinCost = 1000, EventTicketCost = 4 }).TotalEventTicketCount);
        Assert.Equal(1013, Report(new AdWatchedReqV3 { CoinRewarded = 10 }).TotalCoinCount);
        Assert.Equal(1063, Report(new AdWatchedReqV2 { Kind = AdKind.CoinShop }).TotalCoinCount);
        Assert.Equal(1063, Report(new AdWatchedReqV2 { Kind = AdKind.BonusMove }).TotalCoinCount);
        Report(new StagePlayResultReqV2 { IsCleared = true, StageNumber = 1, RewardCoin = 100 });

        Assert.Equal("stage 2, 1163 Coin, 5 BoosterBomb, 7 EventTicket, 4 Star", Describe(Stored));
    }

    [Theory]
    [InlineData(-5, 0, 2000)]
    [InlineData(0, -5, 2000)]
    [InlineData(0, int.MinValue, 2000)]
    [InlineData(int.MaxValue, 0, int.MaxValue)]
    [InlineData(0, 2001, 0)]
    public void Amounts_out_of_bounds_are_believed_as_far_as_they_can_be(int gained, int spent, int left)
    {
        Report(new StoryRewardedReq { RewardedItems = [ServerItem.NewCoin(gained)] });
        Assert.Equal(left, Report(new CostumeBoughtReqV2 { CoinCost = spent }).TotalCoinCount);
    }

    [Theory]
    [InlineData(PurchaseKind.HeartFull, 900, "")]
    [InlineData(PurchaseKind.BoosterCube, 900, ", 4 BoosterCube")]
    [InlineData(PurchaseKind.Scissor, 3800, ", 4 Scissors")]
    [InlineData(PurchaseKind.MoreTurnLv2, 1200, "")]
    [InlineData(PurchaseKind.MoreTurnLv3, 2000, ", 4 Eraser")]
    public void A_purchase_needs_its_whole_price(PurchaseKind kind, int price, string piece)
    {
        Prepare(account => account[Coin] = price - 1);
        Assert.Equal((false, price - 1), (Ask(new PurchaseReq { Kind = kind }).Success, Stored[Coin]));

        Prepare(account => account[Coin] = price);
        Assert.Equal(Describe(Ask(new PurchaseReq { Kind = kind }).TotalItems), Describe(Stored.Totals()));
        Assert.Equal($"stage 1, 0 Coin{piece}", Describe(Stored));
    }

    [Theory]
    [InlineData(-1, 2000, 100)]
    [InlineData(100, 1900, 0)]
    [InlineData(101, 1899, 100)]
    public void Costumes_cost_what_the_client_says_but_never_less_than_nothing(int price, int coins, int seasonCoins)
    {
        Prepare(account => account[SeasonCoin] = 100);
        Assert.Equal(coins != 2000, Ask(new PurchaseCostumeReq { TotalPrice = price }).Success);
        Assert.Equal(seasonCoins != 100, Ask(new PurchaseBySeasonCoinReq { TotalSeasonCoinPrice = price }).Success);
        Assert.Equal((coins, seasonCoins), (Stored[Coin], Stored[SeasonCoin]));
    }

    [Fact]
    public void A_reset_forgets_balances_and_backups_but_not_which_reports_were_applied()
    {
        Restart(developers: true);
        Report(new StarUsedReq());
        Ask(new UploadStorySolidReq { Solid = new() });
        Ask(new DevSetStageReq { StageNumber = 9 });
        Ask(new DevSetItemReq { Item = ServerItem.NewStar(7) });
        Ask(new DevAddItemReq { Item = ServerItem.NewFreeCoin(-500) });
        Assert.Equal("stage 9, 1500 Coin, 7 Star", Describe(Stored));

        Ask(new DevResetPlayRecordReq());
        Assert.Equal(("stage 1", 1), (Describe(Stored), Stored.LastReportId));
        Assert.Null(AccountFile.ReadSolid<StorySolid>(Folder, KEY));
    }

    T Report<T>(T report) where T : PostReportReq
    {
        report.PostReportId = Stored.LastReportId + 1;
        Assert.True(Ask(report).Success);
        return report;
    }
}
