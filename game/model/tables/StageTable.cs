namespace Varnok;

public class StageTable : GameTable<StageRow>;

/// <summary>One stage, found by its number within its group.</summary>
public class StageRow : TableRow
{
    public int StageNumber;

    /// <summary>The name of the file that describes the stage.</summary>
    public string File = "";

    /// <summary>The group of stages, "Main" or "Repeat".</summary>
    public string Group = "";
    public string TutorialGimmick = "";
    public StageSpecialty Specialty;
}
