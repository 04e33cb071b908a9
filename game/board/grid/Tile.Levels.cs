namespace Varnok;

public abstract partial class Tile
{
    /// <summary>For pieces that take several hits: takes a level, and true when one is left. Whoever destroys completely takes all.</summary>
    protected bool Survives(ref int level, string hitSound, EntityBase orderEntity, DestroyType dType)
    {
        if (DestroyingCompeletely) return false;
        level = Math.Max(0, level - 1);
        ShowLevel(level);
        if (level == 0) return false;
        LaunchFragment(level);
        TakeHit(hitSound, orderEntity, dType);
        return true;
    }

    /// <summary>Trembles, and tells of a hit that didn't end the piece.</summary>
    protected void TakeHit(string hitSound, EntityBase orderEntity, DestroyType dType)
    {
        Animator.PlayTremble();
        SoundModule.PlaySound(hitSound, 1, 0);
        // Not the piece's own message: what is sent in answer may destroy the piece.
        Dispatch(new Destroyed { OrderEntity = orderEntity, StillAlive = true, DestroyCell = Cell, DestroyType = dType });
    }

    /// <summary>A view with several sprites has one for each level.</summary>
    protected void ShowLevel(int level) => (View as MultiSpriteTileView)?.ToggleActive(Math.Max(0, level - 1));
}
