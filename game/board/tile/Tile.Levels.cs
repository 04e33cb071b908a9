namespace Varnok;

/// <summary>What pieces share that take several hits.</summary>
public abstract partial class Tile
{
    /// <summary>Trembles, and tells of a hit that didn't end the piece.</summary>
    protected void TakeHit(string hitSound, EntityBase orderEntity, DestroyType dType, PointI cell)
    {
        DestroyOrExileCell = cell;
        Animator.PlayTremble();
        if (hitSound.Length > 0) SoundModule.PlaySound(hitSound);
        DispatchStillAlive(orderEntity, dType, cell);
    }

    /// <summary>A message of its own each time: what is sent in answer may destroy the piece.</summary>
    protected void DispatchStillAlive(EntityBase orderEntity, DestroyType dType, PointI cell) =>
        Dispatch(new Destroyed { OrderEntity = orderEntity, StillAlive = true, DestroyCell = cell, DestroyType = dType });

    /// <summary>A view with several sprites has one for each level.</summary>
    protected void ShowLevel(int level) => (View as MultiSpriteTileView)?.ToggleActive(Math.Max(0, level - 1));
}
