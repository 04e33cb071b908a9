namespace Varnok;

/// <summary>Removes a ready match by replacing one piece with a new one, in a colour that no neighbour has.</summary>
public class ReplaceMatchRemover : MatchRemover
{
    protected override bool OnRemove(ColorTile tile)
    {
        var (cell, colors) = (tile.Cell, FindFreeColors(tile.Cell));
        if (colors.Count == 0) return false;
        var color = colors[EngineRandom.Range(0, colors.Count)];
        return tile.Exile(this, Tile.DestroyAnimation.None) && EntityPool<ColorTile>.SpawnSetup(color)!.Deploy(cell);
    }
}
