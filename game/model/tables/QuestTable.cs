namespace Varnok;

public class QuestTable : GameTable<QuestRow>;

/// <summary>A quest: something that a character in the town wishes for, and that the player pays with stars.</summary>
public class QuestRow : TableRow
{
    /// <summary>The group of quests that it belongs to; empty or "default" for quests that everybody plays.</summary>
    public string QuestGroupId = "";
    public int ChapterNum;
    public int EpisodeNum;
    public int Cost;
    public string Icon = "";
    public string Desc = "";
    public bool IsEpisodeFirst;

    /// <summary>The quests that must be done before this one.</summary>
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

    /// <summary>The character who has this wish.</summary>
    public string Client = "";

    public string DescIn(LangCode language) => language switch
    {
        LangCode.KO => Desc,
        LangCode.EN => Desc_EN,
        LangCode.ZH_CN => Desc_ZH_CN,
        LangCode.ZH_TW => Desc_ZH_TW,
        LangCode.DE => Desc_DE,
        LangCode.FR => Desc_FR,
        LangCode.ES => Desc_ES,
    };
}
