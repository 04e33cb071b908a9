using System.Collections;

namespace Varnok;

/// <summary>
/// The wires that lead from batteries to bulbs and irons. A match or a bomb on a wire lights it for good. On a stage without a
/// network the set-up fails, and no cell holds a wire.
/// </summary>
public class Wire : FloorGimmick
{
    const float FIRST_SPARK_DELAY = 1, SPARK_INTERVAL = 0.15f, ALL_SPARK_SHOWING_INTERVAL = 0.5f;

    readonly WireNetwork network = new();
    readonly HashSet<PointI> turnedOffWires = [];
    readonly List<(PointI Cell, int Wave)> sparks = [];
    readonly TurnOnBattery turnOnBattery = new();

    [Managed] readonly Dictionary<PointI, WireView> wireViews = [];
    [Managed] Chore? sparkerChore;

    /// <summary>A wire was lit, or a bulb or an iron switched on.</summary>
    public class WireTurnedOn : MessageBase
    {
        public PointI Cell;
    }

    /// <summary>The battery in the cell feeds a bulb or an iron.</summary>
    public class TurnOnBattery : MessageBase
    {
        public PointI Cell;
    }

    /// <summary>All wire cells of the stage.</summary>
    public int InitialCellCount => wireViews.Count;

    /// <summary>The wire cells that are still unlit.</summary>
    public int CurrentCellCount => turnedOffWires.Count;

    /// <summary>The cells of the network, with batteries, bulbs and irons.</summary>
    public int Count => network.Count;

    public bool IsTurnedOffWire(PointI cell) => turnedOffWires.Contains(cell);
    public List<PointI> GetTurnedOffWiresList() => [.. turnedOffWires];
    public WireView? GetWireView(PointI cell) => wireViews.GetValueOrDefault(cell);

    /// <inheritdoc cref="WireNetwork.FindPath"/>
    public HashSet<PointI> FindPath(PointI start) => network.FindPath(start);

    /// <summary>Whether a lit way leads from a bulb or an iron to a battery; that battery is told.</summary>
    public bool CheckWireSetConnected(PointI start)
    {
        if (network.FindLitBattery(start) is not { } battery) return false;
        turnOnBattery.Cell = battery;
        turnOnBattery.Dispatch();
        return true;
    }

    /// <summary>Nothing happens in a cell without an unlit wire.</summary>
    public void TurnOnWire(PointI cell)
    {
        if (!turnedOffWires.Remove(cell)) return;
        wireViews[cell].TurnOn();
        Light(cell);
    }

    public override void Update() => EntitySystem.Update<WireView>();

    protected override bool OnSetup()
    {
        var hasConsumer = false;
        foreach (var cell in StageData.Cells)
        {
            if (StageData.GetGimmickInfo(cell, GimmickType.Wire) != null)
            {
                network.AddConductor(cell);
                turnedOffWires.Add(cell);
            }
            else if (StageData.GetCellType(cell) == CellType.Battery) network.AddBattery(cell);
            else if (StageData.GetCellType(cell) is CellType.Bulb or CellType.Iron)
            {
                network.AddConductor(cell);
                hasConsumer = true;
            }
        }
        if (!hasConsumer || network.Batteries.Count == 0) return false;
        foreach (var cell in turnedOffWires) wireViews[cell] = EntityPool<WireView>.SpawnSetup(cell, network.GetDirections(cell))!;
        return true;
    }

    protected override void OnCleanup()
    {
        network.Clear();
        turnedOffWires.Clear();
    }

    /// <summary>A new message each time: a bulb that hears it lights its own cell.</summary>
    void Light(PointI cell)
    {
        if (network.Light(cell)) new WireTurnedOn { Cell = cell }.Dispatch();
    }

    void OnHit(Tile.DestroyMessageBase hit)
    {
        if (hit.OrderEntity is Bomb && !IsShielding(hit.Tile)) TurnOnWire(hit.Cell);
        if (hit.OrderEntity is not Match match) return;
        for (var i = 0; i < match.Cells.Count; i++) TurnOnWire(match.Cells[i]);
    }

    /// <summary>Light runs out from the batteries, and darkness after it.</summary>
    IEnumerator SparkChore()
    {
        yield return WaitFor.GameSeconds(FIRST_SPARK_DELAY);
        for (var isOn = true; ; isOn = !isOn)
        {
            if (isOn) network.FindWaves(sparks);
            for (var i = 0; i < sparks.Count; i++)
            {
                GetWireView(sparks[i].Cell)?.Spark(isOn);
                if (i == sparks.Count - 1 || sparks[i + 1].Wave > sparks[i].Wave) yield return WaitFor.GameSeconds(SPARK_INTERVAL);
            }
            yield return WaitFor.GameSeconds(ALL_SPARK_SHOWING_INTERVAL);
        }
    }

    [Handler]
    void Handler(Stage.TileDeployed msg)
    {
        if (!Scouter.IsActive()) (sparkerChore = Chore.Create(SparkChore())).Execute();
    }

    [Handler] void Handler(Tile.DestroyBegined msg) => OnHit(msg);

    /// <summary>Ice or a pin that only loses a level lets the blow through as well.</summary>
    [Handler]
    void Handler(Tile.Destroyed msg)
    {
        if (msg.StillAlive) OnHit(msg);
    }

    [Handler]
    void Handler(Bomb.DestroyCell msg)
    {
        if (ReachesFloor(msg)) TurnOnWire(msg.Cell);
    }

    [Handler] void Handler(BulbTile.TurnedOn msg) => Light(msg.Cell);
    [Handler] void Handler(IronTile.TurnedOn msg) => Light(msg.Cell);
}
