namespace Workbench;

/// <summary>"stage NUMBER": the saves of a player who has won all main stages before that one.</summary>
static class StageLine
{
    [PlayHeadLine("stage")]
    static void Read(PlayLine line, PlayHead head)
    {
        if (!int.TryParse(line.Rest, out var number) || number < 1) throw line.Wants("the number of a stage");
        head.Prepare(() => SyncResources.StageNumber = number);
    }
}
