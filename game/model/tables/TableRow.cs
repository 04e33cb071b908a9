namespace Varnok;

/// <summary>A row of a game table. Rows are read-only once the game has started.</summary>
public abstract class TableRow
{
    public string Id = "";
}
