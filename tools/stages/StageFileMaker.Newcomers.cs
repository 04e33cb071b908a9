namespace Stages;

// Reads what comes onto the board during play, out of hats and generators.
sealed partial class StageFileMaker
{
    const string PROGRAMME_FORM = "a generator reads 'SIGN PICTURE chance|once|loop LENGTH of KIND NUMBER, KIND NUMBER'";

    static readonly string[] generatorPictures = ["bombs", "pudding", "gemstone"];

    /// <summary>Reads what a hat summons: "3,3 2 of butterfly, ice:2 on all" is its cell, the number and the kinds of pieces.</summary>
    void AddSummon(StageDesign.Line line)
    {
        if (line.Rest is not [var hat, var count, "of", _, .., "on", "all"]) throw design.Wrong(line, "a summon reads 'X,Y COUNT of KIND, KIND on all'");
        var group = new SummonGroup { Count = design.ReadInt(line, count), Cells = [.. file.Cells] };
        foreach (var word in line.Rest[3..^2])
        {
            var (name, level) = ReadKind(line, word);
            if (!Enum.TryParse<SummonType>(name, ignoreCase: true, out var type) || type.IsGiftBox()) throw design.Wrong(line, $"'{name}' can't be summoned");
            if (!PieceRules.HasDrawing($"{type}", level)) throw design.Wrong(line, $"there is no drawing of {type} at level {level}");
            group.Elements.Add(new() { Type = type, Level = level });
        }
        file.MagicianHatInfos.GetOrNew(design.ReadCell(line, hat)).SummonGroups.Add(group);
    }

    /// <summary>Reads a generator: "1 bombs loop 12 of horizontal 3, butterfly 9" is its sign, picture, and kinds with steps.</summary>
    void AddProgramme(StageDesign.Line line)
    {
        var (head, words) = line.Rest.IndexOf("of") is > 2 and var of ? (line.Rest[..of], line.Rest[(of + 1)..]) : throw design.Wrong(line, PROGRAMME_FORM);
        SpawnInfo programme = head[2..] switch
        {
            ["chance"] => new() { UseProbability = true },
            ["once"] => new(),
            ["loop", var length] => new() { Loop = true, Length = design.ReadInt(line, length) },
            _ => throw design.Wrong(line, PROGRAMME_FORM)
        };
        programme.Id = head[0];
        programme.SpriteName = generatorPictures.Contains(head[1]) ? $"Stage/Generator/{head[1]}" : throw design.Wrong(line, $"there is no picture '{head[1]}'");
        foreach (var pair in words.Chunk(2))
        {
            if (pair is not [var kind, var number]) throw design.Wrong(line, PROGRAMME_FORM);
            var value = design.ReadInt(line, number.TrimEnd(','));
            if (value < 1 || programme.Loop && value > programme.Length) throw design.Wrong(line, $"'{kind} {value}' never comes");
            programme.Elements.Add(new() { SpawnTile = ReadSpawnTile(line, kind), Value = value });
        }
        file.SpawnInfos.Add(programme);
    }

    SpawnTile ReadSpawnTile(StageDesign.Line line, string word)
    {
        var (name, level) = ReadKind(line, word);
        foreach (var spelling in level == 1 ? new[] { $"{name}Lv1", name, $"Color{name}" } : [$"{name}Lv{level}"])
            if (Enum.TryParse<SpawnTile>(spelling, ignoreCase: true, out var kind))
                return kind;
        throw design.Wrong(line, $"no generator makes '{word}'");
    }

    /// <summary>Reads a kind, with its level if it has one, as in "pudding:2". The name is returned as the game spells it.</summary>
    (string Name, int Level) ReadKind(StageDesign.Line line, string word)
    {
        var parts = word.TrimEnd(',').Split(':');
        return (parts[0] switch { "butterfly" => "homing", "colour" => "color", var name => name }, parts.Length > 1 ? design.ReadInt(line, parts[1]) : 1);
    }

    /// <summary>Adds the generators. Without a layer that draws them, each column is filled from its top.</summary>
    void AddGenerators()
    {
        foreach (var (cell, letter) in design.Drawn("spawn"))
        {
            file.SpawnCells.Add(cell);
            if (letter == 'i') file.SpawnTypes[cell] = SpawnType.Icecream;
            else if (letter != '+') FollowProgramme(cell, letter);
        }
        if (design.Has("spawn")) return;
        foreach (var cell in file.Cells)
        {
            var isOpenAbove = design.SpawnsEverywhere ? design.IsOpen(cell.NextTop) : Enumerable.Range(0, cell.y).Any(y => design.IsOpen(new(cell.x, y)));
            if (!isOpenAbove && !file.Portals.Exists(portal => portal.Out == cell)) file.SpawnCells.Add(cell);
        }
    }

    void FollowProgramme(PointI cell, char sign)
    {
        var index = file.SpawnInfos.FindIndex(programme => programme.Id == $"{sign}");
        file.SpawnIndex[cell] = index >= 0 ? index : throw design.Wrong(cell, $"there is no generator '{sign}'");
        file.SpawnTypes[cell] = SpawnType.Special;
    }
}
