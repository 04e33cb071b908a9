namespace Varnok;

/// <summary>
/// Applies the changes to stages that the server has sent last: other moves, colours, numbers or another file for a main
/// stage, and other goals for a file.
/// </summary>
public class StageAdjustModule : Module
{
    static readonly int colorCount = Enum.GetValues<TileColor>().Length;

    public List<StageAdjustRow> StageAdjustRows { get; private set; } = [];
    public List<StageFixRow> StageFixRows { get; private set; } = [];

    /// <summary>Applies the server's changes to a main stage.</summary>
    public void AdjustStage(int stageNumber, StageFile file)
    {
        if (StageAdjustRows.Find(row => row.StageNumber == stageNumber) is not { } row) return;
        file.MaxActionCount = Math.Max(row.Turn, 1);
        file.UsableColorCount = Math.Clamp(row.ColorCount, 1, colorCount);
        int[] counts = [row.Objective1Count, row.Objective2Count];
        for (var i = 0; i < Math.Min(counts.Length, file.Objectives.Count); i++)
            file.Objectives[i] = file.Objectives[i] with { ObjectiveValue = counts[i] };
    }

    /// <summary>Replaces the goals of a file, unless the new ones are missing or unknown to this version of the game.</summary>
    public void FixStage(string path, StageFile file)
    {
        if (StageFixRows.Find(row => path.Equals(row.Id, StringComparison.OrdinalIgnoreCase)) is not { } row) return;
        List<ObjectiveInfo> objectives =
        [
            new(row.Objective1Type, row.Objective1Color, row.Objective1Value),
            new(row.Objective2Type, row.Objective2Color, row.Objective2Value),
        ];
        objectives.RemoveAll(objective => objective.ObjectiveType == ObjectiveType.None);
        if (objectives.Count > 0 && objectives.TrueForAll(objective => Enum.IsDefined(objective.ObjectiveType))) file.Objectives = objectives;
        else LogSystem.Warning($"The server's objectives for {path} can't be played");
    }

    /// <summary>Replaces the file of a main stage until the game ends. If the new file can't be played, the old one stays.</summary>
    static void ReplaceFile(int stageNumber, string file)
    {
        if (GameDB.StageTable.Rows.Find(row => row.Group == StagePlayInfo.MAIN_GROUP && row.StageNumber == stageNumber) is not { } stage) return;
        var isPlainName = file.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '_' or '-');
        if (isPlainName && StageFile.Exists(file) && StageFile.Load(file, noDetail: false, loadFromHdd: false) != null) stage.File = file;
        else LogSystem.Warning($"The server's file \"{file}\" for stage {stageNumber} can't be played");
    }

    [ReplyHandler]
    void Handler(SyncReqV3 reply)
    {
        if (!reply.Success) return;
        StageAdjustRows = reply.StageAdjustRows ?? [];
        StageFixRows = reply.StageFixRows ?? [];
        foreach (var row in StageAdjustRows)
            if (!string.IsNullOrEmpty(row.File))
                ReplaceFile(row.StageNumber, row.File);
    }
}
