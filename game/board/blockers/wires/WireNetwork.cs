namespace Varnok;

/// <summary>Knows which cells conduct current and which are lit. Current flows through wires, bulbs and irons, not batteries.</summary>
public class WireNetwork
{
    readonly HashSet<PointI> conductors = [];
    readonly HashSet<PointI> batteries = [];
    readonly HashSet<PointI> lit = [];

    // The cells that the last search has reached, nearest first.
    readonly List<PointI> reached = [];
    readonly HashSet<PointI> seen = [];

    public int Count => conductors.Count + batteries.Count;
    public IReadOnlyCollection<PointI> Batteries => batteries;

    public void AddConductor(PointI cell) => conductors.Add(cell);
    public void AddBattery(PointI cell) => batteries.Add(cell);
    public bool Contains(PointI cell) => conductors.Contains(cell) || batteries.Contains(cell);

    /// <summary>Lights a cell; returns false when it is lit already or doesn't conduct.</summary>
    public bool Light(PointI cell) => conductors.Contains(cell) && lit.Add(cell);

    public void Clear()
    {
        conductors.Clear();
        batteries.Clear();
        lit.Clear();
    }

    /// <summary>Returns the sides of the cell on which the network continues.</summary>
    public WireDir GetDirections(PointI cell) =>
        (Contains(cell.NextTop) ? WireDir.Up : 0) | (Contains(cell.NextBottom) ? WireDir.Down : 0)
        | (Contains(cell.NextLeft) ? WireDir.Left : 0) | (Contains(cell.NextRight) ? WireDir.Right : 0);

    /// <summary>Returns the nearest battery that lit cells connect to a bulb or an iron; null when there is none.</summary>
    public PointI? FindLitBattery(PointI start) => Flood(start, lit);

    /// <summary>Returns the cells between a bulb or iron and the batteries, without dead ends; empty when nothing connects them.</summary>
    public HashSet<PointI> FindPath(PointI start)
    {
        if (Flood(start, conductors) == null) return [];
        HashSet<PointI> way = [.. reached.Skip(1)];
        while (way.RemoveWhere(IsDeadEnd) > 0) { }
        return way;

        bool IsDeadEnd(PointI cell) => Coordinates.GetNeighbours(cell).Count(IsOnWay) < 2;
        bool IsOnWay(PointI cell) => cell == start || way.Contains(cell) || batteries.Contains(cell);
    }

    /// <summary>Lists the lit cells that the batteries feed, nearest first, each with the number of cells before it.</summary>
    public void FindWaves(List<(PointI Cell, int Wave)> waves)
    {
        waves.Clear();
        seen.Clear();
        foreach (var battery in batteries) AddLitNeighbours(battery, 0);
        for (var i = 0; i < waves.Count; i++) AddLitNeighbours(waves[i].Cell, waves[i].Wave + 1);

        void AddLitNeighbours(PointI cell, int wave)
        {
            foreach (var side in Coordinates.Sides)
                if (lit.Contains(cell + side) && seen.Add(cell + side))
                    waves.Add((cell + side, wave));
        }
    }

    /// <returns>The first battery found; null for none. One right beside the start doesn't count, as a cell must lie between.</returns>
    PointI? Flood(PointI start, HashSet<PointI> through)
    {
        PointI? battery = null;
        reached.Clear();
        seen.Clear();
        reached.Add(start);
        seen.Add(start);
        for (var i = 0; i < reached.Count; i++)
        {
            foreach (var side in Coordinates.Sides)
            {
                var next = reached[i] + side;
                if (i > 0 && batteries.Contains(next)) battery ??= next;
                if (through.Contains(next) && seen.Add(next)) reached.Add(next);
            }
        }
        return battery;
    }
}
