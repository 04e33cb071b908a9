/*
 * Turns the player's input and automatic turns into changes of the grid and messages about the
 * outcome. Swipe is the gate for moves between two cells: it drops a move silently, refuses it
 * through MoveFail or SwapFail, joins two bombs in SpawnBomb, or lets TrySwap try it on the grid.
 * After a successful trial, Swap announces the move and ExecuteResult starts the matches and
 * bombs. BurstBomb is the separate path for a bomb set off where it stands.
 */
namespace Varnok;

// The part of the judge that carries out swipes, taps and the moves of the automatic player.
public partial class Judge
{
    /// <summary>
    /// These messages are filled anew before each dispatch, so a handler that keeps one would see
    /// it change with the next move.
    /// </summary>
    readonly Swapped swappedMsg = new();
    readonly SwapFailed swapFailedMsg = new();
    readonly MoveFailed moveFailedMsg = new();
    readonly CombineBomb combineBombMsg = new();
    readonly Burst burstMsg = new();
    /// <summary>
    /// Scratch lists for IsOverlapping, valid only during one call.
    /// </summary>
    readonly List<PointI> cellsA = [];
    readonly List<PointI> cellsB = [];

    /// <summary>Whether a piece may be swapped into or out of the cell; an empty cell counts too.</summary>
    public bool IsSwapable(PointI cell) => grid.IsActive(cell) && !grid.IsLocked(cell) && grid.GetTile(cell)?.IsSwapable() != false;

    [Handler] void Handler(StageInputModule.Tap msg) => grid.GetTile(msg.TargetCell)?.PlayTap();
    [Handler] void Handler(StageInputModule.Swipe msg) => Swipe(msg.TargetCell, msg.OtherCell, msg.IsRightButton);
    [Handler] void Handler(StageInputModule.DoubleTap msg) => BurstBomb(msg.TargetCell);

    [Handler]
    void Handler(AutoPlay.PlayTurn msg)
    {
        // A direction of zero makes both cells equal, which stands for a burst instead of a swap.
        var (target, other) = (msg.TargetCell, msg.TargetCell + msg.PlayDirection);
        if (target == other)
        {
            if (BurstBomb(target) && msg.Logging) EngineConsole.Info($"!!!!! BURST !!!!! {target}");
            return;
        }
        // Read before Swipe, which may change or use up the pieces; it only chooses the log text.
        var isCombining = grid.GetTile(target) is BombTile && grid.GetTile(other) is BombTile;
        if (msg.Logging) EngineConsole.Info($"!!!!! {(isCombining ? "BOMB X BOMB" : "SWAP")} !!!!! {target} {other}");
        Swipe(target, other, false);
    }

    /// <summary>Sets off a bomb once more that was used before and goes off again by itself.</summary>
    [Handler]
    void Handler(BombTile.BurstSelf msg)
    {
        if (msg.Tile.BombType == BombType.Cube) return;
        msg.Tile.Use();
        Bomb.Spawn(this, msg.Tile.BombType, msg.Tile.Cell);
    }

    bool BurstBomb(PointI cell)
    {
        // Use comes last because it acts on the bomb: a locked cell, another kind of piece or a
        // Cube must be ruled out before. When it returns false, no bomb spawns and no message goes
        // out.
        if (grid.IsLocked(cell) || grid.GetTile(cell) is not BombTile { BombType: not BombType.Cube } bomb || !bomb.Use()) return false;
        Bomb.Spawn(this, bomb.BombType, cell);
        burstMsg.Pos = cell;
        burstMsg.Dispatch();
        return true;
    }

    void Swipe(PointI target, PointI other, bool isRightButton)
    {
        var (tileA, tileB) = (grid.GetTile(target), grid.GetTile(other));
        // A busy piece can't be swapped, and neither can a neighbour that is just vanishing: the move would be lost.
        if (grid.IsLocked(target) && grid.IsActive(target) && grid.IsActive(other)) return;
        // Only the swiped piece is asked. An empty cell gives null, which isn't false, so a swipe
        // from a gap goes on.
        if (tileA?.IsKindOfIdleState() == false) return;
        if (!IsSwapable(target) || !IsSwapable(other)) MoveFail(target, other);
        else if (IsVanishing(tileB)) return;
        else if (StageOptions.FreeSwapMode && isRightButton)
        {
            // The grid changes first, because Swap looks up each piece in its new cell. No match
            // is tested or started here.
            grid.Swap(target, other);
            Swap(target, other, true);
        }
        else if (tileA is BombTile { IsUsed: true } || tileB is BombTile { IsUsed: true }) MoveFail(target, other);
        else if (tileA is BombTile bombA && tileB is BombTile bombB) SpawnBomb(bombB, bombA);
        else if (IsCubeWithoutColor(tileA, tileB) || IsCubeWithoutColor(tileB, tileA) || !TrySwap(target, other)) SwapFail(target, other);
    }

    static bool IsVanishing(Tile? tile) => tile is { CurrentState: Tile.State.Destroying or Tile.State.Exiling };

    /// <summary>
    /// True for an empty partner cell too, since null is no ColorTile. A Cube takes its colour from
    /// its partner. Two Cubes don't get this far, as Swipe sends pairs of bombs to SpawnBomb first.
    /// </summary>
    static bool IsCubeWithoutColor(Tile? tile, Tile? other) => tile is BombTile { BombType: BombType.Cube } && other is not ColorTile;

