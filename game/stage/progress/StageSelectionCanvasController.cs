namespace Varnok;

/// <summary>Finds the stage that has a number in a group, and has it started. Every way from the town into a stage leads through here.</summary>
public partial class StageSelectionCanvasController : Module
{
    public class OpenStageCall : MessageBase
    {
        public int StageNumber;
        public string Group = "";

        /// <summary>Tried when <see cref="Group"/> has no such stage; empty for none.</summary>
        public string FallbackGroup = "";
    }

    /// <summary>The stage stands in the table, and its file is there.</summary>
    public static bool IsValidStage(string stageId) => GameDB.StageTable.Find(stageId) is { } row && StageFile.Exists(row.File);

    public static bool OpenStage(int stageNumber, string group)
    {
        var row = GameDB.FindStage(stageNumber, group);
        if (row != null && IsValidStage(row.Id))
        {
            new AppStateModule.StartStageCall { PlayInfo = StagePlayInfo.CreateWithId(row.Id) }.Dispatch();
            return true;
        }
        if (row != null) LogSystem.Warning("Cannot find stage, stageId: " + row.Id);
        PlayRepeatStageMenu.TellNothingStarts(group);
        return false;
    }

    [Handler]
    void Handler(OpenStageCall call)
    {
        if (OpenStage(call.StageNumber, call.Group)) return;
        LogSystem.Error($"Failed OpenStage (StageNumber={call.StageNumber}, Group={call.Group})");
        if (call.FallbackGroup.Length == 0) return;
        var fallback = $"OpenStage Fallback (StageNumber={call.StageNumber}, Group={call.FallbackGroup})";
        LogSystem.Warning("Try " + fallback);
        if (!OpenStage(call.StageNumber, call.FallbackGroup)) LogSystem.Warning("Failed " + fallback);
    }
}
