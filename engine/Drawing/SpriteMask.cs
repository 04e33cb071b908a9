namespace Engine;

/// <summary>Shows what lies below it only where its picture is opaque.</summary>
public sealed class SpriteMask : ScriptComponent
{
    public Sprite? Sprite { get; set; }
    public float Threshold { get; set; } = 0.5f;
}
