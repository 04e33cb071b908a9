namespace Varnok;

/// <summary>Moves, turns, scales and tints the sprite of a piece around its place, on the channels that it says it uses.</summary>
public abstract class TileAnimation : ChoreBase
{
    public bool UseOffset, UseRotation, UseScale, UseAlpha, UseColor;

    /// <summary>World units.</summary>
    public Vector3 Offset;
    public Quaternion Rotation;
    public Vector3 Scale;
    public float Alpha;
    public Vector3 Color;

    /// <summary>The animator drops it.</summary>
    public virtual void CleanUp() { }
}

/// <summary>Goes on until it is stopped.</summary>
public abstract class LoopAnimation : TileAnimation
{
    public bool IsLooping { get; protected set; }

    public void Stop() => IsLooping = false;
}

/// <summary>Its end is the end of the piece.</summary>
public abstract class TileDestroyAnimation : TileAnimation;
