namespace Varnok;

// The part of an explosion that serves those which begin with two bombs swapped with each other.
public abstract partial class Bomb
{
    /// <summary>Lets the second bomb fly into the cell of the first.</summary>
    protected void Swallow(PointI other, bool compeletely = false) =>
        DestroyTile(other, Tile.DestroyAnimation.Focus, to: Cell, unlock: false, forceTriggerBomb: false, compeletely);

    /// <summary>
    /// Keeps a round bomb that has a level to spare, always in the first cell, whichever of the two it was. The second bomb is left
    /// with one level.
    /// </summary>
    /// <returns>The bomb that stays on the board after the explosion; null when none does.</returns>
    protected BombTile? KeepSpareRoundBomb(PointI other)
    {
        var (tile, otherTile) = (Grid.GetTile<BombTile>(Cell), Grid.GetTile<BombTile>(other));
        var bombRemain = tile?.Level > 1 || otherTile?.Level > 1;
        otherTile?.SetLevel(1);
        if (!bombRemain || tile == null) return null;
        if (tile.BombType == BombType.Round) return tile;
        tile.UpdateBombType(BombType.Round);
        tile.AddLevel(1);
        return tile;
    }
}
