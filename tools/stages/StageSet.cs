using System.Text;

namespace Stages;

/// <summary>All designs of a folder, one sub-folder a group, as the game's files and table rows.</summary>
sealed class StageSet
{
    const string TABLE_HEAD = """
        ID,StageNumber,File,Group,TutorialGimmick,Specialty
        TYPE,int,string,string,string,Enum.Varnok.StageSpecialty
        """;

    const int FIRST_MAIN_STAGE_ON_RUNWAY = 11;

    /// <summary>From one file of the runway's mix to the next. It reaches each of the 85 once, and never goes from a hard one to a hard one.</summary>
    const int MIXING_STRIDE = 36;

    /// <summary>So many groups of each phase of the studio are drawn; each time a set is used again, it begins so many stages later.</summary>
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

    /// <summary>Replaces the stages that were there.</summary>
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

    /// <summary>The runway's stages behind its own designs: those again and the later main stages, mixed.</summary>
    IEnumerable<(int Number, Entry Stage)> MixRunway()
    {
        var own = Entries.FindAll(stage => stage.Group == StageProgressModule.DEFAULT_REPEAT_GROUP);
        List<Entry> pool = [.. Entries.Where(stage => stage is { Group: StagePlayInfo.MAIN_GROUP, Number: >= FIRST_MAIN_STAGE_ON_RUNWAY }), .. own];
        for (var number = own.Count + 1; own.Count > 0 && number <= PlayRepeatStageMenu.STAGES_IN_GROUP; number++)
            yield return (number, pool[(number - own.Count - 1) * MIXING_STRIDE % pool.Count]);
    }

    /// <summary>The studio's groups without designs of their own: each plays one of the drawn sets, beginning somewhere else.</summary>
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
