using System.Collections;

namespace Varnok;

/// <summary>A bulb or an iron: switched on, for good, when a lit way leads from it to a battery. Then it passes the current on.</summary>
public abstract class PoweredTile : CircuitTile
{
    // The domain has its wire even where that found no network.
    [Injection] readonly StageDomain domain = null!;
    [Managed] Chore? turnOnChore;

    HashSet<PointI> wirePath = [];

    protected bool IsOn { get; private set; }

    /// <summary>The piece is on, and still shows how it came to be.</summary>
    protected bool IsTurningOn => turnOnChore is { IsExecuting: true };

    public override bool Deploy(PointI cell)
    {
        if (!base.Deploy(cell)) return false;
        wirePath = domain.Wire.FindPath(cell);
        if (wirePath.Count == 0) EngineConsole.Error("배터리로 이어지는 경로가 하나도 없습니다!");
        return true;
    }

    /// <summary>The unlit wires between the piece and the batteries.</summary>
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
