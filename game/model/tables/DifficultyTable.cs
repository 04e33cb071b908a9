namespace Varnok;

public class DifficultyTable : GameTable<DifficultyRow>;

/// <summary>A named range of difficulty levels.</summary>
public class DifficultyRow : TableRow
{
    public int From;
    public int To;
}
