namespace Varnok;

public class CharacterPartsTable : GameTable<CharacterPartsRow>;

/// <summary>One piece of clothing or of a body.</summary>
public class CharacterPartsRow : TableRow
{
    public string Name = "";
    public PartKind PartKind;
    public string SourceSkin = "";
    public BodyType BodyType;
    public List<string> IgnoreAnims = [];
    public PartsSpecialty Specialty;
    public List<string> Overrides = [];
}
