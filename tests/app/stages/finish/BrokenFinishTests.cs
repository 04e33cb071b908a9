/*
 * Makes one step of a stage's end throw and checks that the player still reaches the town.
 * PlantedFailure breaks a named routine of the celebration, or a failing chore leaves the play
 * without input. Each test then claims the expected problem from the game's log.
 */
using System.Collections;

namespace Tessaly.Tests;

/// <summary>Tests that a stage comes to its end although a step on the way fails.</summary>
public sealed class BrokenFinishTests : FinishingStage
{
    [Theory]
    [InlineData("Cheer"), InlineData("ScatterBasicReward"), InlineData("ShowMoneybox"), InlineData("FlyStar")]
    public void A_win_is_paid_and_leads_to_the_town_whatever_of_its_celebration_fails(string routine)
    {
        Enter(12);
        PlantedFailure.In(routine);
        Win();
        game.Until(() =>
        {
            // The condition also acts: whenever the summary is up, it is touched, since the way to
            // the town waits for that.
            if (EntitySystem.Get<StageResultCanvas>() is { CurrentState: StageResultCanvas.State.ResultSummary }) game.Click("StageResult/TouchResult");
            return RunningGame.IsAt(AppStateModule.State.Town) && Sync.IsJournalEmpty;
        }, "on the way to the town");
        game.Problems.Expect(PlantedFailure.MESSAGE);
        Assert.Equal(("won", 13), (Reports[^1], SyncResources.StageNumber));
    }

    [Fact]
    public void A_play_that_stands_still_after_a_failure_ends_in_the_town_and_costs_no_life()
    {
        Enter(12);
        // A first move puts a life at stake, so the full count at the end means something.
        Stage.ConsumeActionCount(1);
        StageInputModule.IsEnabled = false;
        Chore.Execute(Fail());
        UntilTown();
        game.Problems.Expect("a broken move");
        Assert.Equal(Heart.MAX_COUNT, Heart.CurrentState.Count);

        static IEnumerator Fail()
        {
            yield return null;
            throw new InvalidOperationException("a broken move");
        }
    }
}
