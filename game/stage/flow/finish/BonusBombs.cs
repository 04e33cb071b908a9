using System.Collections;

namespace Varnok;

/// <summary>Turns plain pieces into bombs, when the player has bought more moves or has won with moves left.</summary>
static class BonusBombs
{
    const string BOMB_CREATE_SOUND = "BonusCreate";

    /// <summary>Picks the cell of a random colour piece that rests and can be replaced; null when there is none.</summary>
    public static PointI? PickCell(Grid grid) => RandomEx.Range(EntitySystem.GetSnapshotList<ColorTile>()
        .FindAll(tile => tile.IsActive() && tile.IsAtRest() && !grid.IsLocked(tile.Cell)))?.Cell;

    public static IEnumerator Deploy(Stage stage, Grid grid, PointI cell, BombType bombType)
    {
        var tile = grid.GetTile(cell)!;
        grid.Lock(cell, stage);
        if (!tile.Destroy(stage, DestroyType.Self, Tile.DestroyAnimation.Fade)) tile.Exile(stage, Tile.DestroyAnimation.None);
        while (grid.GetTile(cell) == tile) yield return WaitFor.Update();

        SoundModule.PlaySound(BOMB_CREATE_SOUND);
        HapticModule.TriggerHaptic(HapticType.DeployBomb, delay: 0);
        BombTile.Spawn(bombType).Deploy(cell);
        FXPlayer.PlayOneShot("FX/Template/Fx_item_creat_01", Coordinates.CellToWorld(cell), time: 0.5f, "2DRoot");
        grid.Unlock(cell, stage);
    }
}