    /// <summary>Swaps two pieces if at least one of them matches in its new cell; otherwise returns false.</summary>
    bool TrySwap(PointI target, PointI other)
    {
        // Both cells stay locked during the trial and are released before either outcome is
        // handled, so a failed swap leaves no lock behind.
        grid.Lock(target, this, silently: true);
        grid.Lock(other, this, silently: true);
        grid.Swap(target, other);
        // The results are crosswise: resultA belongs to the swiped piece, now in the other cell,
        // and resultB to its neighbour, now in the target cell.
        var resultA = tester.MatchTest(other, false, true, this);
        var resultB = tester.MatchTest(target, false, true, this);
        grid.Unlock(target, this, silently: true);
        grid.Unlock(other, this, silently: true);
        if (!resultA.Success && !resultB.Success)
        {
            // Swapping the same two cells again restores the grid. Grid.Swap sends no message, so
            // listeners hear nothing of the trial.
            grid.Swap(target, other);
            return false;
        }
        // The swap is announced before its matches start, so handlers of Swapped run ahead of
        // their effects.
        Swap(target, other, false);
        ExecuteResult(resultA, resultB);
        return true;
    }

    void Swap(PointI from, PointI to, bool isDevMode)
    {
        // Call this only after the grid has swapped: the piece that came from the first cell now
        // stands in the second, and it gets true.
        grid.GetTile(to)?.Swap(true);
        grid.GetTile(from)?.Swap(false);
        SoundModule.PlaySound(MOVE_SOUND);
        (swappedMsg.From, swappedMsg.To, swappedMsg.IsDevMode) = (from, to, isDevMode);
        swappedMsg.Dispatch();
    }

    void SwapFail(PointI from, PointI to)
    {
        // Here the grid is in its old order, so the swiped piece is still in the first cell, the
        // reverse of Swap.
        grid.GetTile(from)?.SwapFail(to, true);
        grid.GetTile(to)?.SwapFail(from, false);
        SoundModule.PlaySound(MOVE_SOUND);
        (swapFailedMsg.From, swapFailedMsg.To) = (from, to);
        swapFailedMsg.Dispatch();
    }

    void MoveFail(PointI from, PointI to)
    {
        // Only the swiped piece reacts, and if its cell is inactive or empty just the message is
        // sent.
        grid.GetTile(from)?.MoveFail(to);
        (moveFailedMsg.From, moveFailedMsg.To) = (from, to);
        moveFailedMsg.Dispatch();
    }

    /// <summary>Starts the matches that a swap has made for both pieces; when they overlap, only the better one.</summary>
    void ExecuteResult(MatchTestResult resultA, MatchTestResult resultB)
    {
        // A Cube goes before all other cases and consumes both results: the other one is handed to
        // its explosion and not started by itself.
        if (IsCube(resultA)) SpawnMatchOrBomb(resultA, resultB);
        else if (IsCube(resultB)) SpawnMatchOrBomb(resultB, resultA);
        else if (IsOverlapping(resultA, resultB))
        {
            if (resultA.IsBetterThan(resultB)) SpawnMatchOrBomb(resultA, resultB);
            else SpawnMatchOrBomb(resultB, resultA);
        }
        else
        {
            // The match starts before the bomb, which would otherwise hold cells that the match needs.
            var isBombFirst = resultA.IsBombTile && !resultB.IsBombTile;
            // With a bomb in resultA and a match in resultB the order becomes B, A; otherwise A
            // stays first.
            var (first, second) = isBombFirst ? (resultB, resultA) : (resultA, resultB);
            // Each result is checked, since one successful side is enough for TrySwap.
            if (first.Success) SpawnMatchOrBomb(first, second);
            if (second.Success) SpawnMatchOrBomb(second, first);
        }
    }

    static bool IsCube(MatchTestResult result) => result is { IsBombTile: true, BombType: BombType.Cube };

    bool IsOverlapping(MatchTestResult resultA, MatchTestResult resultB)
    {
        resultA.GetTiles(cellsA);
        resultB.GetTiles(cellsB);
        foreach (var cell in cellsA)
            if (cellsB.Contains(cell))
                return true;
        return false;
    }

    void SpawnMatchOrBomb(MatchTestResult result, MatchTestResult otherResult)
    {
        // A match goes to the manager, whereas a bomb must still be on the grid and agree to Use,
        // or nothing starts.
        if (!result.IsBombTile) matchManager.SpawnMatch(result, false);
        else if (grid.GetTile<BombTile>(result.Origin) is { } bomb && bomb.Use())
        {
            if (bomb.BombType == BombType.Cube && grid.GetTile<ColorTile>(otherResult.Origin) is { } color)
                Bomb<CubeBomb>.Spawn(this, result.Origin, color.TileColor, otherResult);
            else
                Bomb.Spawn(this, bomb.BombType, result.Origin);
        }
    }

    /// <summary>Sets off two bombs that were swapped with each other, as one combined explosion.</summary>
    void SpawnBomb(BombTile bombTile, BombTile otherBombTile)
    {
        SoundModule.PlaySound(MOVE_SOUND);
        (combineBombMsg.Tile, combineBombMsg.Other) = (bombTile, otherBombTile);
        // Sent before Use, so handlers still see both bombs unused. The bombs haven't changed
        // places in the grid.
        combineBombMsg.Dispatch();
        bombTile.Use();
        otherBombTile.Use();
        // One Cube in the pair is enough to leave out the voice.
        if (bombTile.BombType != BombType.Cube && otherBombTile.BombType != BombType.Cube) StageDirectorModule.PlayVoice("Wow", delay: 1);
        BombTable.SpawnCombination(this, bombTile, otherBombTile);
    }
}
