namespace Varnok;

public class TextTable : GameTable<TextRow>;

/// <summary>One text in every language.</summary>
public class TextRow : TableRow
{
    public string KO = "";

    /// <summary>Read where a language and <see cref="EN"/> lack the text.</summary>
    public string English = "";
    public string EN = "";
    public string ZH_CN = "";
    public string ZH_TW = "";
    public string DE = "";
    public string FR = "";
    public string ES = "";
}
