/*
 * Runs the program itself for the soak and for the play of the account, where exit code 0 means
 * success, and tests the Ledger directly.
 */
namespace Tessaly.Tests;

public class SyncSoakTests
{
    [Fact]
    public async Task Cuts_and_kills_take_nothing_away_and_pay_nothing_twice()
    {
        var run = await ProgramRun.Whole("--soak-sync", "300");
        Assert.True(run.Code == 0, run.Output + run.Complaints);
    }

    [Fact]
    public async Task The_play_of_the_account_goes_as_well_with_a_lone_server()
    {
        using var server = new LoneServer(ScratchFolder.Create());
        var run = await ProgramRun.Whole(["--play", Path.Combine(ProgramRun.Plays, "account.txt"), .. server.GameArguments]);
        Assert.True(run.Code == 0, run.Complaints);
    }

    [Theory]
    [InlineData(2000, 3, true)]
    [InlineData(1100, 4, true)]
    [InlineData(1100, 3, false)]
    [InlineData(200, 5, false)]
    public void The_ledger_takes_an_unanswered_purchase_whole_or_not_at_all(int coins, int cubes, bool isPossible)
    {
        // From 2000 coins and 3 cubes, a granted purchase gives 2000 - 900 = 1100 and 4. Coins
        // taken without the cube, or a purchase booked twice (200 and 5), must make Check throw.
        var ledger = new Ledger();
        ledger.Begin(new("buy") { Price = 900, Adds = { ["BoosterCube"] = 1 } });
        ledger.End(SoakEvent.Unanswered);
        Assert.Equal(isPossible, Record.Exception(() => ledger.Check("the game", new() { ["Coin"] = coins, ["BoosterCube"] = cubes })) == null);
    }
}
