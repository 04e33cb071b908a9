using Varnok.Model;

namespace Varnok;

/// <summary>The scripted lesson of a stage.</summary>
public class StageTutorialInfo
{
    /// <summary>The side of its cell on which an arrow stands.</summary>
    public static readonly PointI[] DIRECTIONS = [PointI.Top, PointI.Bottom, PointI.Right, PointI.Left];

    /// <summary>Where a hand or a hinted piece goes.</summary>
    public static readonly PointI[] DIRECTIONS_WITH_CENTER = [PointI.Zero, .. DIRECTIONS];

    /// <summary>Lessons or main stages that make this one needless.</summary>
    public List<string> ClearedStageId = [];

    /// <summary>Also learned when the stage is lost.</summary>
    public bool TurnOver;
    public List<StageTutorialAction> Actions = [];

    /// <summary>The cells with their directions, but for those whose direction the table lacks.</summary>
    public static IEnumerable<(PointI Cell, PointI Dir)> Resolve(List<StageTutorialAction.DirCell> cells, PointI[] directions) =>
        from cell in cells where cell.Direction >= 0 && cell.Direction < directions.Length select (cell.Position, directions[cell.Direction]);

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
