/*
 * Builds one StageFile from one StageDesign. Make creates a maker that holds both, and its Add
 * methods each read a part of the design and write it into the shared file, which grows until it
 * is returned. Rule checks run between these steps and get the file only as far as it is filled,
 * so moving a step across a check changes what is judged. Drawn layers are read cell by cell, with
 * tables that turn a letter into a colour, piece or direction.
 */
namespace Stages;

/// <summary>Turns a design into the stage file that the game loads.</summary>
sealed partial class StageFileMaker
{
    /// <summary>
    /// AddPiece looks a letter up in five tables, and case matters: 'b' is a blue tile but 'B' a
    /// button box. A new letter must be in none of the other tables, nor be 'o', 'x' or '1' to '6',
    /// or an earlier test would take it.
    /// </summary>
    static readonly Dictionary<char, TileColor> colors = new()
    {
        ['r'] = TileColor.Red, ['g'] = TileColor.Green, ['y'] = TileColor.Yellow, ['b'] = TileColor.Blue, ['c'] = TileColor.Cyan, ['m'] = TileColor.Magenta
    };

    static readonly Dictionary<char, BombType> bombs = new()
    {
        ['H'] = BombType.Horizontal, ['V'] = BombType.Vertical, ['R'] = BombType.Round, ['F'] = BombType.Homing, ['Q'] = BombType.Cube
    };

    static readonly Dictionary<char, PointI> directions = new()
    {
        ['^'] = PointI.Top, ['v'] = PointI.Bottom, ['<'] = PointI.Left, ['>'] = PointI.Right
    };

    static readonly Dictionary<char, CellType> pieces = new()
    {
        ['_'] = CellType.Empty, ['*'] = CellType.Empty, ['B'] = CellType.ButtonBox, ['Y'] = CellType.YarnBasket,
        ['W'] = CellType.PuddingBundleHorizontal, ['U'] = CellType.PuddingBundleVertical, ['I'] = CellType.Icecream,
        ['S'] = CellType.Coffee, ['L'] = CellType.Bulb, ['E'] = CellType.Battery
    };

