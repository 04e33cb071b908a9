namespace Varnok;

public class StageTable : GameTable<StageRow>;

/// <summary>One stage, found by its number within its group.</summary>
public class StageRow : TableRow
{
    public int StageNumber;

    /// <summary>Name of the stage's description.</summary>
    public string File = "";

    /// <summary>"Main" or "Repeat".</summary>
    public string Group = "";
    public string TutorialGimmick = "";
    public StageSpecialty Specialty;
}
