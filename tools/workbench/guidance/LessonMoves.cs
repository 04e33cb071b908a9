namespace Workbench;

/// <summary>Judges whether what a lesson lets its pupil do also helps to win the stage.</summary>
sealed class LessonMoves(StageDomain domain)
{
    /// <summary>The last step that set pieces in motion, and what the goals lacked before it.</summary>
    StageTutorialAction? last;
    int missing;

    /// <summary>The first step that helped no goal, in words.</summary>
    public string? Waste { get; private set; }

    /// <summary>Call it at the beginning of each step, and once more without one when the board rests after the last.</summary>
    public void Judge(StageTutorialAction? next)
    {
        var before = missing;
        missing = EntitySystem.GetSnapshotList<Objective>().Sum(goal => goal.GetPieceCount());
        if (last != null && missing == before) Waste ??= $"step {last.Id} brings no goal nearer";
        last = next is { MovesBoard: true } ? next : null;
        if (next != null && FindCubesColor(next) is { } color && !IsWanted(color)) Waste ??= $"step {next.Id} spends the cube on {color}";
    }

    /// <summary>Of the piece that the step swaps with a cube.</summary>
    TileColor? FindCubesColor(StageTutorialAction step)
    {
        var pieces = step.ControlCells.ConvertAll(cell => domain.Grid.GetTile(cell));
        return pieces.Exists(piece => piece is BombTile { BombType: BombType.Cube }) ? pieces.OfType<ColorTile>().FirstOrDefault()?.TileColor : null;
    }

    static bool IsWanted(TileColor color)
    {
        var goals = EntitySystem.GetSnapshotList<ColorObjective>();
        return goals.Count == 0 || goals.Exists(goal => goal.ObjectiveColor == color);
    }
}
