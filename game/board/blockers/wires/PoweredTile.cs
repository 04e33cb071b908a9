using System.Collections;

namespace Varnok;

/// <summary>A bulb or an iron. It switches on for good when lit wires connect it to a battery, and then passes the current on.</summary>
public abstract class PoweredTile : CircuitTile
{
    // The domain has a Wire object even on stages without wires, where injecting it would fail.
    [Injection] readonly StageDomain domain = null!;
    [Managed] Chore? turnOnChore;

    HashSet<PointI> wirePath = [];

    protected bool IsOn { get; private set; }

    /// <summary>True while the piece shows how it switches on.</summary>
    protected bool IsTurningOn => turnOnChore is { IsExecuting: true };

    public override bool Deploy(PointI cell)
    {
        if (!base.Deploy(cell)) return false;
        wirePath = domain.Wire.FindPath(cell);
        if (wirePath.Count == 0) EngineConsole.Error("배터리로 이어지는 경로가 하나도 없습니다!");
        return true;
    }

    /// <summary>Returns the unlit wires between the piece and the batteries.</summary>
    public IEnumerable<PointI> GetAllTurnedOffWirePathCell() => wirePath.Where(domain.Wire.IsTurnedOffWire);

    protected override void OnCleanup()
    {
        base.OnCleanup();
        IsOn = false;
        wirePath.Clear();
    }

    protected abstract IEnumerator TurnOn();
    protected abstract void DispatchTurnedOn();

    [Handler]
    void Handler(Wire.WireTurnedOn msg)
    {
        if (IsOn || !wirePath.Contains(msg.Cell) || !domain.Wire.CheckWireSetConnected(Cell)) return;
        IsOn = true;
        (turnOnChore = Chore.Create(TurnOn())).Execute();
        DispatchTurnedOn();
    }
}
