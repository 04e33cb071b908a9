namespace Stages;

/// <summary>Makes a stage file of a design.</summary>
sealed partial class StageFileMaker
{
    static readonly Dictionary<char, TileColor> colors = new()
    {
        ['r'] = TileColor.Red, ['g'] = TileColor.Green, ['y'] = TileColor.Yellow, ['b'] = TileColor.Blue, ['c'] = TileColor.Cyan, ['m'] = TileColor.Magenta
    };

    static readonly Dictionary<char, BombType> bombs = new()
    {
        ['H'] = BombType.Horizontal, ['V'] = BombType.Vertical, ['R'] = BombType.Round, ['F'] = BombType.Homing
    };

    static readonly Dictionary<char, PointI> directions = new()
    {
        ['^'] = PointI.Top, ['v'] = PointI.Bottom, ['<'] = PointI.Left, ['>'] = PointI.Right
    };

    static readonly Dictionary<char, CellType> pieces = new()
    {
        ['_'] = CellType.Empty, ['*'] = CellType.Empty, ['B'] = CellType.ButtonBox, ['Y'] = CellType.YarnBasket,
        ['W'] = CellType.PuddingBundleHorizontal, ['S'] = CellType.Coffee, ['L'] = CellType.Bulb, ['E'] = CellType.Battery
    };

    static readonly Dictionary<char, CellType> levelled = new()
    {
        ['A'] = CellType.Balloon, ['N'] = CellType.BombBalloon, ['P'] = CellType.Pudding, ['T'] = CellType.FlowerPot,
        ['G'] = CellType.Gemstone, ['M'] = CellType.MagicianHat, ['D'] = CellType.DyeBottle
    };

    static readonly (string Layer, OverlayTileType Type)[] overlays =
        [("ice", OverlayTileType.Ice), ("pin", OverlayTileType.Pin), ("box", OverlayTileType.Box), ("cotton", OverlayTileType.Cotton)];

    readonly StageDesign design;
    readonly StageFile file;

    StageFileMaker(StageDesign design)
    {
        this.design = design;
        file = new()
        {
            Size = design.Size,
            MaxActionCount = design.Moves,
            UsableColorCount = design.Colors,
            IcecreamSpawnMax = design.Icecreams,
            Scenes = [.. design.Scenes.DefaultIfEmpty(PointI.Zero).Select(origin => new SceneInfo { Origin = origin })]
        };
    }

    /// <param name="stageId">Whoever has cleared it needs its lesson no more.</param>
    public static StageFile Make(StageDesign design, string stageId)
    {
        var maker = new StageFileMaker(design);
        foreach (var line in design.Goals) maker.AddGoal(line);
        foreach (var (cell, letter) in design.Drawn("board")) maker.AddPiece(cell, letter);
        foreach (var line in design.Summons) maker.AddSummon(line);
        GimmickRules.CheckDrawing(design);
        maker.AddLayers();
        GimmickRules.Check(design, maker.file);
        maker.AddGenerators();
        maker.AddTutorial(stageId);
        return maker.file;
    }

    void AddGoal(StageDesign.Line line)
    {
        var (kind, count) = (line.Rest[0], line.Rest.Length > 1 ? design.ReadInt(line, line.Rest[^1]) : 0);
        if (Enum.TryParse<TileColor>(kind, true, out var color)) file.Objectives.Add(new(ObjectiveType.Color, (int)color, count));
        else if (kind == "bomb") file.Objectives.Add(new(ObjectiveType.Bomb, line.Rest[1].Split('+').Sum(bomb => BombFlag(line, bomb)), count));
        else if (Enum.TryParse<ObjectiveType>(kind, true, out var type)) file.Objectives.Add(new(type, 0, count));
        else throw design.Wrong(line, $"there is no goal '{kind}'");
    }

    int BombFlag(StageDesign.Line line, string bomb) => bomb switch
    {
        "butterfly" => 1,
        "line" => 2,
        "round" => 4,
        "cube" => 8,
        _ => throw design.Wrong(line, $"there is no bomb '{bomb}'")
    };

