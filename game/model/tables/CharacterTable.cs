namespace Varnok;

public class CharacterTable : GameTable<CharacterRow>;

/// <summary>Somebody who lives in or visits the town.</summary>
public class CharacterRow : TableRow
{
    public string Rig = "";
    public CharacterSpecialty Specialty;

    /// <summary>In Korean.</summary>
    public string Name = "";
    public string Name_EN = "";
    public string Name_ZH_CN = "";
    public string Name_ZH_TW = "";
    public string Name_DE = "";
    public string Name_FR = "";
    public string Name_ES = "";
}
