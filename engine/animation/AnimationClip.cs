namespace Engine;

/// <summary>An animation: curves that move members of a node and of those below it, and events at certain times.</summary>
public sealed class AnimationClip : EngineObject
{
    public float Length { get; internal set; }
    public bool Loop { get; internal set; }

    internal List<ClipCurve> Curves { get; } = [];

    /// <summary>The method calls that the clip makes, sorted by their times.</summary>
    internal List<AnimationEvent> Events { get; } = [];

    /// <summary>Puts the node into the pose that the clip has at a time, in seconds.</summary>
    public void Sample(SceneNode node, float time) => new ClipBinding(this, node).Apply(Loop && Length > 0 ? EngineMath.Repeat(time, Length) : time);
}
