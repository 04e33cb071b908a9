using System.Text;

namespace Stages;

/// <summary>Reads all designs of a folder, with one sub-folder for each group, and writes the game's stage files and their table.</summary>
sealed class StageSet
{
    const string TABLE_HEAD = """
        ID,StageNumber,File,Group,TutorialGimmick,Specialty
        TYPE,int,string,string,string,Enum.Varnok.StageSpecialty
        """;

    const int FIRST_MAIN_STAGE_ON_RUNWAY = 11;

    /// <summary>The step from one stage to the next in the runway's mix. It reaches all 85, and never two hard ones in a row.</summary>
    const int MIXING_STRIDE = 36;

    /// <summary>How many sets of stages each phase of the studio has, and how far their beginning moves when one is used again.</summary>
    const int STUDIO_SETS = 2, STUDIO_SHIFT = 2;

    public sealed record Entry(string Name, int Number, string Group, StageDesign Design, StageFile File);

    public List<Entry> Entries { get; } = [];

    public static StageSet Read(string folder)
    {
        var set = new StageSet();
        foreach (var group in Directory.GetDirectories(folder).Order(StringComparer.Ordinal))
            foreach (var path in Directory.GetFiles(group, "*.txt").Order(StringComparer.Ordinal))
                set.Add(Path.GetFileName(group), path);
        return set;
    }

    /// <summary>Writes all stages and their table, in place of the old ones.</summary>
    public void Write(string content)
    {
        var levels = Path.Combine(content, "Level");
        if (Directory.Exists(levels)) Directory.Delete(levels, recursive: true);
        Directory.CreateDirectory(levels);
        foreach (var stage in Entries) File.WriteAllText(Path.Combine(levels, stage.Name + ".json"), stage.File.Serialize() + "\n");
        File.WriteAllText(Path.Combine(content, "CSV/Stage/Stage.csv"), MakeTable());
    }

    public string MakeTable()
    {
        var table = new StringBuilder(TABLE_HEAD).Append('\n');
        foreach (var (name, number, group, design, _) in Entries)
            table.Append($"{name},{number},{name},{group},{design.Teaches},{design.Specialty.ToString().Replace(", ", "|")}\n");
        foreach (var (number, stage) in MixRunway())
        {
            var group = StageProgressModule.DEFAULT_REPEAT_GROUP;
            table.Append($"{group}_{number:000},{number},{stage.Name},{group},,{stage.Design.Specialty & StageSpecialty.DifficultLevel}\n");
        }
        foreach (var (group, number, stage) in LendToStudio()) table.Append($"{group}_{number:000},{number},{stage.Name},{group},,{stage.Design.Specialty}\n");
        return table.ToString();
    }

    /// <summary>Fills the runway after its own designs, by mixing these with the later main stages.</summary>
    IEnumerable<(int Number, Entry Stage)> MixRunway()
    {
        var own = Entries.FindAll(stage => stage.Group == StageProgressModule.DEFAULT_REPEAT_GROUP);
        List<Entry> pool = [.. Entries.Where(stage => stage is { Group: StagePlayInfo.MAIN_GROUP, Number: >= FIRST_MAIN_STAGE_ON_RUNWAY }), .. own];
        for (var number = own.Count + 1; own.Count > 0 && number <= PlayRepeatStageMenu.STAGES_IN_GROUP; number++)
            yield return (number, pool[(number - own.Count - 1) * MIXING_STRIDE % pool.Count]);
    }

    /// <summary>Fills the studio's groups without designs of their own: each plays a drawn set, from another beginning.</summary>
    IEnumerable<(string Group, int Number, Entry Stage)> LendToStudio() =>
        from phase in Enumerable.Range(0, NonstopEventDataManager.EVENT_PHASE_COUNT)
        from borrower in Enumerable.Range(STUDIO_SETS, NonstopEventDataManager.EVENT_GROUP_COUNT - STUDIO_SETS)
        let set = Entries.FindAll(stage => stage.Group == NonstopEventModule.GetStageGroupName(phase, borrower % STUDIO_SETS))
        from level in Enumerable.Range(0, set.Count)
        select (NonstopEventModule.GetStageGroupName(phase, borrower), level + 1, set[(level + borrower / STUDIO_SETS * STUDIO_SHIFT) % set.Count]);

    void Add(string group, string path)
    {
        var number = int.Parse(Path.GetFileNameWithoutExtension(path));
        var name = $"{group}_{number:000}";
        var design = StageDesign.Read(path);
        Entries.Add(new(name, number, group, design, StageFileMaker.Make(design, name)));
    }
}
