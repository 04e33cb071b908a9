namespace Varnok;

/// <summary>When the story offers a costume.</summary>
public enum OpenCondition { ChapterUnlock, ChapterClear, EpisodeClear }

/// <summary>As what it comes: to be bought, or as the player's own.</summary>
public enum OpenType { Unlock, Collect }

/// <summary>A costume of the story, with the quest that brings it.</summary>
public class TimelineItem
{
    public CostumeItem Item;
    public string QuestId = "";
    public OpenCondition OpenCondition;
    public OpenType OpenType;
}
