using System.Collections;

namespace Workbench;

/// <summary>A script can't know which pieces will fall in, so the moves of a stage are chosen here and made with the mouse.</summary>
sealed partial class PlayRunner
{
    const float SwipeSeconds = 0.1f;

    /// <summary>Ends with the last of them begun, or sooner with the stage.</summary>
    IEnumerator Moves(int count)
    {
        var domain = GameSystem.FindDomain<StageDomain>() ?? throw Wrong("wants a stage");
        waitingFor = "the board takes no move";
        for (var last = domain.TurnCounter.CurrentTurn + (long)count; domain.TurnCounter.CurrentTurn < last && !domain.Stage.IsFinished;)
        {
            yield return null;
            if (!domain.Stage.IsStable || !StageInputModule.IsEnabled || !domain.Adviser.GetMoves().Any()) continue;
            var turn = domain.TurnCounter.CurrentTurn;
            var (cell, dir) = domain.Adviser.GetMoves().MaxBy(Worth);
            IEnumerator[] gestures = dir == PointI.Zero ? [Click(OnScreen(cell)), Click(OnScreen(cell))] : [Drag(OnScreen(cell), OnScreen(cell + dir), SwipeSeconds)];
            foreach (var gesture in gestures)
                while (gesture.MoveNext())
                    yield return null;
            if (domain.TurnCounter.CurrentTurn > turn) stepBegan = Time.UnscaledNow;
        }

        Vector2 OnScreen(PointI cell) => domain.CameraController.Camera.WorldToScreen(Coordinates.CellToWorld(cell)).AsVector2();
    }

    /// <summary>A piece that a goal asks for, else a bomb.</summary>
    static int Worth((PointI Cell, PointI Dir) move) =>
        EntitySystem.GetSnapshotList<Objective>().Exists(goal => !goal.IsCompleted && goal.GetScoreCells([move.Cell], [move.Cell], DestroyType.Match).Count > 0) ? 2
        : move.Dir == PointI.Zero ? 1
        : 0;
}
