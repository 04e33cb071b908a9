namespace Varnok;

/// <summary>The canvas for effects in front of the interface. Its scale makes them as large as those on the board.</summary>
public class StageEffectCanvasController : Module
{
    const string CANVAS = "UIRoot/StageEffectCanvas";

    [SceneObject(CANVAS)] readonly Canvas canvas = null!;
    [Injection] readonly StageCameraController stageCameraController = null!;

    public int SortingOrder => canvas.SortingOrder;

    /// <summary>Shows sparks over a part of the interface whose number has just changed.</summary>
    public static void Sparkle(Transform place) => Play("FX/Template/Fx_get_block", place.Position, seconds: 0.5f);

    /// <inheritdoc cref="Spawn"/>
    public static void Play(string effect, Vector3 position, float seconds) => Spawn(effect, position).RunAndDespawn(seconds);

    /// <param name="position">The world position in the view of the interface's camera.</param>
    public static FXPlayer Spawn(string effect, Vector3 position)
    {
        var player = FXPlayer.Spawn(effect, Vector3.Zero, CANVAS);
        player.Fx?.Position = position;
        return player;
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
