namespace Workbench;

/// <summary>Walks the shipped tables and lists: ids are unique, what a row names exists, and every text is there in every language.</summary>
public static class TableCheck
{
    /// <summary>Empty when all is sound. Needs a running host.</summary>
    /// <param name="contentFolder">The authored files, to name lines in them.</param>
    public static List<string> Problems(string contentFolder)
    {
        var problems = new TableProblems(contentFolder);
        if (!Load(problems.Found)) return problems.Found;
        CheckIds(problems);
        var nodes = new AuthoredNodes();
        TextCheck.Run(problems, nodes);
        StoryCheck.Run(problems, nodes);
        TownCheck.Run(problems, nodes);
        LookCheck.Run(problems);
        RewardCheck.Run(problems);
        StageCheck.Run(problems);
        return problems.Found;
    }

    /// <summary>The readers complain of cells that they cannot read; some of them go on, some throw.</summary>
    static bool Load(List<string> complaints)
    {
        EngineConsole.LineWritten += Note;
        try
        {
            if (!GameDB.Reload()) return false;
            if (!RigDB.IsInitialized) RigDB.Load();
            if (!CostumeSaleDB.IsInitialized) CostumeSaleDB.Load();
            if (!ColorPresetDB.IsInitialized) ColorPresetDB.Load();
            return true;
        }
        catch (FormatException e)
        {
            complaints.Add(e.Message);
            return false;
        }
        finally
        {
            EngineConsole.LineWritten -= Note;
        }

        void Note(string text, string stackTrace, LineKind kind)
        {
            if (kind != LineKind.Log) complaints.Add(text);
        }
    }

    static void CheckIds(TableProblems problems)
    {
        Check("Stage", GameDB.StageTable);
        Check("Text", GameDB.TextTable);
        Check("Quest", GameDB.QuestTable);
        Check("ClearReward", GameDB.ClearRewardTable);
        Check("TownCutscene", GameDB.TownCutsceneTable);
        Check("Character", GameDB.CharacterTable);
        Check("Difficulty", GameDB.DifficultyTable);
        Check("DifficultyData", GameDB.DifficultyDataTable);
        Check("CharacterParts", GameDB.CharacterPartsTable);
        Check("TownInteraction", GameDB.TownInteractionTable);
        Check("CharacterArrangement", GameDB.CharacterArrangementTable);
        Check("PayItemId", GameDB.PayItemIdTable);
        Check("EventReward", GameDB.EventRewardTable);
        Check("TutorialGimmick", GameDB.TutorialGimmickTable);
        Check("Chapter", GameDB.ChapterTable);
        Check("Region", GameDB.RegionTable);
        Check("QuestGroup", GameDB.QuestGroupTable);
        Check("DailyReward", GameDB.DailyRewardTable);

        void Check<TRow>(string name, TableLoader<TRow> table) where TRow : TableRow
        {
            foreach (var row in table.Rows)
            {
                var at = problems.At($"CSV/{name}/{name}", row.Id);
                at.Expect(row.Id.Length > 0 && row.Id == row.Id.Trim(), "the id is empty or has blanks around it");
                if (table.IdMap[row.Id] != row) at.IsDoubled();
            }
        }
    }
}
