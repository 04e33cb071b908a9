namespace Engine;

/// <summary>Curves for members of a node and those below it.</summary>
public sealed class AnimationClip : EngineObject
{
    public float Length { get; internal set; }
    public bool Loop { get; internal set; }

    internal List<ClipCurve> Curves { get; } = [];

    /// <summary>In the order of their times.</summary>
    internal List<AnimationEvent> Events { get; } = [];

    /// <summary>Puts the node into the pose of a moment, in seconds.</summary>
    public void Sample(SceneNode node, float time) => new ClipBinding(this, node).Apply(Loop && Length > 0 ? EngineMath.Repeat(time, Length) : time);
}
