/*
 * Runs the inventory and report modules against real storages and checks three results of each
 * action: the balances, the change messages and the journal of requests for the server. The
 * constructor starts the storages, registers both modules and then listens for balance changes,
 * which collect in a list as "Type Value". A new account has 2000 coins, the base of the sums
 * below. The tests cover announcing, refused payments, stage rewards, costume purchases, damaged
 * grants and boosters.
 */
using Varnok.Model;
using Varnok.Protocol;

namespace Varnok.Tests;

/// <summary>Tests the player's balances, and what the game may do with them without asking the server.</summary>
public sealed class InventoryTests : SaveFiles
{
    readonly InventoryModule inventory = InventoryModule.OfNewAccount();
    readonly SyncReportModule reports = new();
    readonly List<string> told = [];

    public InventoryTests()
    {
        Start<CostumeStorage>();
        Start<StashStorage>();
        Start<SyncStorage>();
        GameSystem.RegisterModule(inventory, null, ModulePriority.Default);
        GameSystem.RegisterModule(reports, null, ModulePriority.Default);
        // The listener comes last, so nothing that is dispatched during the setup gets into the
        // list.
        GameSystem.Dispatcher.RegisterHandler<Inventory.ItemUpdated>(msg => told.Add($"{msg.Type} {msg.Value}"));
    }

    [Fact]
    public void Only_changes_of_the_client_copy_are_announced()
    {
        // Setting the server copy is silent; copying it announces Star 3. Then 2000 + 5 gives Coin
        // 2005, and 3 + int.MaxValue stops at int.MaxValue instead of wrapping. Free coins and the
        // heart produce no message.
        inventory.Server.Set([.. FirstBalances.Items, ServerItem.NewFreeCoin(7), ServerItem.NewStar(3)]);
        Assert.Empty(told);
        inventory.CopyServerToClient();
        inventory.Client.Add([ServerItem.NewCashCoin(5), ServerItem.NewStackable(ServerItemType.Heart, 1), ServerItem.NewStar(int.MaxValue)]);
        Assert.Equal(["Star 3", "Coin 2005", "Star 2147483647"], told);
    }

    [Fact]
    public void What_the_player_cannot_pay_changes_nothing()
    {
        // Zero and negative amounts are refused like those that are too high. A price in several
        // currencies is taken whole or not at all: the one coin beside four hammers, or beside a
        // missing ticket, stays with the player.
        Assert.False(reports.UseStar(0));
        Assert.False(reports.UseStar(1));
        Assert.False(reports.UseStar(-1));
        Assert.False(reports.UseItem([ServerItem.NewCoin(1), ServerItem.NewStackable(ServerItemType.Hammer, 4)]));
        Assert.False(reports.UseItem([ServerItem.NewFreeCoin(1)]));
        Assert.False(reports.BuyCostume("a", new() { Gold = 2001 }));
        Assert.False(reports.BuyCostume("a", new() { Gold = 1, EventTicket = 1 }));
        Assert.False(reports.BuyCostume("", new()));
        reports.ReportAdWatching(0, AdKind.BonusHeart, 50);
        Problems.Expect("Invalid parameter. kind=BonusHeart, coinRewarded=50");
        Assert.Empty(told);
        Assert.True(reports.IsJournalEmpty);
    }

    /// <summary>
    /// Coins are 2000 + 30 in each cleared case. Only Main stages give a star and move the stage
    /// number from 1 to 13; a difficult stage adds two tickets. A failed play pays nothing but
    /// still leaves one request.
    /// </summary>
    [Theory]
    [InlineData(StageKind.Main, true, true, 13, "Star 1, EventTicket 4, Coin 2030, SeasonCoin 2")]
    [InlineData(StageKind.Main, false, true, 13, "Star 1, EventTicket 2, Coin 2030, SeasonCoin 2")]
    [InlineData(StageKind.Repeat, true, true, 1, "EventTicket 2, Coin 2030, SeasonCoin 2")]
    [InlineData(StageKind.NonstopA, false, true, 1, "Coin 2030, SeasonCoin 2")]
    [InlineData(StageKind.Main, false, false, 1, "")]
    public void A_clear_pays_at_once(StageKind kind, bool isDifficult, bool isCleared, int nextStage, string paid)
    {
        var info = new StagePlayInfo { Kind = kind, StageNumber = 12, Specialty = isDifficult ? StageSpecialty.DifficultLevel : default };
        reports.FinishStage(info, isCleared, false, 1, 0, 0, 0, coinRewarded: 30, seasonCoinRewarded: 2, default);
        Assert.Equal((nextStage, paid, 1), (SyncResources.StageNumber, string.Join(", ", told), SyncStorage.Requests.Count));
    }

    [Fact]
    public void What_a_costume_costs_counts_among_the_players_feats()
    {
        inventory.Client.EventTicket = 5;
        Assert.True(reports.BuyCostume("Jacket/ziriz/379", new() { Gold = 100, EventTicket = 3 }));
        Assert.Equal((1900, 2), (SyncResources.Coin, SyncResources.EventTicket));
        // The records count what was spent, 100 and 3, not what is left.
        Assert.Equal((100, 3), (UserRecord.Get(UserRecordType.UseCoin).IntArg, UserRecord.Get(UserRecordType.UseEventTicket).IntArg));
    }

    [Fact]
    public void A_bad_costume_key_does_not_end_a_grant()
    {
        // The bad key stands first, so the costume behind it is stored only if the loop goes on
        // after the complaint.
        inventory.ReceiveCostumes([ServerItem.NewCostume("nonsense"), ServerItem.NewCoin(1), ServerItem.NewCostume("Jacket/ziriz/379")]);
        Problems.Expect("nonsense");
        // The file is read next, so pending saves must be finished first.
        StorageModule.FinishSaves();
        Assert.Contains("379", File.ReadAllText(new CostumeStorage().FullPath));
    }

    [Fact]
    public void Boosters_leave_the_player_as_the_play_begins()
    {
        inventory.Client.BoosterBomb = 2;
        reports.StartStage(new(), [ServerItem.NewStackable(ServerItemType.BoosterBomb, 1)], [], default);
        // One of two bombs is gone at the start of the stage, before any result is reported.
        Assert.Equal((1, 1), (SyncResources.BoosterBomb, SyncStorage.Requests.Count));
    }
}
