/*
 * Defines a table whose rows link an EventId to items and a notice.
 */
namespace Varnok;

public class EventRewardTable : GameTable<EventRewardRow>;

public class EventRewardRow : TableRow
{
    public string EventId = "";
    public int Kind;
    public List<string> ServerItem = [];
    public List<string> CostumeItem = [];
    public string NoticeText = "";
}
