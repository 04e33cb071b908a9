namespace Varnok;

/// <summary>Shows stars around a hat or gift box while it is visible in the current scene.</summary>
sealed class IdleSparkle
{
    static readonly Vector3 foot = new(0, -0.39f, 0);

    FXPlayer? idleFx;

    /// <summary>Starts or stops the stars, depending on where the piece is.</summary>
    public void Check(Tile tile, Grid grid, Muffler muffler)
    {
        var isAvailable = tile.IsDeployed() && grid.IsInsideActiveArea(tile.Cell) && !muffler.IsMufflerCell(tile.Cell);
        if (!isAvailable) Stop();
        else if (idleFx == null && !Scouter.IsActive()) Play(tile.View);
    }

    public void Stop() => EntityPool.Despawn(ref idleFx);

    void Play(TileView view)
    {
        idleFx = FXPlayer.Spawn("FX/Template/Fx_magic_hat_idle_01", foot, "2DRoot");
        if (idleFx.Fx is { } fx) view.AddToSprite(fx);
        idleFx.Run();
    }
}
