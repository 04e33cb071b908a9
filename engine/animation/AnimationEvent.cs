namespace Engine;

/// <summary>A method call that a clip makes at a certain time, on the components of the node that it moves.</summary>
public sealed class AnimationEvent
{
    public string Function { get; set; } = "";
    public string Text { get; set; } = "";
    public float Float { get; set; }
    public int Int { get; set; }
    public float Time { get; set; }
    public AnimationClip? Clip { get; set; }
    public StateInfo? State { get; set; }
}
