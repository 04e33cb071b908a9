using System.Collections;

namespace Varnok;

/// <summary>Lets the piece fall by one cell. The next fall continues with its speed and with the distance past the cell.</summary>
public class DropAnimation : TileAnimation
{
    bool isFadingIn, isFadingOut, isZoomingIn, isZoomingOut;

    [Flags]
    public enum Option { None, FadeIn = 1, FadeOut = 2, ZoomIn = 4, ZoomOut = 8 }

    public Vector3 From { get; set; }
    public float Velocity { get; set; }
    public float Trip { get; set; }
    public Option Options { get; set; }
    public override bool IsReusable => true;

    /// <summary>How far the piece has already moved into the next cell, in world units.</summary>
    public float ExcessTrip => Trip - Coordinates.CELL_SIZE;

    /// <summary>Sets the values of the next fall; call it before each run, since one animation serves many falls.</summary>
    public DropAnimation Prepare(Vector3 from, float velocity, float trip, Option options)
    {
        (From, Velocity, Trip, Options) = (from, velocity, trip, options);
        isFadingIn = (options & Option.FadeIn) != 0;
        isFadingOut = (options & Option.FadeOut) != 0;
        isZoomingIn = (options & Option.ZoomIn) != 0;
        isZoomingOut = (options & Option.ZoomOut) != 0;
        UseAlpha = isFadingIn || isFadingOut;
        UseScale = isZoomingIn || isZoomingOut;
        return this;
    }

    protected override IEnumerator Start()
    {
        UseOffset = true;
        Apply();
        while (Trip < Coordinates.CELL_SIZE)
        {
            yield return WaitFor.Update();
            Velocity = Math.Min(Velocity + StageOptions.GravitationalAccel * Time.Delta, StageOptions.TerminalVelocity);
            Trip += Velocity * Time.Delta;
            Apply();
        }
    }

    void Apply()
    {
        var rate = Math.Clamp(Trip, 0, Coordinates.CELL_SIZE) / Coordinates.CELL_SIZE;
        Offset = From * (1 - rate);
        if (isFadingIn || isFadingOut) Alpha = isFadingIn ? rate : 1 - rate;
        if (isZoomingIn || isZoomingOut) Scale = new(isZoomingIn ? rate : 1 - rate);
    }
}
