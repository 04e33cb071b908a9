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

        /// <summary>Trembles about the z axis and comes to rest.</summary>
        ShakeRotation = 64,

        /// <summary>Trembles sideways.</summary>
        ShakePosition = 128,
    }

    /// <summary>One movement: of what, from where to where, how and how long. It can be played again once it has ended.</summary>
    public class Data
    {
        public AnimationType AnimType;
        public Func<float, float> EasingFunc = Easing.Linear;

        /// <summary>Places follow these two instead, if both are set.</summary>
        public Func<float, float>? EasingFuncX, EasingFuncY;

        /// <summary>Fades the materials of all renderers below it.</summary>
        public SceneNode? SceneNode;
        public RectTransform? RectTr;

        /// <summary>Empty: <see cref="RectTr"/>.</summary>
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

        /// <summary>Degrees.</summary>
        public float ShakeRotationAmount;
        public float ShakePositionAmount;

        /// <summary>The shaking follows something that moves meanwhile.</summary>
        public bool DynamicPosition;

        /// <summary>Seconds of game time.</summary>
        public float Duration, Delay;

        public Action? FuncOnStart, FuncOnEnd;

        /// <summary>After every frame of the movement, the last one too.</summary>
        public Action? UpdateFunc;

        public bool HasType(AnimationType type) => (AnimType & type) != 0;
    }
}
