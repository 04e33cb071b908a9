namespace Varnok;

/// <summary>What explosions share that begin with two bombs swapped into each other.</summary>
public abstract partial class Bomb
{
    /// <summary>The second bomb flies into the first one's cell.</summary>
    protected void Swallow(PointI other, bool compeletely = false) =>
        DestroyTile(other, Tile.DestroyAnimation.Focus, to: Cell, unlock: false, forceTriggerBomb: false, compeletely);

    /// <summary>
    /// A round bomb with a level to spare outlasts the blast, in the first cell, whichever of the two it was. The second is left with one level.
    /// </summary>
    /// <returns>The tile that will stay, if any.</returns>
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
