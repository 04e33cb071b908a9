using System.Collections;

namespace Varnok;

/// <summary>
/// Moves the pieces of a resting board in a wave that shows where they fall: once when the stage begins, and again after each long
/// pause. Where everything falls straight down, only ice creams move.
/// </summary>
public class GravityWave : ResettableEntity
{
    const float REST_TIME = 5, LAYER_INTERVAL = 0.1f;

    /// <summary>The number of steps after which a flow is taken for one that runs in a circle, which gets no wave.</summary>
    const int MOST_LAYERS = 100;

    readonly Play playMsg = new();
    readonly List<SceneWave> waves = [];

    [Injection] readonly Gravity gravity = null!;
    [Injection] readonly Grid grid = null!;
    [Injection] readonly StageData stageData = null!;
    [Injection] readonly StageTutorial stageTutorial = null!;
    [Managed] Chore timerChore = null!;

    SceneWave? runningWave;
    float restTime, nextLayerTime;
    int sceneIndex, nextLayer;
    bool isStable, isPlaying;

    /// <summary>Starts a wave, unless one is running.</summary>
    public class Play : MessageBase;

    protected override bool OnSetup()
    {
        timerChore = Chore.Create(Watch);
        return true;
    }

    protected override void OnCleanup()
    {
        waves.Clear();
        runningWave = null;
        restTime = sceneIndex = 0;
        isStable = isPlaying = false;
    }

    /// <summary>Returns a scene's cells, grouped by the step in which new pieces reach them; empty when they flow in a circle.</summary>
    List<List<PointI>> FindLayers(RectI area)
    {
        List<List<PointI>> layers = [[.. EntitySystem.GetSnapshotList<Generator>().Select(generator => generator.Cell).Where(area.IsContained).Distinct()]];
        var reached = layers[0].ToDictionary(cell => cell, cell => (From: cell, Layer: layers[0]));
        while (layers.Count <= MOST_LAYERS)
        {
            List<PointI> layer = [];
            foreach (var from in layers[^1].ToArray())
                foreach (var cell in CellsAfter(from))
                {
                    if (stageData.IsBlocked(cell) || layer.Contains(cell) || reached[from].From == cell || StopsWave(grid.GetTile(cell))) continue;
                    // A cell that is reached in several steps moves only in the last one.
                    if (reached.TryGetValue(cell, out var before)) before.Layer.Remove(cell);
                    reached[cell] = (from, layer);
                    layer.Add(cell);
                }
            if (layer.Count == 0) return layers;
            layers.Add(layer);
        }
        return [];
    }

    PointI[] CellsAfter(PointI cell)
    {
        if (stageData.Portals.Find(portal => portal.In == cell) is { } entered) return [entered.Out];
        var fall = gravity.GetGravityInfo(cell);
        return stageData.SimpleGravityWave ? [fall.Next] : [fall.Next, fall.NextLeft, fall.NextRight];
    }

    static bool StopsWave(Tile? tile) => tile != null && !tile.IsSwapable() && !tile.IsDroppable() && !tile.IsInvincibleTile();

    /// <summary>Runs the timer and the wave. One routine does both, so that a resting board allocates no memory.</summary>
    IEnumerator Watch()
    {
        while (true)
        {
            if (runningWave != null && Time.Now >= nextLayerTime) RippleNextLayer();
            if (!isStable || !isPlaying || stageTutorial.IsTutorialRunning || runningWave != null) restTime = 0;
            restTime += Time.Delta;
            if (restTime > REST_TIME) playMsg.Dispatch();
            yield return WaitFor.Update();
        }
    }

    void RippleNextLayer()
    {
        if (runningWave is not { } wave || nextLayer == wave.Layers.Count)
        {
            runningWave = null;
            return;
        }
        foreach (var cell in wave.Layers[nextLayer++])
            if (grid.GetTile(cell) is { } tile && tile.IsDroppable() && tile.IsSwapable() && (!wave.IsOrdinary || tile is IcecreamTile))
                tile.PlayWave(gravity.GetGravityDir(cell));
        nextLayerTime = Time.Now + LAYER_INTERVAL;
    }

    [Handler]
    void Handler(Stage.DeployFinished msg)
    {
        waves.Clear();
        foreach (var scene in stageData.Scenes)
        {
            var area = RectI.FromPosSize(scene.Origin, Coordinates.SceneSize);
            var isOrdinary = stageData.Cells.Where(area.IsContained).All(cell => gravity.GetGravityDir(cell) == PointI.Bottom);
            waves.Add(new(FindLayers(area), isOrdinary));
        }
        timerChore.Execute();
    }

    [Handler]
    void Handler(StageDirectorModule.StageEntered msg)
    {
        isPlaying = true;
        playMsg.Dispatch();
    }

    [Handler]
    void Handler(StageDirectorModule.SceneIndexChanged msg)
    {
        restTime = 0;
        sceneIndex = msg.SceneIndex;
    }

    [Handler]
    void Handler(Play msg)
    {
        if (runningWave != null) return;
        runningWave = waves.ElementAtOrDefault(sceneIndex);
        restTime = nextLayer = 0;
        RippleNextLayer();
    }

    [Handler] void Handler(StageFinishDirect.StageTotallyFinished msg) => isPlaying = false;
    [Handler] void Handler(Stage.Stabled msg) => isStable = true;
    [Handler] void Handler(Stage.Unstabled msg) => isStable = false;

    /// <param name="IsOrdinary">True when everything in the scene falls straight down.</param>
    sealed record SceneWave(List<List<PointI>> Layers, bool IsOrdinary);
}
