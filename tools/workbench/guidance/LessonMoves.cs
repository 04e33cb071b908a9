namespace Workbench;

/// <summary>Checks whether the moves that a lesson demands also help to win the stage.</summary>
sealed class LessonMoves(StageDomain domain)
{
    /// <summary>The last step that moved pieces; <see cref="missing"/> is what the goals lacked before it.</summary>
    StageTutorialAction? last;
    int missing;

    /// <summary>What the first useless step does wrong; null when all steps help.</summary>
    public string? Waste { get; private set; }

    /// <summary>Judges the step before the given one; call it when a step begins, and with null when the last one is over.</summary>
    public void Judge(StageTutorialAction? next)
    {
        var before = missing;
        missing = EntitySystem.GetSnapshotList<Objective>().Sum(goal => goal.GetPieceCount());
        if (last != null && missing == before) Waste ??= $"step {last.Id} brings no goal nearer";
        last = next is { MovesBoard: true } ? next : null;
        if (next != null && FindCubesColor(next) is { } color && !IsWanted(color)) Waste ??= $"step {next.Id} spends the cube on {color}";
    }

    /// <summary>The colour of the piece that the step swaps with a cube; null when it swaps none.</summary>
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
