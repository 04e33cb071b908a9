/*
 * Answers the flow control's Shuffle step with a coroutine that repeats until the adviser finds a
 * move, the stage is decided, pieces are moving or the shuffles run out. Each pass holds the
 * input, shows the stuck notice, shuffles and waits for the stage to settle. A shuffle rearranges
 * the coloured pieces on the grid alone, again and again until the layout is usable, and only then
 * relocates the pieces themselves. The move search also works on the live grid, swapping two cells
 * and swapping them back.
 */
using System.Collections;

namespace Varnok;

// The part of the judge that shuffles the board when no move is left.
public partial class Judge
{
    const string SHUFFLE_SOUND = "Reshuffle";
    const int MAX_SHUFFLES = 3;

    readonly Shuffled shuffledMsg = new();
    /// <summary>
    /// Both lists are refilled for each try. ShuffleOnce pairs them by index: piece i goes to cell
    /// i.
    /// </summary>
    readonly List<Tile> shuffledTiles = [];
    readonly List<PointI> shuffledCells = [];

    /// <summary>Set by developers to shuffle once although there are moves; <see cref="ForceShuffleLoop"/> repeats it.</summary>
    public static bool ForceShuffle { get; set; }
    /// <summary>
    /// MixUntilPlayable clears only ForceShuffle, so this one stays set from pass to pass.
    /// </summary>
    public static bool ForceShuffleLoop { get; set; }

    /// <summary>Whether the player has any move: a bomb to set off, or a piece that matches somewhere else.</summary>
    public bool AnyPlayable(bool allowNotActive)
    {
        for (var x = 0; x < grid.Size.x; x++)
            for (var y = grid.Size.y - 1; y >= 0; y--)
                if (TestCell(new(x, y), allowNotActive))
                    return true;
        return false;
    }

    /// <summary>Whether the board is free of ready matches.</summary>
    public bool CheckMatch(bool allowNotActive)
    {
        for (var x = 0; x < grid.Size.x; x++)
            for (var y = grid.Size.y - 1; y >= 0; y--)
                if (grid.GetTile<ColorTile>(new(x, y), allowNotActive) != null && tester.MatchTest(new(x, y), allowNotActive).Success)
                    return false;
        return true;
    }

    [DevCommand("Varnok Stage", "스테이지 다시 섞기")]
    void DevShuffleNow()
    {
        EngineConsole.Info("스테이지 다시 섞기");
        // Set before the calls below, so that a Shuffle step they lead to already sees it.
        ForceShuffle = true;
        new DebugMenuCanvasController.CloseCall().Dispatch();
        new FlowControl.DoFlowControlCall().Dispatch();
    }

    [DevCommand("Varnok Stage", "스테이지 다시 섞기 반복")]
    void DevShuffleLoopNow()
    {
        EngineConsole.Info("스테이지 다시 섞기 반복");
        ForceShuffleLoop = true;
        new DebugMenuCanvasController.CloseCall().Dispatch();
        new FlowControl.DoFlowControlCall().Dispatch();
    }

    /// <summary>
    /// A cube needs a swappable coloured piece or bomb beside it, while other bombs count by
    /// themselves. A coloured piece is also tested in its own cell, so a match that is already
    /// there counts as a move.
    /// </summary>
    bool TestCell(PointI cell, bool allowNotActive)
    {
        if (grid.GetTile(cell, allowNotActive) is not { } tile || !tile.IsSwapable()) return false;
        return tile switch
        {
            BombTile { BombType: not BombType.Cube } => true,
            BombTile => CubeTest(cell.NextTop) || CubeTest(cell.NextRight) || CubeTest(cell.NextBottom) || CubeTest(cell.NextLeft),
            ColorTile => Test(cell.NextTop) || Test(cell.NextRight) || Test(cell.NextBottom) || Test(cell.NextLeft) || Test(cell),
            _ => false,
        };

        bool CubeTest(PointI to) => IsOpen(to, allowNotActive) && grid.GetTile(to, allowNotActive) is ColorTile or BombTile && grid.GetTile(to, allowNotActive: true)!.IsSwapable();

        bool Test(PointI to)
        {
            // An empty target passes, because null == false is false; only a piece that can't be
            // swapped stops the test.
            if (!IsOpen(to, allowNotActive) || grid.GetTile(to, allowNotActive)?.IsSwapable() == false) return false;
            grid.Swap(cell, to);
            // Only the target cell is tested. A match made by a displaced coloured piece is found
            // when that piece's own cell is tested. The result is stored so that the swap is
            // undone either way.
            var isMatching = tester.MatchTest(to, allowNotActive).Success;
            grid.Swap(cell, to);
            return isMatching;
        }
    }

