using System.Collections;

namespace Varnok;

/// <summary>Fits the camera to the part of the screen that is free for the board, and moves it from scene to scene.</summary>
public partial class StageCameraController : ResettableEntity
{
    const float MARGIN = 20;

    /// <summary>How much more the camera sees when the entrance begins, and how much the canvas has grown when it ends.</summary>
    const float START_STAGE_SIZE = 1.15f, END_CANVAS_SIZE = 1.06f, ENTRANCE_TIME = 2;

    /// <summary>How far the board may move aside on wide screens, as a part of a scene's size.</summary>
    const float MAX_SHIFT = 0.08f;

    static readonly Vector2 sceneSize = Coordinates.SceneSize.ToVector2() * Coordinates.CELL_SIZE;

    readonly Changed changedMsg = new();

    [SceneObject("2DRoot/Camera")] readonly Camera camera = null!;
    [SceneObject("UIRoot")] readonly RectTransform uiRoot = null!;
    [SceneObject("UIRoot/StageCanvas/PlayableArea")] readonly RectTransform playableArea = null!;
    [Managed] Chore? moveChore, shakeChore, entranceChore;

    // The position that is shown, and the distance of the camera that brings it to the middle of the free area.
    Vector3 worldPos, offset;
    Vector2 offsetCorrection;
    float cameraSize;

    public class Changed : MessageBase
    {
        /// <summary>Space around the board in pixels: left, bottom, right, top.</summary>
        public Vector4 Margin;

        /// <summary>How far the board has moved aside, in world units.</summary>
        public Vector2 Offset;
        public float CanvasScale, AreaScale;
    }

    public class MoveCompleted : MessageBase;

    public Camera Camera => camera;
    public Vector2 CellPos => Coordinates.WorldToCellPos(worldPos);

    /// <param name="cell">The cell in the middle of the view, which may have fractions.</param>
    public void Set(Vector2 cell)
    {
        worldPos = Coordinates.CellToWorld(cell);
        Place(default);
    }

    /// <summary>Moves the camera to a cell, and sends <see cref="MoveCompleted"/> at the end, never before the next frame.</summary>
    /// <param name="toOffset">The distance from the cell, in cells.</param>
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

    /// <summary>Fits the camera so that a whole scene fills the free area.</summary>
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
        yield return AtEnd.GoOn(() =>
        {
            Set(Coordinates.WorldToCellPos(to));
            new MoveCompleted().Dispatch();
        });
        yield return WaitFor.Update();
        yield return TweenAnimation.Over(interval, rate =>
        {
            worldPos = Vector3.Lerp(from, to, rate);
            Place(default);
        });
    }

    /// <summary>Zooms in on the board at the start of the stage.</summary>
    IEnumerator Enter()
    {
        yield return AtEnd.GoOn(ShowWhole);
        yield return WaitFor.Update();
        Fit();
        yield return TweenAnimation.Over(ENTRANCE_TIME, rate =>
        {
            camera.OrthographicSize = float.Lerp(cameraSize * START_STAGE_SIZE, cameraSize, rate);
            DispatchChanged(rate);
        });
    }

    void ShowWhole()
    {
        Fit();
        if (entranceChore is not { IsExecuting: true }) DispatchChanged(1);
    }

    [Handler]
    void Handler(StageEnterDirect.StageEnterBegin msg)
    {
        entranceChore?.Cancel();
        entranceChore = Chore.Execute(Enter);
    }

    [Handler] void Handler(UIRoot.Changed msg) => ShowWhole();
}
