using System.Collections;

namespace Varnok;

/// <summary>
/// The wires that lead from batteries to bulbs and irons. A match or a bomb on a wire lights it for good. On a stage without batteries
/// or without bulbs and irons, the set-up fails and there are no wires.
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

    /// <summary>Sent when a wire was lit, or a bulb or iron switched on.</summary>
    public class WireTurnedOn : MessageBase
    {
        public PointI Cell;
    }

    /// <summary>Sent when the battery in the cell begins to feed a bulb or an iron.</summary>
    public class TurnOnBattery : MessageBase
    {
        public PointI Cell;
    }

    /// <summary>The number of cells with wires, lit or not.</summary>
    public int InitialCellCount => wireViews.Count;

    /// <summary>The number of cells with unlit wires.</summary>
    public int CurrentCellCount => turnedOffWires.Count;

    /// <summary>The number of cells with wires, batteries, bulbs and irons.</summary>
    public int Count => network.Count;

    public bool IsTurnedOffWire(PointI cell) => turnedOffWires.Contains(cell);
    public List<PointI> GetTurnedOffWiresList() => [.. turnedOffWires];
    public WireView? GetWireView(PointI cell) => wireViews.GetValueOrDefault(cell);

    /// <inheritdoc cref="WireNetwork.FindPath"/>
    public HashSet<PointI> FindPath(PointI start) => network.FindPath(start);

    /// <summary>Whether lit wires lead from a bulb or an iron to a battery; that battery is told with a message.</summary>
    public bool CheckWireSetConnected(PointI start)
    {
        if (network.FindLitBattery(start) is not { } battery) return false;
        turnOnBattery.Cell = battery;
        turnOnBattery.Dispatch();
        return true;
    }

    /// <summary>Lights the wire in a cell; does nothing where there is no unlit one.</summary>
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

    /// <summary>Lights a cell of the network. The message is new each time, as a bulb that gets it lights its own cell in turn.</summary>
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

    /// <summary>Lets light run out from the batteries along lit wires, and then darkness, again and again.</summary>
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

    /// <summary>Lets a hit reach the wire when the piece above, such as ice or a pin, has only lost a level.</summary>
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
