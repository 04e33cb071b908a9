namespace Varnok;

/// <summary>A goal to collect pieces of one colour.</summary>
public class ColorObjective : CollectableObjective
{
    public TileColor ObjectiveColor { get; private set; }

    public override bool CanWaitForIcecream => true;

    /// <summary>Returns the effect that follows a flying piece of the colour.</summary>
    public static string GetTrail(TileColor color) => "FX/Template/FX_block_" + color switch
    {
        TileColor.Red => "red",
        TileColor.Green => "green",
        TileColor.Yellow => "yellow",
        TileColor.Magenta => "pink",
        _ => "blue"
    } + "_get";

    /// <summary>Counts the colour's pieces on the board; in the last scene what is still missing, as new ones keep falling in.</summary>
    public override int GetSceneObjectiveCount(FindOptions options)
    {
        if (IsLastScene) return RemainCount;
        var count = 0;
        foreach (var tile in Grid.GetTiles<ColorTile>(true, options))
            if (IsObjectiveTile(tile))
                count++;
        return count;
    }

    protected override bool OnSetup(ObjectiveInfo info)
    {
        if (info.ObjectiveType is not (ObjectiveType.Color or ObjectiveType.Group)) return false;
        AddCollectSound("FlowerPotCount");
        ObjectiveColor = info.ObjectiveType == ObjectiveType.Group ? StageData.GetGroupColor(info.ObjectiveColor) : (TileColor)info.ObjectiveColor;
        if (!base.OnSetup(info)) return false;
        if (TargetItem != null) TargetItem.CollectingEffectName = GetTrail(ObjectiveColor);
        return true;
    }

    protected override bool IsObjectiveTile(Tile tile) => tile is ColorTile colorTile && colorTile.TileColor == ObjectiveColor;

    /// <summary>Returns the score for a hit. A piece inside an overlay must be freed first, so the hit is worth less.</summary>
    protected override AutoPlay.Score GetScoreType(Tile tile) =>
        IsObjectiveTile(tile) ? AutoPlay.Score.Objective
        : tile is ContainableOverlayTile overlay && overlay.ContainsColorTile(ObjectiveColor) ? AutoPlay.Score.Destory
        : AutoPlay.Score.None;

    /// <summary>Finds the targets: first free pieces, then those in ice and under pins.</summary>
    protected override void FindTargets()
    {
        foreach (var tile in EntitySystem.Enumerable<ColorTile>())
            if (IsObjectiveTile(tile))
                AddTarget(tile);
        foreach (var overlay in EntitySystem.Enumerable<ContainableOverlayTile>())
            if (overlay.ContainsColorTile(ObjectiveColor))
                AddTarget(overlay, 1);
    }

    [Makes(ObjectiveType.Color), Makes(ObjectiveType.Group)]
    static ColorObjective Make() => new();

    [Handler]
    void Handler(Tile.Destroyed msg)
    {
        if (IsObjectiveTile(msg.Tile)) Collect(msg.DestroyCell, msg.OrderEntity);
    }
}
