namespace Varnok;

/// <summary>Fits the board's camera to the window, moves and shakes it.</summary>
public class StageCameraController : ResettableEntity
{
    public class Changed : MessageBase
    {
        /// <summary>Pixels around the play area: left, bottom, right, top.</summary>
        public Vector4 Margin;

        /// <summary>World units.</summary>
        public Vector2 Offset;
        public float CanvasScale, AreaScale;
    }

    public class MoveCompleted : MessageBase;

    protected override bool OnSetup() => true;
    protected override void OnCleanup() { }
}
