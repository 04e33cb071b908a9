namespace Varnok;

public static partial class TweenAnimation
{
    [Flags]
    public enum AnimationType
    {
        None = 0,
        Position = 1,
        GlobalPosition = 2,
        AnchoredPosition = 4,
        Scale = 8,
        Alpha = 16,
        Rotation = 32,

        /// <summary>Shakes around the z axis, less and less.</summary>
        ShakeRotation = 64,

        /// <summary>Shakes sideways.</summary>
        ShakePosition = 128,
    }

    /// <summary>One movement: what moves, from where to where, how and for how long. It can be played again after it has ended.</summary>
    public class Data
    {
        public AnimationType AnimType;
        public Func<float, float> EasingFunc = Easing.Linear;

        /// <summary>Replace <see cref="EasingFunc"/> for positions, with one function per axis; only used when both are set.</summary>
        public Func<float, float>? EasingFuncX, EasingFuncY;

        /// <summary>Fades the materials of all renderers below this node.</summary>
        public SceneNode? SceneNode;
        public RectTransform? RectTr;

        /// <summary>The node that moves; null for the one of <see cref="RectTr"/>.</summary>
        public Transform? Tr;
        public Text? Text;
        public CanvasGroup? CanvasGroup;
        public Graphic? Graphic;
        public SpriteRenderer? SpriteRenderer;
        public RigCharacter? RigCharacter;

        public Vector3 PositionFrom, PositionTo;
        public Vector3 GlobalPositionFrom, GlobalPositionTo;
        public Vector3 AnchoredPositionFrom, AnchoredPositionTo;
        public Vector3 ScaleFrom, ScaleTo;
        public Quaternion RotationFrom, RotationTo;
        public float AlphaFrom, AlphaTo;

        /// <summary>The widest rotation, in degrees.</summary>
        public float ShakeRotationAmount;
        public float ShakePositionAmount;

        /// <summary>True when something else moves the node at the same time, so that it shakes around its current position.</summary>
        public bool DynamicPosition;

        /// <summary>In seconds of game time.</summary>
        public float Duration, Delay;

        public Action? FuncOnStart, FuncOnEnd;

        /// <summary>Called after each frame of the movement, including the last.</summary>
        public Action? UpdateFunc;

        public bool HasType(AnimationType type) => (AnimType & type) != 0;
    }
}
