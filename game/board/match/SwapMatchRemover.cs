namespace Varnok;

/// <summary>Removes a ready match by exchanging one piece with another on the board, so that neither touches its own colour.</summary>
public class SwapMatchRemover : MatchRemover
{
    readonly List<PointI> partners = [];

    protected override bool OnRemove(ColorTile tile)
    {
        if (FindPartner(tile.Cell, tile.TileColor) is not { } partner) return false;
        Grid.Swap(tile.Cell, partner);
        return true;
    }

    /// <summary>Picks a random cell that can take the colour and whose own colour fits here; null when there is none.</summary>
    PointI? FindPartner(PointI cell, TileColor color)
    {
        partners.Clear();
        foreach (var other in Grid.ActiveCells)
            if (other != cell && Grid.GetTile<ColorTile>(other) != null && FindFreeColors(other).Contains(color))
                partners.Add(other);
        partners.Shuffle();
        var freeColors = FindFreeColors(cell);
        foreach (var partner in partners)
            if (freeColors.Contains(Grid.GetTile<ColorTile>(partner)!.TileColor))
                return partner;
        return null;
    }
}