    void AddPiece(PointI cell, char letter)
    {
        file.AddCell(cell);
        if (letter == 'o') file.SetTileRandom(cell, false);
        else if (colors.TryGetValue(letter, out var color)) file.SetTileColor(cell, color);
        else if (bombs.TryGetValue(letter, out var bomb)) file.SetTileBomb(cell, bomb);
        else if (directions.TryGetValue(letter, out var direction)) file.SetTile(cell, CellType.Iron, direction, 0);
        else if (levelled.TryGetValue(letter, out var piece)) file.SetTile(cell, piece, Math.Max(1, LevelAt("level", cell)));
        else if (pieces.TryGetValue(letter, out piece)) file.SetTile(cell, piece, 0);
        else throw design.Wrong(cell, $"there is no piece '{letter}'");
    }

    /// <summary>"3,3 2 of butterfly, round on all": the hat's cell, how many, of what.</summary>
    void AddSummon(StageDesign.Line line)
    {
        if (line.Rest is not [var hat, var count, "of", .. var types, "on", "all"]) throw design.Wrong(line, "a summon reads 'X,Y COUNT of TYPE, TYPE on all'");
        var group = new SummonGroup { Count = design.ReadInt(line, count), Cells = [.. file.Cells] };
        foreach (var name in types)
        {
            var type = name.TrimEnd(',') is "butterfly" ? "Homing" : name.TrimEnd(',');
            if (!Enum.TryParse<SummonType>(type, true, out var summon)) throw design.Wrong(line, $"'{name}' can't be summoned");
            group.Elements.Add(new() { Type = summon, Level = 1 });
        }
        file.MagicianHatInfos[design.ReadCell(line, hat)] = new() { SummonGroups = [group] };
    }

    void AddLayers()
    {
        foreach (var (layer, type) in overlays)
            foreach (var (cell, _) in design.Drawn(layer))
                file.AddOverlayTile(cell, type, LevelAt(layer, cell));
        foreach (var (cell, _) in design.Drawn("dye")) file.AddGimmick(cell, GimmickType.Dye);
        foreach (var (cell, _) in design.Drawn("wire")) file.AddGimmick(cell, GimmickType.Wire);
        foreach (var (cell, letter) in design.Drawn("gravity")) file.SetGravity(cell, directions[letter]);
        foreach (var (cell, _) in design.Drawn("vent")) file.VentCells.Add(cell);
        foreach (var (cell, letter) in design.Drawn("portal"))
            if (char.IsLower(letter))
                file.Portals.Add(new() { In = cell, Out = design.Drawn("portal").Single(exit => exit.Letter == char.ToUpperInvariant(letter)).Cell });
        AddMufflers();
    }

    int LevelAt(string layer, PointI cell) => design.At(layer, cell) is >= '1' and <= '9' and var digit ? digit - '0' : 0;

    /// <summary>A head is an arrow to which no other arrow points.</summary>
    void AddMufflers()
    {
        List<(PointI Cell, char Letter)> drawn = [.. design.Drawn("muffler")];
        var pointedAt = drawn.Where(part => part.Letter != 'o').Select(part => part.Cell + directions[part.Letter]).ToHashSet();
        foreach (var (head, _) in drawn.Where(part => !pointedAt.Contains(part.Cell)))
        {
            List<PointI> cells = [head];
            while (design.At("muffler", cells[^1]) is not 'o' and var arrow) cells.Add(cells[^1] + directions[arrow]);
            file.Mufflers.Add(new() { Cells = cells });
        }
    }

    /// <summary>Without a layer of its own, each column is filled from its top.</summary>
    void AddGenerators()
    {
        foreach (var (cell, letter) in design.Drawn("spawn"))
        {
            file.SpawnCells.Add(cell);
            if (letter == 'i') file.SpawnTypes[cell] = SpawnType.Icecream;
        }
        if (design.Has("spawn")) return;
        foreach (var cell in file.Cells)
        {
            var isOpenAbove = design.SpawnsEverywhere ? design.IsOpen(cell.NextTop) : Enumerable.Range(0, cell.y).Any(y => design.IsOpen(new(cell.x, y)));
            if (!isOpenAbove && !file.Portals.Exists(portal => portal.Out == cell)) file.SpawnCells.Add(cell);
        }
    }
}
