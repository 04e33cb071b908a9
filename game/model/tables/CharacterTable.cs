namespace Varnok;

public class CharacterTable : GameTable<CharacterRow>;

/// <summary>Somebody who lives in or visits the town.</summary>
public class CharacterRow : TableRow
{
    public string Rig = "";
    public CharacterSpecialty Specialty;

    /// <summary>The name in Korean.</summary>
    public string Name = "";
    public string Name_EN = "";
    public string Name_ZH_CN = "";
    public string Name_ZH_TW = "";
    public string Name_DE = "";
    public string Name_FR = "";
    public string Name_ES = "";

    /// <summary>The name in the player's language, else in English, else the id.</summary>
    public string LocalizedName => NameIn(I18N.Code) is { Length: > 0 } name ? name : Name_EN.Length > 0 ? Name_EN : Id;

    public string NameIn(LangCode language) => language switch
    {
        LangCode.KO => Name,
        LangCode.EN => Name_EN,
        LangCode.ZH_CN => Name_ZH_CN,
        LangCode.ZH_TW => Name_ZH_TW,
        LangCode.DE => Name_DE,
        LangCode.FR => Name_FR,
        LangCode.ES => Name_ES,
    };
}
