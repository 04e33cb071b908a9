namespace Varnok;

/// <summary>Keeps effects that cross the interface as large as those on the board.</summary>
public class StageEffectCanvasController : Module
{
    const string CANVAS = "UIRoot/StageEffectCanvas";

    [SceneObject(CANVAS)] readonly Canvas canvas = null!;
    [Injection] readonly StageCameraController stageCameraController = null!;

    public int SortingOrder => canvas.SortingOrder;

    /// <summary>Over a part of the interface that has just gained something.</summary>
    public static void Sparkle(Transform place)
    {
        if (FXPlayer.PlayOneShot("FX/Template/Fx_get_block", Vector3.Zero, 0.5f, CANVAS) is { Fx: { } fx }) fx.Position = place.Position;
    }

    public override void OnRegistered()
    {
        canvas.Node.SetActive(true);
        UpdateScale();
    }

    public override void OnUnregistering() => canvas.Node.SetActive(false);

    void UpdateScale() =>
        canvas.Transform.LocalScale = Vector3.One / canvas.Root.Transform.LocalScale / stageCameraController.Camera.OrthographicSize;

    [Handler] void Handler(StageCameraController.Changed msg) => UpdateScale();
}
