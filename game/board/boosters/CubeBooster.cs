using System.Collections;

namespace Varnok;

/// <summary>Lets the player's partner turn a piece into a cube every few turns. Setup(true) brings the first cube at once.</summary>
public class CubeBooster : ResettableEntity<bool>
{
    const string ADD_BOOSTER_SOUND = "Boost2";
    const float CONJURING_TIME = 2, LEAVING_TIME = 1;

    [Injection] readonly StageData stageData = null!;
    [Injection] readonly Grid grid = null!;
    [Injection] readonly Stage stage = null!;

    int spawnCountdown;

    /// <summary>Whether a cube comes as soon as the board rests; until then, no turns are counted.</summary>
    public bool IsCubeReady { get; set; }

    /// <summary>Whether a stage has the cube booster, as the configuration lists.</summary>
    public static bool IsGivenIn(string stageId) =>
        (GameSystem.Config["CubeBoosterStages"] ?? "")
        .Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Contains(stageId);

    protected override bool OnSetup(bool initialReady)
    {
        IsCubeReady = initialReady;
        spawnCountdown = BoosterOptions.CubeBoosterSpawnInterval;
        return true;
    }

    protected override void OnCleanup() { }

    IEnumerator SpawnIfDue()
    {
        if (!IsCubeReady || stage.IsDecided || FindCandidates().Count == 0) yield break;
        yield return StageInputModule.Hold();
        yield return SpawnCubeChore();
    }

    IEnumerator SpawnCubeChore()
    {
        StagePartner.Show(stageData.PlayInfo, CharacterAnimation.AnimType.Change5, loop: CharacterAnimation.AnimType.Standing);
        yield return WaitFor.GameSeconds(CONJURING_TIME);

        if (!stage.IsDecided && FindCandidates() is { Count: > 0 } cells) PlaceCube(cells[EngineRandom.Range(0, cells.Count)]);
        new UICharacterEffect.Hide().Dispatch();
        yield return WaitFor.GameSeconds(LEAVING_TIME);
    }

    /// <summary>Returns the cells where a cube may appear: those of coloured pieces, or empty cells when there is no such piece.</summary>
    List<PointI> FindCandidates()
    {
        var free = grid.ActiveCells.FindAll(cell => !grid.IsLocked(cell));
        var pieces = free.FindAll(cell => grid.GetTile(cell) is ColorTile tile && tile.IsActive());
        return pieces.Count > 0 ? pieces : free.FindAll(cell => grid.IsActive(cell) && grid.IsEmpty(cell));
    }

    void PlaceCube(PointI cell)
    {
        grid.Lock(cell, this);
        grid.GetTile(cell)?.Exile(this, Tile.DestroyAnimation.None);
        BombTile.Spawn(BombType.Cube).Deploy(cell);
        FXPlayer.PlayOneShot("FX/Template/Fx_item_creat_01", Coordinates.CellToWorld(cell), time: 0.5f, "2DRoot");
        SoundModule.PlaySound(ADD_BOOSTER_SOUND);
        grid.Unlock(cell, this);
        IsCubeReady = false;
    }

    [Handler]
    void Handler(TurnCounter.TurnStart msg)
    {
        if (IsCubeReady) return;
        IsCubeReady = --spawnCountdown <= 0;
        if (IsCubeReady) spawnCountdown = BoosterOptions.CubeBoosterSpawnInterval;
        if (!Scouter.IsActive()) EngineConsole.Info(IsCubeReady ? "큐브 생성 준비됨" : $"{spawnCountdown}턴 후 큐브 생성");
    }

    [RequestHandler(FlowControl.Step.CubeBooster)]
    void Handler(FlowControl.FlowControlRequest req) => req.ReplyAfter(SpawnIfDue());
}
