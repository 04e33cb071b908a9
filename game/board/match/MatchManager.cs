using System.Collections;

namespace Varnok;

/// <summary>Starts matches and places the bombs that they leave. When two matches need the same cell, the better one wins.</summary>
public class MatchManager : ResettableEntity
{
    readonly Queue<(MatchTestResult Result, bool IsFastExecute)> requests = [];
    readonly List<PointI> cells = [];
    readonly List<Match> otherMatches = [];
    readonly Dictionary<Chore, PointI> bombTileChores = [];

    [Injection] readonly Grid grid = null!;
    [Injection] readonly MatchTester tester = null!;
    Action<Chore>? bombTileChoreFinished;
    bool isProcessing;

    /// <summary>True while the board is ready for matches; false until it is set up and while it is removed.</summary>
    public bool IsActive { get; private set; }

    /// <summary>Starts a match, after those that are being started already.</summary>
    public void SpawnMatch(MatchTestResult result, bool isFastExcute)
    {
        if (!IsActive) return;
        requests.Enqueue((result, isFastExcute));
        if (isProcessing) return;
        isProcessing = true;
        try
        {
            while (IsActive && requests.TryDequeue(out var request)) Handle(request.Result, request.IsFastExecute);
        }
        finally
        {
            isProcessing = false;
        }
    }

    /// <summary>Tests whether a piece that has come to rest matches, and starts the match.</summary>
    public void TryMatch(Tile? tile)
    {
        if (!IsActive || tile is not (ColorTile or GiftBoxTile or ContainableOverlayTile) || !tile.IsKindOfIdleState() || !grid.IsActive(tile.Cell)) return;
        if (tile is ContainableOverlayTile overlay && !overlay.ContainsColorTile()) return;
        var result = tester.MatchTest(tile.Cell, false);
        if (result.Success) SpawnMatch(result, false);
    }

    protected override bool OnSetup() => true;

    protected override void OnCleanup()
    {
        IsActive = false;
        requests.Clear();
        foreach (var chore in bombTileChores.Keys.ToArray()) chore.Cancel();
        bombTileChores.Clear();
    }

    void Handle(MatchTestResult result, bool isFastExecute)
    {
        result.GetTiles(cells);
        otherMatches.Clear();
        var isBest = true;
        foreach (var cell in cells)
            foreach (var entity in grid.GetLockedEntities(cell))
            {
                if (entity is not Match { IsWaiting: true } match)
                {
                    EngineConsole.Error(entity is Match ? "매치에 이미 다른 매치에 의해 처리되는 셀이 포함되어 있음" : "매치에 잠겨있는 셀이 포함되어있음");
                    return;
                }
                if (otherMatches.Contains(match)) continue;
                otherMatches.Add(match);
                isBest &= result.IsBetterThan(match.Result);
            }
        if (!isBest)
        {
            Drop(result);
            return;
        }
        foreach (var match in otherMatches) match.Cancel();
        if (EntityPool<Match>.SpawnSetup(result) is { } spawned) spawned.FastExecute = isFastExecute;
    }

    /// <summary>Handles a match that isn't better than those in its cells. If the player made it, they take over its line.</summary>
    void Drop(MatchTestResult result)
    {
        if (result.IsByPlayerAction)
            foreach (var match in otherMatches) match.Join(cells);
        else if (StageOptions.ShowMatchDebug && !Scouter.IsActive()) EngineConsole.Info($"Skipped match... {result.Origin}");
    }

    [Handler] void Handler(StageDomain.Initialized msg) => IsActive = true;
    [Handler] void Handler(StageDomain.CleaningUp msg) => IsActive = false;

    [Handler]
    void Handler(Match.Canceled msg)
    {
        if (StageOptions.ShowMatchDebug && !Scouter.IsActive()) EngineConsole.Info($"Match canceled... {msg.Match.Origin}");
        msg.Match.Cleanup();
    }

    [Handler]
    void Handler(Match.Complete msg)
    {
        var (cell, bombType) = (msg.Match.Origin, msg.Match.BombType);
        if (bombType == BombType.None) msg.Match.Cleanup();
        else if (bombTileChores.ContainsValue(cell))
        {
            EngineConsole.Error($"MatchManager.SpawnBombTile(): 이미 처리중인 셀 {cell}");
            msg.Match.Cleanup();
        }
        else
        {
            // The cell is locked before the match releases it, or a piece would fall into the bomb's place.
            grid.Lock(cell, this);
            msg.Match.Cleanup();
            SpawnBombTile(cell, bombType);
        }
    }

    void SpawnBombTile(PointI cell, BombType bombType)
    {
        var chore = Chore.Create(BombTileSpawnChore(cell, bombType));
        bombTileChores.Add(chore, cell);
        chore.OnFinished = bombTileChoreFinished ??= OnBombTileChoreFinished;
        chore.Execute();
    }

    void OnBombTileChoreFinished(Chore chore)
    {
        if (bombTileChores.Remove(chore, out var cell)) grid.Unlock(cell, this);
    }

    /// <summary>Destroys what is left in the cell, such as the piece that an overlay held, and then places the bomb there.</summary>
    IEnumerator BombTileSpawnChore(PointI cell, BombType bombType)
    {
        Tile? previous = null;
        while (!grid.IsEmpty(cell))
        {
            var tile = grid.GetTile(cell);
            if (tile == null) yield return Fail("비활성화 상태인 셀의 타일을 처리하려고 시도하는 것으로 예상됨");
            if (tile == previous) yield return Fail($"이미 파괴 시도한 타일을 다시 처리하고 있음 {tile}");
            previous = tile;
            // This waits with late priority, so that the judge has taken the piece off the grid by then.
            var destroyed = WaitFor.Message<Tile.Destroyed>(tile, HandlerPriority.Late);
            if (!tile!.DestroyCompletely(this, DestroyType.Item, Tile.DestroyAnimation.None))
            {
                destroyed.Cancel();
                yield return Fail($"타일 파괴 시도 실패 {tile}");
            }
            yield return destroyed;
        }
        var bombTile = BombTile.Spawn(bombType);
        if (bombTile.Deploy(cell)) yield break;
        bombTile.Cleanup();
        yield return Fail("폭탄 타일 Deploy 실패");
    }

    static ChoreInstruction Fail(string problem)
    {
        EngineConsole.Error("MatchManager.BombTileSpawnChore(): " + problem);
        return Exit.AllChoreChain();
    }
}