    /// <summary>
    /// Pieces whose level is read from the same cell of the "level" layer and is at least 1: a '3'
    /// there gives 3, no digit gives 1.
    /// </summary>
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
        // DefaultIfEmpty gives a design without scenes one scene, at PointI.Zero.
        file = new()
        {
            Size = design.Size,
            MaxActionCount = design.Moves,
            UsableColorCount = design.Colors,
            IcecreamSpawnMax = design.Icecreams,
            SimpleGravityWave = design.HasSimpleWave,
            Scenes = [.. design.Scenes.DefaultIfEmpty(PointI.Zero).Select(origin => new SceneInfo { Origin = origin })]
        };
    }

    /// <param name="stageId">The stage's id, by which the game knows who has cleared it and needs its lesson no more.</param>
    public static StageFile Make(StageDesign design, string stageId)
    {
        var maker = new StageFileMaker(design);
        foreach (var line in design.Goals) maker.AddGoal(line);
        foreach (var (cell, letter) in design.Drawn("board")) maker.AddPiece(cell, letter);
        foreach (var line in design.Summons) maker.AddSummon(line);
        GimmickRules.CheckDrawing(design);
        maker.AddLayers();
        // Gets the file with its layers but before the generators are added; PieceRules and
        // GoalRules run after those.
        GimmickRules.Check(design, maker.file);
        foreach (var line in design.Generators) maker.AddProgramme(line);
        maker.AddGenerators();
        PieceRules.Check(design, maker.file);
        GoalRules.Check(design, maker.file);
        maker.AddTutorial(stageId);
        return maker.file;
    }

    void AddGoal(StageDesign.Line line)
    {
        // The last word is the count of a goal with more than one word: "red 20" asks for 20,
        // while a lone word gets 0.
        var (kind, count) = (line.Rest[0], line.Rest.Length > 1 ? design.ReadInt(line, line.Rest[^1]) : 0);
        if (Enum.TryParse<TileColor>(kind, ignoreCase: true, out var color))
            file.Objectives.Add(new(ObjectiveType.Color, (int)color, count));
        else if (line.Rest is ["group", var group, _]) file.Objectives.Add(new(ObjectiveType.Group, design.ReadInt(line, group), count));
        else if (kind == "bomb") file.Objectives.Add(new(ObjectiveType.Bomb, line.Rest[1].Split('+').Sum(bomb => BombFlag(line, bomb)), count));
        else if (Enum.TryParse<ObjectiveType>(kind, ignoreCase: true, out var type)) file.Objectives.Add(new(type, 0, count));
        else throw design.Wrong(line, $"there is no goal '{kind}'");
    }

    /// <summary>
    /// The flags are powers of two, so the sum in AddGoal keeps a set in one number: "line+round"
    /// is 2 + 4 = 6, provided no name comes twice.
    /// </summary>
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
        if (letter is 'o' or 'x') file.SetTileRandom(cell, locked: letter == 'x');
        else if (letter is >= '1' and <= '6') file.SetTileGroup(cell, letter - '0');
        else if (colors.TryGetValue(letter, out var color)) file.SetTileColor(cell, color);
        else if (bombs.TryGetValue(letter, out var bomb)) file.SetTileBomb(cell, bomb);
        else if (directions.TryGetValue(letter, out var direction)) file.SetTile(cell, CellType.Iron, direction, 0);
        else if (levelled.TryGetValue(letter, out var piece)) file.SetTile(cell, piece, Math.Max(1, LevelAt("level", cell)));
        else if (pieces.TryGetValue(letter, out piece)) file.SetTile(cell, piece, 0);
        else throw design.Wrong(cell, $"there is no piece '{letter}'");
    }

    void AddLayers()
    {
        // An overlay's level is the digit drawn in its own layer. Another letter gives 0, which
        // isn't raised to 1 as it is for board pieces.
        foreach (var (layer, type) in overlays)
            foreach (var (cell, _) in design.Drawn(layer))
                file.AddOverlayTile(cell, type, LevelAt(layer, cell));
        foreach (var (cell, _) in design.Drawn("dye")) file.AddGimmick(cell, GimmickType.Dye);
        foreach (var (cell, _) in design.Drawn("wire")) file.AddGimmick(cell, GimmickType.Wire);
        foreach (var (cell, letter) in design.Drawn("gravity")) file.SetGravity(cell, directions[letter]);
        foreach (var (cell, _) in design.Drawn("vent")) file.VentCells.Add(cell);
        // A lower-case letter is an entrance and its capital the exit, so 'a' leads to 'A'. Single
        // demands exactly one such exit and throws otherwise.
        foreach (var (cell, letter) in design.Drawn("portal"))
            if (char.IsLower(letter))
                file.Portals.Add(new() { In = cell, Out = design.Drawn("portal").Single(exit => exit.Letter == char.ToUpperInvariant(letter)).Cell });
        AddMufflers();
    }

    int LevelAt(string layer, PointI cell) => design.At(layer, cell) is >= '1' and <= '9' and var digit ? digit - '0' : 0;

    /// <summary>Adds the mufflers. Each begins at an arrow to which no other arrow points.</summary>
    void AddMufflers()
    {
        List<(PointI Cell, char Letter)> drawn = [.. design.Drawn("muffler")];
        // An 'o' ends a muffler and has no entry in directions, so it must be left out before the
        // lookup.
        var pointedAt = drawn.Where(part => part.Letter != 'o').Select(part => part.Cell + directions[part.Letter]).ToHashSet();
        foreach (var (head, _) in drawn.Where(part => !pointedAt.Contains(part.Cell)))
        {
            // Follows the arrows and keeps the closing 'o' as the last cell: of ">>o" the first
            // cell is the head, and the muffler gets all three. An 'o' to which nothing points is
            // a head too and makes a muffler of one cell.
            List<PointI> cells = [head];
            while (design.At("muffler", cells[^1]) is not 'o' and var arrow) cells.Add(cells[^1] + directions[arrow]);
            file.Mufflers.Add(new() { Cells = cells });
        }
    }
}