    bool IsOpen(PointI cell, bool allowNotActive) =>
        !stageData.IsBlocked(cell) && (allowNotActive ? !stageData.IsMufflerCell(cell) : grid.IsActive(cell));

    [RequestHandler(FlowControl.Step.Shuffle)]
    void Handler(FlowControl.FlowControlRequest req) => req.ReplyAfter(MixUntilPlayable(req));

    IEnumerator MixUntilPlayable(FlowControl.FlowControlRequest req)
    {
        // When the stage is won or lost, or as good as won, no more moves are needed.
        for (var shuffleCount = 0; !stage.IsDecided; shuffleCount++)
        {
            if (!ForceShuffle && !ForceShuffleLoop && adviser.UdpateAdviseInfo())
            {
                // Matches left on the board after a shuffle are started here.
                if (shuffleCount > 0 && MatchTestAll()) req.Control = FlowControl.Control.Reset;
                break;
            }
            // While pieces still move, nothing is shuffled; this step runs again when the board rests.
            if (IsAnythingMoving()) break;
            // Cleared only past the check for moving pieces, so a forced shuffle isn't lost when
            // the step ends early.
            ForceShuffle = false;
            yield return StageInputModule.Hold();
            // The count is of shuffles done: passes 0, 1 and 2 shuffle, and if pass 3 gets here
            // the stage fails.
            if (shuffleCount == MAX_SHUFFLES)
            {
                new StageFinishDirect.DirectFinishCall { FailedByStuck = true }.Dispatch();
                req.Control = FlowControl.Control.Stop;
                yield break;
            }
            // The wait is created before the call, so an end message sent during Dispatch isn't
            // missed.
            var drawn = WaitFor.Message<StageCanvasController.DrawStuckEnd>();
            if (new StageCanvasController.DrawStuckCall().Dispatch()) yield return drawn;
            else drawn.Cancel();
            Shuffle();
            yield return WaitFor.Message<Stage.Stabled>();
        }
    }

    static bool IsAnythingMoving()
    {
        foreach (var tile in EntitySystem.Enumerable<Tile>())
            if (!tile.IsAtRest())
                return true;
        return false;
    }

    void Shuffle()
    {
        var (tryCount, isPlayable) = (0, false);
        while (!isPlayable && tryCount < StageOptions.StageShuffleRetryLimit && ShuffleOnce())
        {
            tryCount++;
            // Matches go first, because AnyPlayable would count a ready match as a move.
            isPlayable = swapMatchRemover.RemoveAll() && AnyPlayable(false);
        }
        if (Scouter.IsActive() && !isPlayable)
        {
            Scouter.ShuffleFailed();
            return;
        }
        if (!Scouter.IsActive())
        {
            EngineConsole.Info($"Shuffle try count = {tryCount}");
            foreach (var cell in swapMatchRemover.FailedCells) EngineConsole.Warning($"Match remove failed... {cell}");
        }

        FindColorTiles();
        // Outside the Scouter this also runs when the tries ran out; the last layout is kept and
        // the next pass judges it.
        foreach (var tile in shuffledTiles) tile.Relocate();
        shuffledMsg.Dispatch();
        SoundModule.PlaySound(SHUFFLE_SOUND);
    }

    /// <summary>Puts the coloured pieces into each other's cells at random, locked so that none matches before all are placed.</summary>
    bool ShuffleOnce()
    {
        FindColorTiles();
        if (shuffledTiles.Count == 0)
        {
            EngineConsole.Warning("옮길 수 있는 타일이 없음");
            return false;
        }
        shuffledCells.Clear();
        foreach (var tile in shuffledTiles) shuffledCells.Add(tile.Cell);
        grid.Lock(shuffledCells, this, silently: true);
        // All cells are emptied before any is filled, so no piece is put into a cell that another
        // still holds.
        foreach (var tile in shuffledTiles) grid.Unoccupy(tile);
        shuffledCells.Shuffle();
        for (var i = 0; i < shuffledTiles.Count; i++) grid.Occupy(shuffledTiles[i], shuffledCells[i]);
        // Shuffling only reordered the list, so these are the same cells that were locked.
        grid.Unlock(shuffledCells, this, silently: true);
        return true;
    }

    void FindColorTiles()
    {
        shuffledTiles.Clear();
        foreach (var tile in EntitySystem.Enumerable<ColorTile>())
            if (tile.IsActive())
                shuffledTiles.Add(tile);
    }
}
