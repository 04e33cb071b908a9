using System.Globalization;

namespace Stages;

/// <summary>Thrown for a mistake in a design, with its file and line.</summary>
sealed class DesignException(string file, int line, string mistake) : Exception($"{file}({line}): {mistake}");

/// <summary>A stage as it is drawn in a text file: general settings, layers of letters, and the steps of its lesson.</summary>
sealed class StageDesign
{
    const string BOARD = "board";
    const char NOTHING = '.';

    static readonly HashSet<string> layerNames =
        [BOARD, "ice", "pin", "box", "cotton", "level", "dye", "wire", "muffler", "portal", "gravity", "vent", "spawn"];

    readonly string path;
    readonly Dictionary<string, string[][]> layers = [];

    /// <summary>A line of the text, split into its first word and the others.</summary>
    public readonly record struct Line(int Number, string Word, string[] Rest);

    StageDesign(string path, string[] texts)
    {
        this.path = path;
        var isTutorial = false;
        for (var i = 0; i < texts.Length; i++)
        {
            if (Split(texts[i]) is not [var word, .. var rest]) continue;
            var line = new Line(i + 1, word, rest);
            if (isTutorial) Tutorial.Add(line);
            else if (word == "tutorial") isTutorial = true;
            else if (rest.Length > 0) ReadHead(line);
            else if (layerNames.Contains(word))
            {
                layers[word] = [.. texts.Skip(i + 1).TakeWhile(text => text.StartsWith(' ')).Select(Split)];
                i += layers[word].Length;
            }
            else throw Wrong(line, $"there is no layer '{word}'");
        }
        foreach (var (name, rows) in layers)
            if (rows.Length != layers[BOARD].Length || rows.Any(row => row.Length != layers[BOARD][0].Length))
                throw new DesignException(path, 0, $"the layer '{name}' has not the size of the board");
    }

    public List<Line> Goals { get; } = [];
    public List<Line> Summons { get; } = [];
    public List<Line> Generators { get; } = [];
    public List<Line> Tutorial { get; } = [];
    public List<PointI> Scenes { get; } = [];
    public int Moves { get; private set; }
    public int Colors { get; private set; }
    public int Icecreams { get; private set; }

    /// <summary>Whether new pieces come out below every closed cell, not only at the top.</summary>
    public bool SpawnsEverywhere { get; private set; }
    public bool HasSimpleWave { get; private set; }
    public string Teaches { get; private set; } = "";
    public StageSpecialty Specialty { get; private set; }
    public PointI Size => new(layers[BOARD][0].Length, layers[BOARD].Length);

    public IEnumerable<string> LayerNames => layers.Keys;
    public IEnumerable<PointI> Cells => from y in Enumerable.Range(0, Size.y) from x in Enumerable.Range(0, Size.x) select new PointI(x, y);

    public static StageDesign Read(string path) => Read(path, File.ReadAllLines(path));
    public static StageDesign Read(string name, string[] lines) => new(name, lines);

    public bool Has(string layer) => layers.ContainsKey(layer);

    public char At(string layer, PointI cell) =>
        Coordinates.IsInside(Size, cell) && layers.TryGetValue(layer, out var rows) ? rows[cell.y][cell.x][0] : NOTHING;

    public bool IsOpen(PointI cell) => At(BOARD, cell) != NOTHING;

    /// <summary>Lists everything that is drawn in a layer, row by row.</summary>
    public IEnumerable<(PointI Cell, char Letter)> Drawn(string layer) =>
        from cell in Cells let letter = At(layer, cell) where letter != NOTHING select (cell, letter);

    public DesignException Wrong(Line line, string mistake) => new(path, line.Number, mistake);
    public DesignException Wrong(PointI cell, string mistake) => new(path, 0, $"{mistake} at {cell.x},{cell.y}");

    public PointI ReadCell(Line line, string text) =>
        text.Split(',') is [var x, var y] ? new(ReadInt(line, x), ReadInt(line, y)) : throw Wrong(line, $"'{text}' is no cell");

    public int ReadInt(Line line, string text) => int.TryParse(text, out var number) ? number : throw Wrong(line, $"'{text}' is no number");

    public float ReadFloat(Line line, string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : throw Wrong(line, $"'{text}' is no number");

    static string[] Split(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    void ReadHead(Line line)
    {
        switch (line.Word)
        {
            case "name": break;
            case "moves": Moves = ReadInt(line, line.Rest[0]); break;
            case "colours": Colors = ReadInt(line, line.Rest[0]); break;
            case "icecreams": Icecreams = ReadInt(line, line.Rest[0]); break;
            case "teaches": Teaches = line.Rest[0]; break;
            case "goal": Goals.Add(line); break;
            case "summon": Summons.Add(line); break;
            case "generator": Generators.Add(line); break;
            case "scenes": Scenes.AddRange(line.Rest.Select(text => ReadCell(line, text))); break;
            case "spawn" when line.Rest is ["all"]: SpawnsEverywhere = true; break;
            case "flags":
                foreach (var flag in line.Rest)
                    if (flag == "simple-wave") HasSimpleWave = true;
                    else Specialty |= ReadFlag(line, flag);
                break;
            default: throw Wrong(line, $"'{line.Word}' is not known");
        }
    }

    StageSpecialty ReadFlag(Line line, string flag) => flag switch
    {
        "hard" => StageSpecialty.DifficultLevel,
        "free-eraser" => StageSpecialty.InfinityEraser,
        "free-scissors" => StageSpecialty.InfinityScissors,
        "free-hammer" => StageSpecialty.InfinityHammer,
        "no-gift-box" => StageSpecialty.IgnoreGiftBox,
        "with-ziriz" => StageSpecialty.FixSelectZiriz,
        "with-vudivu" => StageSpecialty.FixSelectVudivu,
        _ => throw Wrong(line, $"there is no flag '{flag}'")
    };
}
