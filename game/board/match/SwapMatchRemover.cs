namespace Varnok;

/// <summary>Exchanges a piece that matches with one elsewhere, so that both lie among other colours.</summary>
public class SwapMatchRemover : MatchRemover
{
    readonly List<PointI> partners = [];

    protected override void OnRemove()
    {
        for (var x = 0; x < Grid.Size.x; x++)
            for (var y = Grid.Size.y - 1; y >= 0; y--)
            {
                var cell = new PointI(x, y);
                if (Grid.GetTile<ColorTile>(cell, false) is not { } tile || !IsMatchable(cell)) continue;
                if (FindPartner(cell, tile.TileColor) is { } partner) Grid.Swap(cell, partner);
                else FailedCells.Add(cell);
            }
    }

    /// <summary>A random cell that can take the colour and whose own colour can come here.</summary>
    PointI? FindPartner(PointI cell, TileColor color)
    {
        partners.Clear();
        foreach (var other in Grid.ActiveCells)
            if (other != cell && Grid.GetTile<ColorTile>(other, false) != null && FindFreeColors(other).Contains(color))
                partners.Add(other);
        partners.Shuffle();
        var freeColors = FindFreeColors(cell);
        foreach (var partner in partners)
            if (freeColors.Contains(Grid.GetTile<ColorTile>(partner, false)!.TileColor))
                return partner;
        return null;
    }
}
