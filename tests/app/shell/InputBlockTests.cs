/*
 * Runs the errands of a table one after another in a single game. Each is built to fail, through a
 * method that throws, a missing request or a broken network. For each one the test checks that the
 * input was blocked at all, waits until the block is gone and then takes the logged problems, so
 * that the next errand starts with an empty list.
 */
using System.Collections;
using Quorin.Tests;
using Varnok.Protocol;

namespace Tessaly.Tests;

/// <summary>Tests that the input isn't blocked for ever when the action behind the block fails.</summary>
public sealed class InputBlockTests
{
    /// <summary>
    /// The table is filled before a game runs, so it holds functions; an errand is created only
    /// when its turn comes.
    /// </summary>
    static readonly (string Name, Func<Chore> Errand)[] errands =
    [
        ("a gift", () => Chore.Create(new BrokenGift().Claim())),
        ("costumes", () => Chore.Create(new LimitedCostumeModule().TryBuyItem(default, funcOnSuccess: null))),
        ("a mail", () => new MailErrand((SuccessRequestBase)null!)),
        ("an advert", () => Chore.Create(WatchBrokenAdvert())),
        ("a purchase", () => Chore.Create(PurchaseHelper.TryPurchaseChore(PurchaseKind.HeartFull, () => throw new InvalidOperationException()))),
    ];

    static bool IsBlocked => GameSystem.FindModule<InputBlockModule>()!.IsBlocked;

    [Fact]
    public void Whatever_breaks_down_behind_the_input_block_gives_the_input_back()
    {
        using var game = new RunningGame();
        game.StartUp();
        foreach (var (name, errand) in errands)
        {
            // Set up before the errand starts, so that it also notices a block that comes and goes
            // within Execute.
            var blocked = WaitFor.Message<InputBlockModule.Blocked>();
            errand().Execute();
            Assert.True(blocked.IsTriggered, name);
            game.Until(() => !IsBlocked, "waiting for " + name);
            game.Frames(5);
            // An empty list would mean that the errand didn't fail and the case proved nothing.
            Assert.NotEmpty(game.Problems.Take());
        }
    }

    static IEnumerator WatchBrokenAdvert()
    {
        // Starts to listen before the advert is shown, as a broken one may finish at once.
        var finished = WaitFor.Message<AdModule.WatchFinished>();
        _ = new ScriptedNetwork { IsBroken = true };
        GameSystem.FindModule<AdModule>()!.Show(AdKind.LevelContinue);
        yield return finished;
    }

    /// <summary>
    /// Counts as current so that Claim goes ahead. Request and ShowDialog both throw, so it fails
    /// whichever of them is reached first.
    /// </summary>
    sealed class BrokenGift() : DailyReward("Broken")
    {
        protected override bool IsCurrent => true;
        protected override EnumDictionary<ServerItemType, ServerItem>? LastItems => null;
        protected override IEnumerator<ChoreReturn<(bool, DailyRewardReqResult)>> Request() => throw new InvalidOperationException();
        protected override DailyRewardDialog ShowDialog(bool showAdButton) => throw new InvalidOperationException();
    }
}
