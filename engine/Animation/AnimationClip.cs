namespace Engine;

/// <summary>Curves for members of a node and those below it.</summary>
public sealed class AnimationClip : EngineObject
{
    public float Length { get; internal set; }
    public bool Loop { get; internal set; }

    public void Sample(SceneNode node, float time) => throw new NotImplementedException();
}
