namespace Engine;

/// <summary>Makes the opaque pixels of the sprite beside it touchable.</summary>
public sealed class SpriteHitArea : ScriptComponent
{
    /// <summary>All that lie under a point, front to back.</summary>
    public static void At(Vector2 world, List<SpriteHitArea> found) => throw new NotImplementedException();
}
