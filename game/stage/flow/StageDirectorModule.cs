using System.Collections;

namespace Varnok;

/// <summary>Leads through a stage: entrance, scenes and end.</summary>
public partial class StageDirectorModule : Module
{
    static readonly Vector2 sceneCentre = (Coordinates.SceneSize - PointI.One).ToVector2() / 2;

    readonly UICharacterEffect characterEffect = new();
    readonly StageEnterDirect enterDirect = new();
    readonly StagePlayDirect playDirect = new();
    readonly StageFinishDirect finishDirect = new();

    [Injection] readonly SyncReportModule syncModule = null!;
    [Injection] readonly Stage stage = null!;
    [Injection] readonly Grid grid = null!;
    [Injection] readonly StageData stageData = null!;
    [Injection] readonly Adviser adviser = null!;
    [Injection] readonly StageCameraController cameraController = null!;

    /// <summary>Sent when the entrance is over and the player can move.</summary>
    public class StageEntered : MessageBase;

    public class SceneIndexChanged : MessageBase
    {
        public int SceneIndex;
    }

    public class NextSceneCall : MessageBase;

    public int SceneIndex { get; private set; }
    public bool IsChangingScene { get; private set; }

    /// <summary>Whether the start of the stage has been reported to the server, which also takes the boosters from the player.</summary>
    public bool IsBoostersConsumed { get; private set; }

    /// <summary>Whether the stage is only played for tests and measurements, without dialogs, partner and costs.</summary>
    public bool IsTrial { get; init; }

    bool IsLastScene => SceneIndex >= stageData.Scenes.Count - 1;

    public override void OnRegistered()
    {
        SceneIndex = 0;
        VoiceMute = false;
        if (!IsTrial) characterEffect.Setup();
        enterDirect.Setup();
        playDirect.Setup();
        finishDirect.Setup();
        new PlayerStatus.SetVisibleCall
        {
            Tag = GetType().FullName!,
            VisibleStatus = StatusType.None,
            ChangeEnable = true,
            FixCoinToRightPosition = true,
        }.Dispatch();
    }

    public override void Update()
    {
        enterDirect.Update();
        finishDirect.Update();
    }

    public override void OnUnregistering()
    {
        characterEffect.Cleanup();
        enterDirect.Cleanup();
        playDirect.Cleanup();
        finishDirect.Cleanup();
        IsChangingScene = false;
    }

    /// <summary>Reports the start of the stage at the first move after the boosters are on the board.</summary>
    void CheckBoosterComsumed()
    {
        if (IsBoostersConsumed || !enterDirect.IsBoosterDeployed) return;
        IsBoostersConsumed = true;
        if (Scouter.IsActive()) return;
        syncModule.StartStage(stageData.PlayInfo, ItemsOf(enterDirect.BoosterUsed), ItemsOf(enterDirect.BoosterApplied), Heart.CurrentState);

        static List<ServerItem> ItemsOf(bool[] slots) =>
        [
            .. from slot in Enumerable.Range(0, slots.Length)
               where slots[slot]
               select ServerItem.NewStackable(SyncResources.BoosterIndexToType(slot), 1)
        ];
    }

    /// <summary>Whether nothing is left to do in this scene. On stages with ice creams, colours and bombs can wait.</summary>
    bool CheckObjectiveOnScene()
    {
        var isIcecreamStage = EntitySystem.IsExist<IcecreamObjective>();
        foreach (var objective in EntitySystem.Enumerable<Objective>())
            if (!objective.IsCompletedOnScene && !(isIcecreamStage && objective.CanWaitForIcecream))
                return false;
        return true;
    }

    IEnumerator NextSceneChore()
    {
        IsChangingScene = true;
        adviser.SetActive(false, true);
        if (!stage.IsStable) yield return WaitFor.Message<Stage.Stabled>();
        stage.IsPaused = true;
        SceneIndex++;
        yield return AtEnd.GoOn(OpenScene);
        yield return cameraController.Scroll(stageData.Scenes[SceneIndex].Origin, sceneCentre);
        HapticModule.TriggerHaptic(HapticType.UI, 0);
    }

    void OpenScene()
    {
        grid.SetActiveArea(SceneIndex);
        stage.IsPaused = false;
        adviser.SetActive(true, true);
        IsChangingScene = false;
        new SceneIndexChanged { SceneIndex = SceneIndex }.Dispatch();
    }

    /// <summary>Goes on to the next scene when this one is done, and past scenes that have nothing to do.</summary>
    IEnumerator GoOn(FlowControl.FlowControlRequest req)
    {
        if (stage.IsFinished || IsLastScene || !CheckObjectiveOnScene()) yield break;
        StageInputModule.IsEnabled = false;
        yield return AtEnd.GoOn(() => StageInputModule.IsEnabled = true);
        while (!IsLastScene && CheckObjectiveOnScene())
        {
            yield return NextSceneChore();
            yield return WaitFor.Update();
        }
        var test = new Judge.MatchTestAllQuery();
        if (test.Query() && test.Matched) req.Control = FlowControl.Control.Reset;
    }

    [RequestHandler(FlowControl.Step.NextScene)]
    void Handler(FlowControl.FlowControlRequest req) => req.ReplyAfter(GoOn(req));

    /// <summary>Shows the next scene to a developer.</summary>
    [Handler(ChoreScheme.SingleManaged)]
    IEnumerator Handler(NextSceneCall msg)
    {
        if (IsLastScene)
        {
            EngineConsole.Warning($"다음 씬 없음 Current sceneIndex = {SceneIndex}");
            yield break;
        }
        yield return NextSceneChore();
        // No turn has led here, so nobody else looks for the moves of this scene.
        if (adviser.UdpateAdviseInfo()) adviser.StartAdvise();
    }

    [Handler] void Handler(TurnCounter.TurnStart msg) => CheckBoosterComsumed();

    /// <summary>Lets the player move only while moves are left.</summary>
    [Handler]
    void Handler(Stage.ActionCountChanged msg)
    {
        if (msg.UpdateDisplayOnly) return;
        // Moves are also used outside of turns, such as those that are left when a tool has won the stage.
        if (msg.ActionCount > 0) CheckBoosterComsumed();
        if (stage.IsStageClearProcessing) return;
        StageInputModule.IsEnabled = msg.ActionCount < msg.MaxActionCount;
        stage.IsPaused = false;
        adviser.SetActive(StageInputModule.IsEnabled, true);
    }
}
