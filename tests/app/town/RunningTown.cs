namespace Tessaly.Tests;

/// <summary>Base class of tests in the town of the whole game, with the story played up to the attic's stairs.</summary>
public abstract class RunningTown : IDisposable
{
    private protected readonly RunningGame Game = new();

    protected RunningTown()
    {
        Game.StartUp();
        QuestsLine.ClearQuestsUpTo("q013004");
        Game.GoTo(AppStateModule.State.Town, new AppStateModule.StartTownCall());
        Game.Frames(90);
    }

    protected static TownModule Town => GameSystem.FindModule<TownModule>()!;
    protected static CharacterViewModule People => GameSystem.FindModule<CharacterViewModule>()!;
    protected static Character Ziriz => People.FindCharacter("ziriz")!;
    protected static GridMap Grid => SceneNodeEx.Find<GridMap>("2DRoot/GridMap")!;
    protected static Camera Camera => SceneNodeEx.Find<Camera>("2DRoot/Camera")!;

    public void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }
}
