/*
 * Defines the chapter table, whose columns GameTable takes from ChapterRow's public fields.
 */
namespace Varnok;

public class ChapterTable : GameTable<ChapterRow>;

public class ChapterRow : TableRow
{
    public int ChapterNum;
    public string Title = "";
    public string EndingTemplate = "";
    public string StartRegionId = "";
}
