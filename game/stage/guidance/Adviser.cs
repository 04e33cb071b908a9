/*
 * Picks one of the board's known moves and shows it as a hint after a wait, or hands the moves to
 * the automatic player. StartAdvise runs the Advise chore only while hints are active and the
 * stage is stable; Advise then picks a swap or a bomb and displays it through ShowTile and the
 * background. StopAdvise undoes both the wait and the display, using the tiles remembered in
 * recommendTiles. Tutorial messages switch hints off and on and reuse the same display for their
 * own cells.
 */
using System.Collections;

namespace Varnok;

/// <summary>Knows all moves on the board, and shows a good one when the player hesitates.</summary>
public partial class Adviser : ResettableEntity
{
    static readonly (PointI Dir, Func<AdviseInfo, MatchTestResult> Result)[] swaps =
        [(PointI.Top, info => info.Top), (PointI.Right, info => info.Right), (PointI.Bottom, info => info.Bottom), (PointI.Left, info => info.Left)];

    readonly AdviseInfoUpdated adviseInfoUpdatedMsg = new();
    readonly List<PointI> hintCells = [];
    readonly List<Tile> recommendTiles = [];

    [Injection] readonly StageData stageData = null!;
    [Injection] readonly Grid grid = null!;
    [Injection] readonly MatchTester tester = null!;
    [PostInjection] readonly Background? background;
    [PostInjection] readonly Stage stage = null!;
    [Managed] Chore? adviseChore;
    AutoPlay autoPlay = null!;

    public class AdviseInfoUpdated : MessageBase;

    /// <summary>Whether the player gets hints.</summary>
    public bool IsActive { get; private set; }

    /// <param name="startAdvise">Whether to start the wait for a hint at once if the board rests.</param>
    public void SetActive(bool active, bool startAdvise)
    {
        // A repeated call with the same state does nothing, so it neither stops a shown hint nor
        // starts a new wait.
        if (IsActive == active) return;
        IsActive = active;
        if (!active) StopAdvise();
        else if (startAdvise) StartAdvise();
    }

    public void StartAdvise()
    {
        // A running chore is left alone, so repeated calls don't restart the delay.
        if (IsActive && stage.IsStable && moves.Count > 0 && stage.RemainActionCount > 0 && !adviseChore!.IsExecuting) adviseChore.Execute();
    }

    public void StopAdvise()
    {
        adviseChore!.Cancel();
        background?.StopRecommend();
        // A tile may have left the board while its hint was showing, so only active ones are told
        // to stop.
        foreach (var tile in recommendTiles)
            if (tile.IsActive())
                tile.Animator.StopRecommend();
        recommendTiles.Clear();
    }

    /// <summary>Makes a move for the player, if the board takes moves now.</summary>
    public void AutoPlay()
    {
        if (stage.IsStable && StageInputModule.IsEnabled) autoPlay.PlayOnce(moves);
    }

    /// <summary>Returns the move that the automatic player would make; null when there is none.</summary>
    public (PointI Cell, PointI Direction)? GetBestPlay() => autoPlay.GetBestPlay(moves, log: false);

    protected override bool OnSetup()
    {
        autoPlay = EntityPool<AutoPlay>.SpawnSetup()!;
        adviseChore = Chore.Create(Advise);
        IsActive = false;
        return true;
    }

    protected override void OnCleanup()
    {
        autoPlay.Cleanup();
        recommendTiles.Clear();
        dirtyCells.Clear();
        ClearMoves();
    }

    IEnumerator Advise()
    {
        // StopAdvise can cancel during this wait. The moves are read only afterwards, so the
        // choice fits the board as it is then.
        yield return WaitFor.GameSeconds(StageOptions.AdviseDelay);
        var (best, bestCell, bestDir) = (default(MatchTestResult), PointI.Zero, PointI.Zero);
        PointI? bombCell = null;
        foreach (var (cell, info) in moves)
        {
            if (info.IsBomb)
            {
                // Later bombs are favoured: with a fair coin, three bombs are chosen with chances
                // 1/4, 1/4 and 1/2.
                if (bombCell == null || RandomEx.CoinToss()) bombCell = cell;
            }
            // Swaps are only compared until a bomb is found. The best of them is then still preferred to the bomb.
            else if (bombCell == null)
                foreach (var (dir, resultOf) in swaps)
                    if (IsBetter(best, resultOf(info)))
                        (best, bestCell, bestDir) = (resultOf(info), cell, dir);
        }
        if (best.Success) ShowSwap(best, bestCell, bestDir);
        else if (bombCell is { } bomb) ShowBomb(bomb);
        else EngineConsole.Info("Advise Fail...");
    }

    /// <summary>
    /// A positive comparison means that next wins. Ties are tossed, so equal swaps don't always
    /// give the same hint.
    /// </summary>
    static bool IsBetter(MatchTestResult best, MatchTestResult next) => best.Compare(next) switch { > 0 => true, < 0 => false, _ => RandomEx.CoinToss() };

    /// <summary>Animates a hint: the piece to move nudges in its direction, and the pieces that it would match pulse.</summary>
    void ShowSwap(MatchTestResult result, PointI cell, PointI dir)
    {
        result.GetTiles(hintCells);
        ShowTile(cell, dir);
        // The target cell still holds the piece that would be swapped away, so it doesn't pulse.
        // For cell (2,4) and direction (1,0), (3,4) is skipped here.
        foreach (var other in hintCells)
            if (other != cell + dir)
                ShowTile(other, PointI.Zero);
        background?.StartRecommend(hintCells);
    }

    void ShowBomb(PointI cell)
    {
        if (grid.GetTile(cell) is not BombTile) return;
        ShowTile(cell, PointI.Zero);
        background?.StartRecommend([cell]);
    }

    void ShowTile(PointI cell, PointI dir)
    {
        if (grid.GetTile(cell) is not { } tile) return;
        tile.Animator.PlayRecommend(dir);
        recommendTiles.Add(tile);
    }

    [Handler]
    void Handler(Stage.Unstabled msg)
    {
        // Hints of a tutorial are shown while IsActive is false, so they stay when the board
        // starts to move.
        if (IsActive) StopAdvise();
    }

    [Handler] void Handler(StageFinishDirect.StageClearProcessing msg) => SetActive(false, false);
    [Handler] void Handler(Stage.ClearReserved msg) => SetActive(false, false);
    [Handler] void Handler(StageTutorial.TutorialDelayBegin msg) => SetActive(false, false);
    [Handler] void Handler(StageTutorial.TutorialDelayEnd msg) => SetActive(true, msg.StartAdvise);

    [Handler]
    void Handler(StageTutorial.RecommendBegin msg)
    {
        SetActive(false, false);
        foreach (var (cell, dir) in msg.Cells) ShowTile(cell, dir);
        // The glow marks where each piece would land. Two pieces may share a destination, which
        // must glow only once.
        background?.StartRecommend(msg.Cells.Select(hint => hint.Key + hint.Value).Distinct());
    }

    [Handler]
    void Handler(StageTutorial.RecommendEnd msg)
    {
        // RecommendBegin left the adviser inactive, and SetActive(true) clears nothing, so the
        // tutorial's hints are removed here first.
        StopAdvise();
        SetActive(true, msg.StartAdvise);
    }

    [RequestHandler(FlowControl.Step.ActiveAdviser)]
    void Handler(FlowControl.FlowControlRequest req)
    {
        try
        {
            if (ScouterOptions.EnableAutoPlay) AutoPlay();
            else StartAdvise();
        }
        finally
        {
            // The reply is sent even if advising throws, so the requester still gets its answer.
            req.Reply();
        }
    }
}
