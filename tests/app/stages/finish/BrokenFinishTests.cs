using System.Collections;

namespace Tessaly.Tests;

public sealed class BrokenFinishTests : FinishingStage
{
    const string FAILURE = "a planted failure";

    /// <summary>The routine fails as it goes on after its first wait.</summary>
    [Theory]
    [InlineData("Cheer"), InlineData("ScatterBasicReward"), InlineData("ShowMoneybox"), InlineData("FlyStar")]
    public void A_win_is_paid_and_leads_to_the_town_whatever_of_its_celebration_fails(string routine)
    {
        Enter(12);
        Plant(routine);
        Win();
        game.Until(() =>
        {
            if (EntitySystem.Get<StageResultCanvas>() is { CurrentState: StageResultCanvas.State.ResultSummary }) game.Click("StageResult/TouchResult");
            return RunningGame.IsAt(AppStateModule.State.Town) && Sync.IsJournalEmpty;
        }, "on the way to the town");
        game.Problems.Expect(FAILURE);
        Assert.Equal(("won", 13), (Reports[^1], SyncResources.StageNumber));
    }

    static void Plant(string name)
    {
        IEnumerator? begun = null;
        Chore.Advancing = routine =>
        {
            if (!routine.GetType().Name.StartsWith($"<{name}>", StringComparison.Ordinal)) return;
            if (begun == routine)
            {
                Chore.Advancing = null;
                throw new InvalidOperationException(FAILURE);
            }
            begun = routine;
        };
    }
}
