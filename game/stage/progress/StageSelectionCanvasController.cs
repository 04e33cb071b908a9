namespace Varnok;

/// <summary>Starts the stage that has a certain number in a group. The town's buttons for stages use it.</summary>
public partial class StageSelectionCanvasController : Module
{
    public class OpenStageCall : MessageBase
    {
        public int StageNumber;
        public string Group = "";

        /// <summary>The group to use when <see cref="Group"/> has no such stage; empty for none.</summary>
        public string FallbackGroup = "";
    }

    /// <summary>Whether the stage is in the table and its file exists.</summary>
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
