/*
 * Lets a developer reload, finish, leave or inspect the running stage from the debug menu, by
 * dispatching messages or calling the director's own objects directly.
 */
namespace Varnok;

// The part of the director with the commands for developers.
public partial class StageDirectorModule
{
    const string DEV_GROUP = "Varnok STAGE";

    static void CloseDebugMenu() => new DebugMenuCanvasController.CloseCall().Dispatch();

    static void ForceFinish(bool success)
    {
        new Stage.DevForceFinish { Success = success }.Dispatch();
        CloseDebugMenu();
    }

    /// <summary>
    /// Both ways out go through CallExit of the finish sequence, and only the one to the title sets
    /// force.
    /// </summary>
    void Leave(bool toTitle)
    {
        CloseDebugMenu();
        finishDirect.CallExit(force: toTitle);
    }

    [DevCommand(DEV_GROUP, "스테이지 리로드")]
    void ReloadStage()
    {
        CloseDebugMenu();
        // Only the file name is taken from the current play info; chosen boosters aren't handed on
        // here.
        var info = StagePlayInfo.CreateWithFileName(stageData.PlayInfo.StageFileName, loadFromHdd: false);
        new AppStateModule.StartStageCall { PlayInfo = info }.Dispatch();
    }

    [DevCommand(DEV_GROUP, "스테이지 클리어")] void ClearStage() => ForceFinish(success: true);
    [DevCommand(DEV_GROUP, "스테이지 실패")] void StageFailed() => ForceFinish(success: false);
    /// <summary>
    /// Doesn't close the menu; on the last scene the handler only logs a warning.
    /// </summary>
    [DevCommand(DEV_GROUP, "다음 씬으로")] void TestNextScene() => new NextSceneCall().Dispatch();
    [DevCommand(DEV_GROUP, "스테이지 나가기")] void ExitStage() => Leave(toTitle: false);
    [DevCommand(DEV_GROUP, "타이틀로 나가기")] void GoToTitle() => Leave(toTitle: true);
    [DevCommand(DEV_GROUP, "LOCK 걸려있는 셀 확인")] void CheckAllLockedCells() => grid.CheckAllLockedCells();
}
