namespace Varnok;

public class TextTable : GameTable<TextRow>;

/// <summary>One text in every language.</summary>
public class TextRow : TableRow
{
    public string KO = "";

    /// <summary>Used when neither the player's language nor <see cref="EN"/> has the text.</summary>
    public string English = "";
    public string EN = "";
    public string ZH_CN = "";
    public string ZH_TW = "";
    public string DE = "";
    public string FR = "";
    public string ES = "";

    /// <summary>The text as its table has it in this language; empty where it is missing.</summary>
    public string In(LangCode language) => language switch
    {
        LangCode.KO => KO,
        LangCode.EN => EN,
        LangCode.ZH_CN => ZH_CN,
        LangCode.ZH_TW => ZH_TW,
        LangCode.DE => DE,
        LangCode.FR => FR,
        LangCode.ES => ES,
    };
}
