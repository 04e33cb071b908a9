namespace Varnok;

/// <summary>A piece that covers several cells and never moves. It can only be placed, not fall in.</summary>
public abstract class ExtendedTile : Tile
{
    public override bool IsSwapable() => false;
    public override bool IsDroppable() => false;
    public override bool Deploy(PointI cell, PointI from, float initialVelocity, float initialTrip, DropAnimation.Option options) => RefuseToFallIn();

    internal static bool RefuseToFallIn()
    {
        EngineConsole.Warning("Extended Tile은 이 방법으로 배치할 수 없습니다.");
        return false;
    }
}

/// <summary>A piece with levels that covers several cells and never moves.</summary>
public abstract class ExtendedLevelTile : LevelTile
{
    public override bool IsSwapable() => false;
    public override bool IsDroppable() => false;
    public override bool Deploy(PointI cell, PointI from, float initialVelocity, float initialTrip, DropAnimation.Option options) => ExtendedTile.RefuseToFallIn();
}

/// <summary>A piece with slots that covers several cells and never moves.</summary>
public abstract class ExtendedMultiHitTile : MultihitTile
{
    public override bool IsSwapable() => false;
    public override bool IsDroppable() => false;
    public override bool Deploy(PointI cell, PointI from, float initialVelocity, float initialTrip, DropAnimation.Option options) => ExtendedTile.RefuseToFallIn();
}
