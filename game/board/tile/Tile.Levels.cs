namespace Varnok;

// The part of a piece that serves kinds which take several hits.
public abstract partial class Tile
{
    /// <summary>Shows and announces a hit that took a level but left the piece on the board.</summary>
    protected void TakeHit(string hitSound, EntityBase orderEntity, DestroyType dType, PointI cell)
    {
        DestroyOrExileCell = cell;
        Animator.PlayTremble();
        if (hitSound.Length > 0) SoundModule.PlaySound(hitSound);
        DispatchStillAlive(orderEntity, dType, cell);
    }

    /// <summary>Sends a new message each time, not the shared one, which a handler needs when it destroys the piece.</summary>
    protected void DispatchStillAlive(EntityBase orderEntity, DestroyType dType, PointI cell) =>
        Dispatch(new Destroyed { OrderEntity = orderEntity, StillAlive = true, DestroyCell = cell, DestroyType = dType });

    /// <summary>Shows the sprite of the level, if the view has one for each.</summary>
    protected void ShowLevel(int level) => (View as MultiSpriteTileView)?.ToggleActive(Math.Max(0, level - 1));
}
