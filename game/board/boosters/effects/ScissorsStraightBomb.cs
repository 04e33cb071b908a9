namespace Varnok;

/// <summary>One cut of the scissors, from one edge of the scene to the other. No piece stops it.</summary>
public class ScissorsStraightBomb() : SweepingBomb(START_DELAY, INTERVAL)
{
    const float START_DELAY = 0.16f;
    const float INTERVAL = 0.075f;

    /// <summary>The effect of the moving scissors, which is placed at the middle of their way.</summary>
    public string FxName { get; set; } = "";
    public PointI FxOrigin { get; set; }

    protected override void PlayFx(PointI direction) => FXPlayer.PlayOneShot(FxName, Coordinates.CellToWorld(FxOrigin), time: 2, "2DRoot");
}
