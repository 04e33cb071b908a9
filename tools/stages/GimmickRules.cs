namespace Stages;

/// <summary>Refuses portals, mufflers, wires and dye that can't be played.</summary>
static class GimmickRules
{
    /// <summary>Checks what is drawn before the layers are read, which rely on lines that lead somewhere.</summary>
    public static void CheckDrawing(StageDesign design)
    {
        CheckPortalLetters(design);
        CheckMufflers(design);
    }

    public static void Check(StageDesign design, StageFile file)
    {
        CheckPortalEdges(design, file);
        CheckWires(design, file);
        CheckDye(design, file);
        CheckVents(design, file);
    }

    static void CheckPortalLetters(StageDesign design)
    {
        var ends = design.Drawn("portal").ToLookup(end => end.Letter);
        foreach (var (cell, letter) in design.Drawn("portal"))
        {
            if (ends[letter].Count() > 1) throw design.Wrong(cell, $"there is more than one portal '{letter}'");
            if (!ends.Contains(char.ToUpperInvariant(letter))) throw design.Wrong(cell, $"the portal '{letter}' has no way out");
            if (!ends.Contains(char.ToLowerInvariant(letter))) throw design.Wrong(cell, $"the portal '{letter}' has no way in");
        }
    }

    /// <summary>Checks that mufflers end. Where no two arrows meet, a walk along them ends at a tail or comes back to its start.</summary>
    static void CheckMufflers(StageDesign design)
    {
        Dictionary<PointI, PointI> next = [];
        foreach (var (cell, letter) in design.Drawn("muffler").Where(part => part.Letter != 'o'))
        {
            var side = "^>v<".IndexOf(letter);
            if (side < 0) throw design.Wrong(cell, $"'{letter}' is no part of a muffler");
            var to = cell + Coordinates.Sides[side];
            if (design.At("muffler", to) == '.') throw design.Wrong(cell, "the muffler has no tail");
            if (next.ContainsValue(to)) throw design.Wrong(to, "the muffler loops or joins another");
            next[cell] = to;
        }
        foreach (var start in next.Keys)
            for (var cell = start; next.TryGetValue(cell, out cell);)
                if (cell == start)
                    throw design.Wrong(start, "the muffler loops");
    }

    static void CheckPortalEdges(StageDesign design, StageFile file)
    {
        foreach (var portal in file.Portals)
        {
            if (design.IsOpen(portal.In + file.GetGravity(portal.In))) throw design.Wrong(portal.In, "pieces fall past the portal");
            if (design.IsOpen(portal.Out - file.GetGravity(portal.Out))) throw design.Wrong(portal.Out, "the portal's way out lies at no edge");
        }
    }

    static void CheckWires(StageDesign design, StageFile file)
    {
        List<PointI> wires = [.. design.Drawn("wire").Select(wire => wire.Cell)];
        List<PointI> consumers = [.. file.Cells.Where(cell => file.CellTypes[cell] is CellType.Bulb or CellType.Iron)];
        var network = new WireNetwork();
        foreach (var cell in file.Cells.Where(cell => file.CellTypes[cell] == CellType.Battery)) network.AddBattery(cell);
        foreach (var cell in consumers) network.AddConductor(cell);
        foreach (var cell in wires)
        {
            if (network.Contains(cell)) throw design.Wrong(cell, "the wire lies under a battery, a bulb or an iron");
            if (consumers.Count == 0) throw design.Wrong(cell, "the wire leads to no bulb and no iron");
            network.AddConductor(cell);
        }
        foreach (var cell in wires.Where(cell => Coordinates.GetNeighbours(cell).Count(network.Contains) < 2))
            throw design.Wrong(cell, "the wire is a dead end");
        foreach (var cell in consumers.Where(cell => !network.FindPath(cell).Overlaps(wires)))
            throw design.Wrong(cell, "no wire leads to a battery from the piece");
    }

    static void CheckDye(StageDesign design, StageFile file)
    {
        if (!file.Objectives.Exists(goal => goal.ObjectiveType == ObjectiveType.Dye)) return;
        var dyed = design.Drawn("dye").Count();
        if (dyed == file.Cells.Count) throw design.Wrong(file.Cells[0], "nothing is left to dye on the board that begins");
        if (dyed == 0 && !file.CellTypes.ContainsValue(CellType.DyeBottle)) throw design.Wrong(file.Cells[0], "there is neither dye nor a bottle on the board that begins");
    }

    /// <summary>Checks that an ice cream can leave from everywhere, since a swap can bring it into any row or column.</summary>
    static void CheckVents(StageDesign design, StageFile file)
    {
        if (!file.Objectives.Exists(goal => goal.ObjectiveType == ObjectiveType.Icecream)) return;
        foreach (var cell in file.Cells.Except(file.VentCells).Where(cell => !WaysOn(cell).Any(design.IsOpen) && !file.Portals.Exists(portal => portal.In == cell)))
            throw design.Wrong(cell, "an ice cream that comes to rest here cannot leave");

        IEnumerable<PointI> WaysOn(PointI cell)
        {
            var down = file.GetGravity(cell);
            var aside = new PointI(down.y, down.x);
            return [cell + down, cell + down + aside, cell + down - aside];
        }
    }
}
