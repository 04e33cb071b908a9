using System.Collections;

namespace Varnok;

/// <summary>Begins a stage: shows its goals and scenes, places boosters, and then lets the player move.</summary>
public partial class StageEnterDirect : ResettableEntity
{
    /// <summary>Seconds before the camera begins to move through the scenes.</summary>
    const float LOOK_TIME = 1.5f;
    const float PARTNER_LINGER_TIME = 0.3f, MUSIC_DELAY = 0.5f, SCOUTER_DELAY = 0.1f;

    [Injection] readonly Stage stage = null!;
    [Injection] readonly Grid grid = null!;
    [Injection] readonly StageData stageData = null!;
    [Injection] readonly Adviser adviser = null!;
    [Injection] readonly StageTutorial stageTutorial = null!;
    [Injection] readonly StageCameraController cameraController = null!;
    [Injection] readonly StageDirectorModule stageDirectorModule = null!;
    [Managed] Chore? enterStageChore, openingChore;

    /// <summary>The dialog with the goals; null once it begins to close.</summary>
    StageSummaryDialog? summary;

    public class StageEnterBegin : MessageBase;

    StagePlayInfo PlayInfo => stageData.PlayInfo;

    /// <summary>Returns the middle of a scene in cells from its corner, or that of the board if it is smaller than a scene.</summary>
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

    /// <summary>Closes the dialog with the goals, as the player may leave during the entrance.</summary>
    protected override void OnCleanup()
    {
        var open = summary;
        summary = null;
        if (open is { IsInitialized: true }) open.Close();
        CleanupBoosters();
    }

    /// <summary>Begins a stage for the automatic tester, without showing anything.</summary>
    IEnumerator ScouterEnterChore()
    {
        cameraController.Set(stageData.Scenes[0].Origin.ToVector2() + GetCentre(stageData));

        // The automatic player makes its first move when the board rests and takes moves.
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
        // Without the show, the player can still play.
        yield return AtEnd.GoOn(() => openingChore = Chore.Execute(OpenBoard));
        var centre = GetCentre(stageData);
        cameraController.Set(stageData.Scenes[^1].Origin.ToVector2() + centre);
        new StageEnterBegin().Dispatch();
        EffectRehearsal.Play();
        InputBlockModule.Allow(applyInstantly: true);
        if (TransitionManager.OnTransition) yield return TransitionManager.TransitionOffWithWaiting();

        if (stageDirectorModule.IsTrial) SoundModule.PlayBGM(PlayInfo.GetStageBGMName());
        else yield return ShowSummary();
        if (stageData.Scenes.Count > 1) yield return ShowScenes(centre);
    }

    /// <summary>Places the boosters in the first scene, and lets the player move.</summary>
    IEnumerator OpenBoard()
    {
        yield return AtEnd.GoOn(() =>
        {
            HandOverBoard();
            new StageDirectorModule.StageEntered().Dispatch();
        });
        summary?.Close();
        cameraController.Set(stageData.Scenes[0].Origin.ToVector2() + GetCentre(stageData));
        grid.SetActiveArea(stageDirectorModule.SceneIndex);
        if (stageDirectorModule.IsTrial && !BringsAnything() || PlayInfo.HasSpecialty(StageSpecialty.BoosterNotAvailable)) EndBoosterPhase();
        else if (stageTutorial.HasNextTutorial(sceneIndex: 0)) isDelayedBoosterDeploy = true;
        else yield return DeployBoosters();
    }

    void HoldBoard()
    {
        stage.IsPaused = true;
        StageInputModule.IsEnabled = false;
    }

    /// <summary>Lets the player move, unless the stage has been given up meanwhile.</summary>
    void HandOverBoard()
    {
        stage.IsPaused = false;
        if (stage.IsFinished) return;
        adviser.SetActive(true, true);
        StageInputModule.IsEnabled = true;
    }

    IEnumerator ShowSummary()
    {
        // The module that shows the partners is registered after the director.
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

    /// <summary>Moves the camera from the last scene back to the first, with a pause at each change of direction.</summary>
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

    /// <summary>Starts the music when the dialog with the goals closes, even if the player has closed it early.</summary>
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
