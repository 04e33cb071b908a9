namespace Varnok;

/// <summary>The wires that lead from batteries to bulbs and irons.</summary>
public class Wire : Gimmick
{
    public bool IsTurnedOffWire(PointI cell) => false;

    protected override bool OnSetup() => true;
    protected override void OnCleanup() { }
}
