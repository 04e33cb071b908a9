namespace Varnok;

/// <summary>A goal to set off a number of bombs of certain kinds.</summary>
public class BombObjective : Objective
{
    static readonly (Attribute Flag, BombType Bomb, SpawnTile Spawned)[] kinds =
    [
        (Attribute.Plane, BombType.Homing, SpawnTile.Homing),
        (Attribute.Straight, BombType.Horizontal, SpawnTile.Horizontal),
        (Attribute.Straight, BombType.Vertical, SpawnTile.Vertical),
        (Attribute.Round, BombType.Round, SpawnTile.Round),
        (Attribute.Cube, BombType.Cube, SpawnTile.Cube)
    ];

    /// <summary>The kinds of bombs that count. A stage file has their sum in place of a colour.</summary>
    [Flags]
    public enum Attribute { Plane = 1, Straight = 2, Round = 4, Cube = 8 }

    public Attribute ValidBombs => (Attribute)Info.ObjectiveColor;

    public override bool CanWaitForIcecream => true;

    /// <summary>Returns the name of the goal's picture, such as "plane_round".</summary>
    public static string GetSpriteFileName(ObjectiveInfo info) =>
        string.Join('_', Enum.GetValues<Attribute>().Where(flag => ((int)flag & info.ObjectiveColor) != 0)).ToLowerInvariant();

    public override bool IsTargetBomb(BombType bombType)
    {
        foreach (var (flag, bomb, _) in kinds)
            if (bomb == bombType)
                return (ValidBombs & flag) != 0;
        return false;
    }

    /// <summary>Counts the bombs on the board; in the last scene what is still missing, since players can always make new bombs.</summary>
    public override int GetSceneObjectiveCount(FindOptions options) =>
        IsLastScene ? RemainCount : Grid.GetTiles<BombTile>(recursive: false, options).Count(IsTarget);

    protected override bool OnSetup(ObjectiveInfo info)
    {
        ObjectiveSpawnTile.UnionWith(from kind in kinds where ((int)kind.Flag & info.ObjectiveColor) != 0 select kind.Spawned);
        return base.OnSetup(info);
    }

    protected override AutoPlay.Score GetScoreType(Tile tile) => tile is BombTile ? AutoPlay.Score.Objective : AutoPlay.Score.None;

    protected override void FindTargets()
    {
        foreach (var tile in EntitySystem.Enumerable<BombTile>())
            if (IsTarget(tile))
                AddTarget(tile);
    }

    bool IsTarget(Tile tile) => tile is BombTile bomb && IsTargetBomb(bomb.BombType);

    [Makes(ObjectiveType.Bomb)]
    static BombObjective Make() => new();

    [Handler]
    void Handler(Tile.Destroyed msg)
    {
        if (IsTarget(msg.Tile) && !msg.StillAlive) Count();
    }
}
