namespace Workbench;

/// <summary>Checks that every level of the photo studio has a stage of its own, in each group that a season may choose.</summary>
static class StudioCheck
{
    [ChecksTables]
    public static void Run(TableProblems problems)
    {
        foreach (var (phase, levels) in NonstopEventDataManager.EVENT_PHASE_LEVEL_COUNT.Index())
            for (var index = 0; index < NonstopEventDataManager.EVENT_GROUP_COUNT; index++)
            {
                var group = NonstopEventModule.GetStageGroupName(phase, index);
                var files = GameDB.StageTable.Rows.Where(row => row.Group == group && row.StageNumber <= levels).DistinctBy(row => row.File);
                problems.At("CSV/Stage/Stage", group).Expect(files.Count() == levels, $"the studio asks for {levels} different stages");
            }
    }
}
