namespace Varnok;

public class TownCutsceneTable : GameTable<TownCutsceneRow>;

/// <summary>One scene played in town.</summary>
public class TownCutsceneRow : TableRow
{
    public string File = "";
    public List<string> Condition = [];
    public List<string> CharacterArrangement = [];
}
