using Varnok.Protocol;

namespace Tessaly.Tests;

/// <summary>The whole game at the title, for tests that prepare the story and then go into the town.</summary>
public abstract class RunningStory : IDisposable
{
    private protected readonly RunningGame Game;

    /// <param name="prepare">Gets the data folder before the game starts.</param>
    protected RunningStory(bool meetsTutorial = false, Action<string>? prepare = null)
    {
        Game = new(prepare, meetsTutorial: meetsTutorial);
        Game.StartUp();
    }

    protected static StoryQuest Story => GameSystem.FindModule<StoryQuest>()!;
    protected static TownStoryDialogV2 List => GameSystem.FindModule<TownStoryDialogV2>()!;

    public void Dispose()
    {
        // Tests change rows, and the tables outlive the game.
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

    /// <summary>A scene that has been seen does not play: the quest is cleared at once.</summary>
    protected static void SkipScenesOf(string questId) => StoryStorage.SeenCutscenes.AddRange(StoryQuest.GetClearCutscenes(questId));

    protected void OpenList()
    {
        Game.Click("TownMenuCanvas/StoryQuest");
        Game.Until(() => List.IsActive && List.IsInteractable(), "opening the list");
    }
}
