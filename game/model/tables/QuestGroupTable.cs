namespace Varnok;

public class QuestGroupTable : GameTable<QuestGroupRow>;

/// <summary>A variant of an episode's quests, and the players to whom it is offered.</summary>
public class QuestGroupRow : TableRow
{
    public int ChapterNum;
    public int EpisodeNum;
    public DateTime EntryStartTime;
    public DateTime EntryEndTime;
    public List<string> CountryCode = [];

    /// <summary>The last digits of the account serial numbers to which the group is offered.</summary>
    public List<string> LastQosnDigit = [];
}
