using System.Collections;

namespace Varnok;

/// <summary>The entrance of a play: the camera finds the first scene, then the board is the player's.</summary>
public class StageEnterDirect : ResettableEntity
{
    /// <summary>Before the camera begins to run through the scenes.</summary>
    const float LOOK_TIME = 1.5f;

    [Injection] readonly Stage stage = null!;
    [Injection] readonly Grid grid = null!;
    [Injection] readonly StageData stageData = null!;
    [Injection] readonly Adviser adviser = null!;
    [Injection] readonly StageCameraController cameraController = null!;
    [Managed] Chore? enterChore;

    public class StageEnterBegin : MessageBase;

    /// <summary>The lesson of the first scene is over: boosters that have waited for it may come.</summary>
    public class DelayedDeployBoosters : MessageBase;

    /// <summary>Tells the batch tester how many cells could take a booster.</summary>
    public class VerifiedBoosterTargetsCount : MessageBase
    {
        public int Count;
    }

    /// <summary>All that the player has brought lies on the board.</summary>
    public class BoosterDeployed : MessageBase;

    public bool IsBoosterDeployed { get; private set; }

    /// <summary>For each slot: its pieces were placed.</summary>
    public bool[] BoosterApplied { get; } = new bool[3];

    /// <summary>For each slot: placed, and to be taken from what the player owns.</summary>
    public bool[] BoosterUsed { get; } = new bool[3];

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
        enterChore = Chore.Execute(Enter);
        return true;
    }

    protected override void OnCleanup() { }

    IEnumerator Enter()
    {
        stage.IsPaused = true;
        StageInputModule.IsEnabled = false;
        var centre = GetCentre(stageData);
        cameraController.Set(stageData.Scenes[^1].Origin.ToVector2() + centre);
        new StageEnterBegin().Dispatch();
        EffectRehearsal.Play();
        InputBlockModule.Allow(false);
        if (TransitionManager.OnTransition) yield return TransitionManager.TransitionOffWithWaiting();
        if (stageData.Scenes.Count > 1) yield return ShowScenes(centre);

        grid.SetActiveArea(0);
        IsBoosterDeployed = true;
        new BoosterDeployed().Dispatch();
        stage.IsPaused = false;
        adviser.SetActive(true, true);
        StageInputModule.IsEnabled = true;
        SoundModule.PlayBGM(stageData.PlayInfo.GetStageBGMName());
        new StageDirectorModule.StageEntered().Dispatch();
    }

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
}
