namespace Varnok;

public class TownCutsceneTable : GameTable<TownCutsceneRow>;

/// <summary>A cutscene in the town, with the conditions for it and the places of its characters.</summary>
public class TownCutsceneRow : TableRow
{
    public string File = "";
    public List<string> Condition = [];
    public List<string> CharacterArrangement = [];
}
