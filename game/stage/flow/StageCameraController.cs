using System.Collections;

namespace Varnok;

/// <summary>Fits the board's camera to the place that the interface leaves, moves it from scene to scene and shakes it.</summary>
public partial class StageCameraController : ResettableEntity
{
    const float MARGIN = 20;

    /// <summary>How far the entrance begins from the board, and how much the canvas has grown when it ends.</summary>
    const float START_STAGE_SIZE = 1.15f, END_CANVAS_SIZE = 1.06f, ENTRANCE_TIME = 2;

    /// <summary>On wide screens the board moves aside, at most by this much of a scene.</summary>
    const float MAX_SHIFT = 0.08f;

    static readonly Vector2 sceneSize = Coordinates.SceneSize.ToVector2() * Coordinates.CELL_SIZE;

    readonly Changed changedMsg = new();

    [SceneObject("2DRoot/Camera")] readonly Camera camera = null!;
    [SceneObject("UIRoot")] readonly RectTransform uiRoot = null!;
    [SceneObject("UIRoot/StageCanvas/PlayableArea")] readonly RectTransform playableArea = null!;
    [Managed] Chore? moveChore, shakeChore, entranceChore;

    // The point that is shown, and how far the camera stands from it so that it appears in the middle of the play area.
    Vector3 worldPos, offset;
    Vector2 offsetCorrection;
    float cameraSize;

    public class Changed : MessageBase
    {
        /// <summary>Pixels around the play area: left, bottom, right, top.</summary>
        public Vector4 Margin;

        /// <summary>World units.</summary>
        public Vector2 Offset;
        public float CanvasScale, AreaScale;
    }

    public class MoveCompleted : MessageBase;

    public Camera Camera => camera;
    public Vector2 CellPos => Coordinates.WorldToCellPos(worldPos);

    /// <param name="cell">With fractions.</param>
    public void Set(Vector2 cell)
    {
        worldPos = Coordinates.CellToWorld(cell);
        Place(default);
    }

    /// <summary>Ends with <see cref="MoveCompleted"/>, never before the next frame.</summary>
    /// <param name="toOffset">From that cell, in cells.</param>
    public void Move(PointI toCell, Vector2 toOffset, float interval)
    {
        moveChore?.Cancel();
        moveChore = Chore.Execute(MoveTo, Coordinates.CellToWorld(toCell.ToVector2() + toOffset), interval);
    }

    /// <summary>Moves to another scene and waits until it is there.</summary>
    public IEnumerator Scroll(PointI toCell, Vector2 toOffset)
    {
        SoundModule.PlaySound("ScreenShiftWind");
        var completed = WaitFor.Message<MoveCompleted>();
        Move(toCell, toOffset, Vector2.Distance(CellPos, toCell.ToVector2() + toOffset) / StageOptions.ScrollSpeed);
        yield return completed;
    }

    protected override bool OnSetup()
    {
        (worldPos, offset, offsetCorrection) = (default, default, default);
        (changedMsg.CanvasScale, changedMsg.AreaScale) = (1, 1 / START_STAGE_SIZE);
        changedMsg.Margin = new(MARGIN);
        return true;
    }

    protected override void OnCleanup() { }

    void Place(Vector2 shake) => camera.Transform.LocalPosition =
        new(worldPos.X - offset.X + shake.X, worldPos.Y - offset.Y + shake.Y, camera.Transform.LocalPosition.Z);

    /// <summary>A whole scene fills the play area.</summary>
    void Fit()
    {
        var area = RectUtility.BoundsIn(playableArea, uiRoot);
        var isWide = area.Size.X / area.Size.Y > sceneSize.X / sceneSize.Y;
        var unitsPerWorldUnit = isWide ? area.Size.Y / sceneSize.Y : area.Size.X / sceneSize.X;
        cameraSize = uiRoot.Rect.height / unitsPerWorldUnit / 2;
        camera.OrthographicSize = cameraSize;
        offsetCorrection = isWide ? new(Math.Max((area.Size.X / unitsPerWorldUnit - sceneSize.X) / -2, -MAX_SHIFT * sceneSize.X), 0) : Vector2.Zero;
        offset = new(area.Center.X / unitsPerWorldUnit + offsetCorrection.X, area.Center.Y / unitsPerWorldUnit, 0);
        Place(default);
    }

    void DispatchChanged(float entrance)
    {
        changedMsg.Offset = offsetCorrection;
        changedMsg.CanvasScale = EngineMath.LerpUnclamped(1, END_CANVAS_SIZE, entrance);
        changedMsg.AreaScale = EngineMath.LerpUnclamped(1 / START_STAGE_SIZE, 1, entrance);
        changedMsg.Dispatch();
    }

    IEnumerator MoveTo(Vector3 to, float interval)
    {
        var from = worldPos;
        yield return WaitFor.Update();
        yield return TweenAnimation.Over(interval, rate =>
        {
            worldPos = Vector3.Lerp(from, to, rate);
            Place(default);
        });
        yield return Exitable.Dispatch(new MoveCompleted());
    }

    /// <summary>The board comes nearer.</summary>
    IEnumerator Enter()
    {
        yield return WaitFor.Update();
        Fit();
        yield return TweenAnimation.Over(ENTRANCE_TIME, rate =>
        {
            camera.OrthographicSize = float.Lerp(cameraSize * START_STAGE_SIZE, cameraSize, rate);
            DispatchChanged(rate);
        });
    }

    [Handler]
    void Handler(StageEnterDirect.StageEnterBegin msg)
    {
        entranceChore?.Cancel();
        entranceChore = Chore.Execute(Enter);
    }

    [Handler]
    void Handler(UIRoot.Changed msg)
    {
        Fit();
        if (entranceChore is not { IsExecuting: true }) DispatchChanged(1);
    }
}
