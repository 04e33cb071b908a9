namespace Engine;

/// <summary>Something that a slot can show, or a shape that cuts other slots.</summary>
public abstract class SkinAttachment(string name)
{
    public string Name => name;
}

/// <summary>A picture that moves with the slot's bone.</summary>
internal sealed class PictureAttachment(string name, string image, Vector2 corner, Vector2 right, Vector2 up) : SkinAttachment(name)
{
    Sprite? sprite;

    /// <summary>The lower left corner, as seen from the bone. Right and Up are the picture's edges from there.</summary>
    public Vector2 Corner => corner;
    public Vector2 Right => right;
    public Vector2 Up => up;

    /// <summary>The picture, loaded when it is first seen: a wardrobe holds many more pictures than are worn.</summary>
    public Sprite Sprite => sprite ? sprite : sprite = Load();

    public void Forget() => sprite = null;

    Sprite Load()
    {
        if (Resources.Load<Sprite>(image) is { } found)
        {
            // New clothes can bring several new pages into one frame, so they are read side by side.
            found.Texture.ReadAhead();
            return found;
        }
        EngineConsole.Error($"There is no picture {image}");
        return StandIn.Sprite;
    }
}

/// <summary>Shows of the following slots only what lies inside of a shape.</summary>
/// <param name="points">The corners as seen from the bone. The shape must be convex.</param>
/// <param name="until">The last slot that the shape cuts.</param>
internal sealed class ClippingAttachment(string name, int bone, Vector2[] points, int until) : SkinAttachment(name)
{
    public int Bone => bone;
    public Vector2[] Points => points;
    public int Until => until;
}
