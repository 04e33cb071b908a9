namespace Workbench;

/// <summary>A play without the rest of the game, for whoever tests or measures the board.</summary>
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

    /// <summary>The tools, which cost nothing here, since nobody has logged in.</summary>
    public ItemModule Items { get; } = new();

    /// <summary>The player may move, and nothing is under way.</summary>
    public bool IsReady => Stage.IsStable && StageInputModule.IsEnabled && !Stage.IsFinished && !Stage.IsPaused;

    /// <summary>Lays a piece in place of the one that is there.</summary>
    public void Put(Tile tile, PointI cell)
    {
        domain.Grid.GetTile(cell)?.Exile(domain.Judge, Tile.DestroyAnimation.None);
        tile.Deploy(cell);
    }

    /// <summary>Lets frames go by until the player may move.</summary>
    public StageTrial WaitForPlayer(EngineHost host)
    {
        do host.Step();
        while (!IsReady);
        return this;
    }

    /// <summary>What keeps the board from resting.</summary>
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
