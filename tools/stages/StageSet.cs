using System.Text;

namespace Stages;

/// <summary>All designs of a folder, one sub-folder a group, as the game's files and table rows.</summary>
sealed class StageSet
{
    const string TABLE_HEAD = """
        ID,StageNumber,File,Group,TutorialGimmick,Specialty
        TYPE,int,string,string,string,Enum.Varnok.StageSpecialty
        """;

    /// <summary>Later ones are drawn, but nobody has played them yet.</summary>
    const int LAST_NUMBER = 80;

    public sealed record Entry(string Name, int Number, string Group, StageDesign Design, StageFile File);

    public List<Entry> Ready { get; } = [];

    /// <summary>Names of stages with pieces that the game can't build yet.</summary>
    public List<string> Waiting { get; } = [];

    public static StageSet Read(string folder)
    {
        var set = new StageSet();
        foreach (var group in Directory.GetDirectories(folder).Order(StringComparer.Ordinal))
            foreach (var path in Directory.GetFiles(group, "*.txt").Order(StringComparer.Ordinal))
                set.Add(Path.GetFileName(group), path);
        return set;
    }

    /// <summary>Replaces the stages that were there.</summary>
    public void Write(string content)
    {
        var levels = Path.Combine(content, "Level");
        if (Directory.Exists(levels)) Directory.Delete(levels, true);
        Directory.CreateDirectory(levels);
        foreach (var stage in Ready) File.WriteAllText(Path.Combine(levels, stage.Name + ".json"), stage.File.Serialize() + "\n");
        File.WriteAllText(Path.Combine(content, "CSV/Stage/Stage.csv"), MakeTable());
    }

    public string MakeTable()
    {
        var table = new StringBuilder(TABLE_HEAD).Append('\n');
        foreach (var (name, number, group, design, _) in Ready)
            table.Append($"{name},{number},{name},{group},{design.Teaches},{design.Specialty.ToString().Replace(", ", "|")}\n");
        return table.ToString();
    }

    void Add(string group, string path)
    {
        var number = int.Parse(Path.GetFileNameWithoutExtension(path));
        if (number > LAST_NUMBER) return;
        var name = $"{group}_{number:000}";
        var design = StageDesign.Read(path);
        var file = StageFileMaker.Make(design, name);
        if (IsReady(file)) Ready.Add(new(name, number, group, design, file));
        else Waiting.Add(name);
    }

    /// <summary>The game has everything that the stage needs.</summary>
    static bool IsReady(StageFile file) =>
        file.VentCells.Count == 0
        && file.CellTypes.Values.All(StageBuilder.CanDeploy)
        && file.OverlayTiles.Values.All(overlays => overlays.All(overlay => Makers<OverlayTileType, OverlayMaker>.Find(overlay.Type) != null))
        && file.Objectives.All(objective => Makers<ObjectiveType, ObjectiveMaker>.Find(objective.ObjectiveType) != null);
}
