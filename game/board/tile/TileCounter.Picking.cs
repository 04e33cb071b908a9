namespace Varnok;

// Picks colours by how often they are on the board. Returned lists are overwritten by the next pick.
public partial class TileCounter
{
    readonly List<TileColor> tempMostList = [];
    readonly List<TileColor> tempRandomList = [];

    /// <summary>Returns the most frequent colour, or several when they are equally frequent.</summary>
    public List<TileColor> GetMostColors(HashSet<TileColor>? ignore = null)
    {
        tempMostList.Clear();
        var most = 0;
        foreach (var item in colorCountList)
        {
            if (item.Count == 0 || item.Count < most) break;
            if (ignore?.Contains(item.Color) == true) continue;
            most = item.Count;
            tempMostList.Add(item.Color);
        }
        return tempMostList;
    }

    public TileColor PickMostColor(HashSet<TileColor>? ignore = null) =>
        GetMostColors(ignore).Count > 0 ? PickRandom(tempMostList) : PickRandomColor(ignore);

    /// <summary>Picks the most frequent colour without chance, so that the same board always gives the same one.</summary>
    public TileColor PickMostColorByColorOrder(HashSet<TileColor>? ignore = null) =>
        GetMostColors(ignore).Count > 0 ? tempMostList[0] : PickColorByColorOrder(ignore);

    public List<TileColor> GetExistsColors(HashSet<TileColor>? ignore = null)
    {
        tempRandomList.Clear();
        foreach (var item in colorCounts)
            if (item.Count > 0 && ignore?.Contains(item.Color) != true)
                tempRandomList.Add(item.Color);
        return tempRandomList;
    }

    /// <summary>Picks a random colour that is on the board; if none is, as after two combined cubes, one that the stage uses.</summary>
    public TileColor PickRandomColor(HashSet<TileColor>? ignore = null)
    {
        if (FindColors(ignore)) return PickRandom(tempRandomList);
        EngineConsole.Info("선택 가능한 색상 없음 -> 랜덤 지정");
        return stageData.RandomPickUsableTileColor();
    }

    public TileColor PickColorByColorOrder(HashSet<TileColor>? ignore = null)
    {
        if (FindColors(ignore)) return tempRandomList[0];
        EngineConsole.Info("선택 가능한 색상 없음 -> 기본 색상중 첫번째");
        return stageData.PickUsableTileColorByColorOrder();
    }

    static TileColor PickRandom(List<TileColor> colors) => colors[EngineRandom.Range(0, colors.Count)];

    /// <summary>Finds the colours on the board. When only ignored ones are left, it returns these rather than none.</summary>
    bool FindColors(HashSet<TileColor>? ignore) => GetExistsColors(ignore).Count > 0 || ignore != null && GetExistsColors().Count > 0;
}
