namespace Varnok;

public class ChapterTable : GameTable<ChapterRow>;

/// <summary>One chapter of the story.</summary>
public class ChapterRow : TableRow
{
    public int ChapterNum;
    public string Title = "";
    public string EndingTemplate = "";
    public string StartRegionId = "";
}
