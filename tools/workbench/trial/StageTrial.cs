namespace Workbench;

/// <summary>Plays a stage without the rest of the game, for tests and measurements of the board.</summary>
public sealed class StageTrial : IDisposable
{
    readonly StageDomain domain = new();

    public StageTrial(StagePlayInfo info, StageFile? file = null)
    {
        if (!domain.Setup(info, file)) throw new InvalidDataException($"The stage {info.StageFileName} can't be built");
        IModule[] modules =
        [
            new DomainModule<StageDomain> { Domain = domain },
            Items,
            new StageInputModule(),
            new StageCanvasController(),
            new StageEffectCanvasController(),
            new StageDirectorModule { IsTrial = true },
            new SummonModule(),
        ];
        foreach (var module in modules) VarnokModuleGroup.Stage.Add(module, ModulePriority.Default);
    }

    public Stage Stage => domain.Stage;
    public StageDomain Domain => domain;

    /// <summary>The tools. They cost nothing here, since nobody is logged in.</summary>
    public ItemModule Items { get; } = new();

    /// <summary>True when the player may move and the board is at rest.</summary>
    public bool IsReady => Stage.IsStable && StageInputModule.IsEnabled && !Stage.IsFinished && !Stage.IsPaused;

    /// <summary>Replaces the piece on a cell.</summary>
    public void Put(Tile tile, PointI cell)
    {
        domain.Grid.GetTile(cell)?.Exile(domain.Judge, Tile.DestroyAnimation.None);
        tile.Deploy(cell);
    }

    /// <summary>Runs frames until the player may move.</summary>
    public StageTrial WaitForPlayer(EngineHost host)
    {
        do host.Step();
        while (!IsReady);
        return this;
    }

    /// <summary>Lists everything that keeps the board from coming to rest.</summary>
    public string DescribeUnrest()
    {
        List<string> culprits =
        [
            .. EntitySystem.GetSnapshotList<Match>().Select(match => $"{match} at {match.Origin}"),
            .. EntitySystem.GetSnapshotList<Bomb>().Select(bomb => $"{bomb} at {bomb.Cell}"),
            .. EntitySystem.GetSnapshotList<Generator>().Where(generator => generator.IsSpawnable()).Select(generator => $"{generator} at {generator.Cell} could spawn"),
            .. EntitySystem.GetSnapshotList<Tile>().Where(tile => !tile.IsAtRest()).Select(tile => $"{tile} at {tile.Cell} is in {tile.CurrentState}"),
            .. from cell in domain.StageData.Cells
               from entity in domain.Grid.GetLockedEntities(cell)
               select $"{cell} is locked by {entity}"
        ];
        return string.Join('\n', culprits);
    }

    public void Dispose() => VarnokModuleGroup.Stage.Cleanup(false);
}
