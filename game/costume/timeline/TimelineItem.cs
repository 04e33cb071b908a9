namespace Varnok;

/// <summary>The moment at which the story offers a costume.</summary>
public enum OpenCondition { ChapterUnlock, ChapterClear, EpisodeClear }

/// <summary>How the player gets a costume: to buy it (Unlock), or for free (Collect).</summary>
public enum OpenType { Unlock, Collect }

/// <summary>A costume that the story brings, with its quest.</summary>
public class TimelineItem
{
    public CostumeItem Item;
    public string QuestId = "";
    public OpenCondition OpenCondition;
    public OpenType OpenType;
}
