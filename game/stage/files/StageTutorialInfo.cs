using Varnok.Model;

namespace Varnok;

/// <summary>The lesson of a stage, step by step.</summary>
public class StageTutorialInfo
{
    /// <summary>The directions for arrows: the side of the cell on which the arrow is.</summary>
    public static readonly PointI[] DIRECTIONS = [PointI.Top, PointI.Bottom, PointI.Right, PointI.Left];

    /// <summary>The directions for hands and hints: where the hand or piece moves; the first one stays in place.</summary>
    public static readonly PointI[] DIRECTIONS_WITH_CENTER = [PointI.Zero, .. DIRECTIONS];

    /// <summary>The ids of lessons or main stages after which this lesson isn't needed any more.</summary>
    public List<string> ClearedStageId = [];

    /// <summary>Whether the lesson counts as learned even when the stage is lost.</summary>
    public bool TurnOver;
    public List<StageTutorialAction> Actions = [];

    /// <summary>Returns the cells with their directions, without those whose direction isn't in the table.</summary>
    public static IEnumerable<(PointI Cell, PointI Dir)> Resolve(List<StageTutorialAction.DirCell> cells, PointI[] directions)
    {
        foreach (var cell in cells)
            if (cell.Direction >= 0 && cell.Direction < directions.Length)
                yield return (cell.Position, directions[cell.Direction]);
    }

    public StageTutorialInfo Clone() => new() { ClearedStageId = [.. ClearedStageId], TurnOver = TurnOver, Actions = Actions.ConvertAll(step => step.Clone()) };

    public void Clear()
    {
        ClearedStageId.Clear();
        TurnOver = false;
        Actions.Clear();
    }

    internal static void Members(SavedMembers file, ref StageTutorialInfo info)
    {
        file.RequiredList("ClearedStageId", info.ClearedStageId);
        file.Value("TurnOver", ref info.TurnOver);
        file.Records("Actions", info.Actions, StageTutorialAction.Members);
    }
}
