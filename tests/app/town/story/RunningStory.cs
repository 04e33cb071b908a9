using Varnok.Protocol;

namespace Tessaly.Tests;

/// <summary>Base class of tests that prepare the story at the title and then enter the town.</summary>
public abstract class RunningStory : IDisposable
{
    private protected readonly RunningGame Game;

    /// <param name="prepare">Called with the data folder before the game starts.</param>
    protected RunningStory(bool meetsTutorial = false, Action<string>? prepare = null)
    {
        Game = new(prepare, meetsTutorial: meetsTutorial);
        Game.StartUp();
    }

    protected static StoryQuest Story => GameSystem.FindModule<StoryQuest>()!;
    protected static TownStoryDialogV2 List => GameSystem.FindModule<TownStoryDialogV2>()!;

    public void Dispose()
    {
        // Tests change rows of the tables, which stay in memory for the next game.
        GameDB.Reload();
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static void SetAccount(int stage, int stars)
    {
        AccountLine.Win(stage - 1);
        AccountLine.SetBalance(ServerItemType.Star, stars);
    }

    protected void Arrive() => Game.GoTo(AppStateModule.State.Town, new AppStateModule.StartTownCall());

    protected void UntilFree() => Game.Until(() => StoryValues.Town() == "free" && !List.IsBusy, "waiting for the town");

    /// <summary>Marks the cutscenes of a quest as seen. They don't play again, so the quest is completed at once.</summary>
    protected static void SkipScenesOf(string questId) => StoryStorage.SeenCutscenes.AddRange(StoryQuest.GetClearCutscenes(questId));

    protected void OpenList()
    {
        Game.Click("TownMenuCanvas/StoryQuest");
        Game.Until(() => List.IsActive && List.IsInteractable(), "opening the list");
    }
}
