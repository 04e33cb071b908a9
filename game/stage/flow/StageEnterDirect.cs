using System.Collections;

namespace Varnok;

/// <summary>
/// The entrance of a play: the partner shows the goals, the camera finds the first scene, what the player has brought lands on the
/// board, then the board is the player's.
/// </summary>
public partial class StageEnterDirect : ResettableEntity
{
    /// <summary>Before the camera begins to run through the scenes.</summary>
    const float LOOK_TIME = 1.5f;
    const float PARTNER_LINGER_TIME = 0.3f, MUSIC_DELAY = 0.5f, SCOUTER_DELAY = 0.1f;

    [Injection] readonly Stage stage = null!;
    [Injection] readonly Grid grid = null!;
    [Injection] readonly StageData stageData = null!;
    [Injection] readonly Adviser adviser = null!;
    [Injection] readonly StageTutorial stageTutorial = null!;
    [Injection] readonly StageCameraController cameraController = null!;
    [Injection] readonly StageDirectorModule stageDirectorModule = null!;
    [Managed] Chore? enterStageChore;

    /// <summary>Until it begins to close.</summary>
    StageSummaryDialog? summary;

    public class StageEnterBegin : MessageBase;

    StagePlayInfo PlayInfo => stageData.PlayInfo;

    /// <summary>The middle of a scene, in cells from its corner. A small stage has its own.</summary>
    static Vector2 GetCentre(StageData stageData)
    {
        var isSmall = stageData.Scenes.Count == 1 && stageData.Scenes[0].Origin == PointI.Zero;
        var (width, height) = isSmall
            ? (Math.Min(stageData.Size.x, Coordinates.SCENE_WIDTH), Math.Min(stageData.Size.y, Coordinates.SCENE_HEIGHT))
            : (Coordinates.SCENE_WIDTH, Coordinates.SCENE_HEIGHT);
        return new((width - 1) / 2f, (height - 1) / 2f);
    }

    protected override bool OnSetup()
    {
        enterStageChore = Scouter.IsActive() ? Chore.Execute(ScouterEnterChore) : Chore.Execute(StageEnterChore);
        return true;
    }

    /// <summary>The player may leave in the middle of it.</summary>
    protected override void OnCleanup()
    {
        var open = summary;
        summary = null;
        if (open is { IsInitialized: true }) open.Close();
        CleanupBoosters();
    }

    /// <summary>Nobody looks.</summary>
    IEnumerator ScouterEnterChore()
    {
        cameraController.Set(stageData.Scenes[0].Origin.ToVector2() + GetCentre(stageData));

        // The automatic player moves at the first rest at which the input is on.
        StageInputModule.IsEnabled = false;
        new StageEnterBegin().Dispatch();
        grid.SetActiveArea(stageDirectorModule.SceneIndex);
        yield return DeployBoosters();
        StageInputModule.IsEnabled = true;
        stage.IsPaused = false;
        yield return WaitFor.GameSeconds(SCOUTER_DELAY);
        new StageDirectorModule.StageEntered().Dispatch();
    }

    IEnumerator StageEnterChore()
    {
        TownPopupSequenceModule.IsMainStageCleared = TownPopupSequenceModule.IsRunwayStageCleared = false;
        if (PlayInfo.Kind == StageKind.Main) Funnel.Send($"Stage_0{PlayInfo.StageNumber}_Start");
        HoldBoard();
        var centre = GetCentre(stageData);
        cameraController.Set(stageData.Scenes[^1].Origin.ToVector2() + centre);
        new StageEnterBegin().Dispatch();
        EffectRehearsal.Play();
        InputBlockModule.Allow(applyInstantly: true);
        if (TransitionManager.OnTransition) yield return TransitionManager.TransitionOffWithWaiting();

        if (stageDirectorModule.IsTrial) SoundModule.PlayBGM(PlayInfo.GetStageBGMName());
        else yield return ShowSummary();
        if (stageData.Scenes.Count > 1) yield return ShowScenes(centre);
        grid.SetActiveArea(stageDirectorModule.SceneIndex);

        if (stageDirectorModule.IsTrial && !BringsAnything() || PlayInfo.HasSpecialty(StageSpecialty.BoosterNotAvailable)) EndBoosterPhase();
        else if (stageTutorial.HasNextTutorial(sceneIndex: 0)) isDelayedBoosterDeploy = true;
        else yield return DeployBoosters();
        HandOverBoard();
        new StageDirectorModule.StageEntered().Dispatch();
    }

    void HoldBoard()
    {
        stage.IsPaused = true;
        StageInputModule.IsEnabled = false;
    }

    /// <summary>The player may have given up meanwhile.</summary>
    void HandOverBoard()
    {
        stage.IsPaused = false;
        if (stage.IsFinished) return;
        adviser.SetActive(true, true);
        StageInputModule.IsEnabled = true;
    }

    IEnumerator ShowSummary()
    {
        // The figures' module comes after the director.
        yield return WaitFor.Update();
        var goals = EntitySystem.GetSnapshotList<Objective>().ConvertAll(goal => goal.Info with { ObjectiveValue = goal.RemainCount });
        summary = StageSummaryDialog.Show(goals.ElementAtOrDefault(0), goals.ElementAtOrDefault(1), PlayInfo.IsDifficultStage(),
            DialogOptions.AutoClose | DialogOptions.NoBackground);
        SoundModule.PlaySound("Match3Target_jingle");
        SoundModule.PlaySound("level_task_start");
        ShowPartner(CharacterAnimation.AnimType.Yes);
        yield return WaitFor.Seconds(StageOptions.SummaryDisplayTime);
        summary?.Close();
        yield return WaitFor.Seconds(PARTNER_LINGER_TIME);
        new UICharacterEffect.Hide().Dispatch();
        yield return WaitFor.Seconds(StageOptions.StageStartDelay);
    }

    void ShowPartner(CharacterAnimation.AnimType gesture) => StagePartner.Show(PlayInfo, gesture, loop: CharacterAnimation.AnimType.Standing);

    /// <summary>From the last scene back to the first, with a rest at each turn.</summary>
    IEnumerator ShowScenes(Vector2 centre)
    {
        yield return WaitFor.Seconds(LOOK_TIME);
        var lastWay = Vector2.Zero;
        for (var i = stageData.Scenes.Count - 2; i >= 0; i--)
        {
            var origin = stageData.Scenes[i].Origin;
            var way = Vector2.Normalize((origin - stageData.Scenes[i + 1].Origin).ToVector2());
            if (lastWay != Vector2.Zero && Vector2.Dot(way, lastWay) < 0.99f) yield return WaitFor.Seconds(StageOptions.ScrollTurnDelay);
            lastWay = way;
            yield return cameraController.Scroll(origin, centre);
        }
    }

    /// <summary>The music follows the summary, also one that Escape has closed.</summary>
    [Handler]
    IEnumerator Handler(Dialog.Closing msg)
    {
        if (msg.Dialog != summary) yield break;
        summary = null;
        SoundModule.PlaySound("level_task_close", delay: 0.2f);
        yield return WaitFor.GameSeconds(MUSIC_DELAY);
        SoundModule.PlayBGM(PlayInfo.GetStageBGMName());
    }
}
