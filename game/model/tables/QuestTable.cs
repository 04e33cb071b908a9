namespace Varnok;

public class QuestTable : GameTable<QuestRow>;

/// <summary>One wish of somebody in town, paid with stars.</summary>
public class QuestRow : TableRow
{
    /// <summary>Empty or "default" for what everybody plays.</summary>
    public string QuestGroupId = "";
    public int ChapterNum;
    public int EpisodeNum;
    public int Cost;
    public string Icon = "";
    public string Desc = "";
    public bool IsEpisodeFirst;

    /// <summary>Quests to be cleared before.</summary>
    public List<string> UnlockCondition = [];
    public List<string> UnlockCutscene = [];
    public List<string> ClearCutscene = [];
    public string Desc_English = "";
    public string Desc_EN = "";
    public string Desc_ZH_CN = "";
    public string Desc_ZH_TW = "";
    public string Desc_DE = "";
    public string Desc_FR = "";
    public string Desc_ES = "";
    public bool IsFinal;

    /// <summary>The character who asks.</summary>
    public string Client = "";
}
