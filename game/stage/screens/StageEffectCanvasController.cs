/*
 * Shows the effect canvas while the module is registered and rescales it whenever the stage camera
 * changes.
 */
namespace Varnok;

/// <summary>Keeps effects that cross the interface as large as those on the board.</summary>
public class StageEffectCanvasController : Module
{
    [SceneObject("UIRoot/StageEffectCanvas")] readonly Canvas canvas = null!;
    [Injection] readonly StageCameraController stageCameraController = null!;

    public int SortingOrder => canvas.SortingOrder;

    public override void OnRegistered()
    {
        canvas.Node.SetActive(true);
        // Needed once here, as the handler hears just later changes.
        UpdateScale();
    }

    public override void OnUnregistering() => canvas.Node.SetActive(false);

    /// <summary>
    /// A root scale of 0.02 and an orthographic size of 5 give 1 / 0.02 / 5 = 10.
    /// </summary>
    void UpdateScale() =>
        canvas.Transform.LocalScale = Vector3.One / canvas.Root.Transform.LocalScale / stageCameraController.Camera.OrthographicSize;

    [Handler] void Handler(StageCameraController.Changed msg) => UpdateScale();
}
