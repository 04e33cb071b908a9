namespace Workbench;

/// <summary>
/// Makes one move on a real stage and saves a row of pictures of what follows, until the board rests. The clock is moved by hand, so that
/// the film is the same each time.
/// </summary>
[Command("--film MOMENT --out DIR [--stage ID] [--every FRAMES]", "one move on the board as a row of pictures")]
public static class BoardFilm
{
    const float FRAME = 1f / 60, LONGEST_FILM = 9;
    const string DEFAULT_STAGE = "Main_006";

    /// <summary>The seconds until the camera stands still.</summary>
    const float ENTRANCE = 2.1f;

    /// <summary>The letters that stand for bombs in <see cref="moments"/>, in the order of <see cref="BombType"/>.</summary>
    const string BOMBS = " xhvoq";

    /// <summary>The cell whose piece is swiped to the right.</summary>
    static readonly PointI hand = new(4, 4);

    /// <summary>
    /// What is put on the board before the move, in rows of five cells around the hand. M is a magenta piece, which a stage of five colours
    /// doesn't have otherwise; small letters are bombs; a dot keeps what is there.
    /// </summary>
    static readonly Dictionary<string, string> moments = new()
    {
        ["miss"] = "...../...../..M../...../.....",
        ["three"] = "...../...M./..M../...M./.....",
        ["four"] = "...M./...M./..M../...M./.....",
        ["line"] = "...../...../..h../...../.....",
        ["blast"] = "...../...../..o../...../.....",
        ["chain"] = "...v./...../..o../...../...h.",
        ["double"] = "...../...../..oo./...../.....",
        ["cross"] = "...../...../..hv./...../.....",
        ["large-cross"] = "...../...../..oh./...../.....",
        ["butterfly"] = "...../...../..x../...../.....",
        ["butterflies"] = "...../...../..xx./...../.....",
        ["butterfly-line"] = "...../...../..xh./...../.....",
        ["butterfly-round"] = "...../...../..xo./...../.....",
        ["cube"] = "...../...../..q../...../.....",
        ["cube-line"] = "...../...../..qh./...../.....",
        ["cube-round"] = "...../...../..qo./...../.....",
        ["cube-butterfly"] = "...../...../..qx./...../.....",
        ["cubes"] = "...../...../..qq./...../.....",

        // For these, a tool is used on the hand's cell instead of a swipe.
        ["eraser"] = "",
        ["scissors"] = "",
        ["hammer"] = "",
    };

    public static int Run(Arguments arguments)
    {
        var moment = arguments.Value("--film")!;
        if (!moments.TryGetValue(moment, out var drawing)) throw new UsageException($"--film wants one of {string.Join(", ", moments.Keys)}");
        var every = arguments.Count("--every", otherwise: 4);
        var folder = arguments.MakeFolder("--out");

        using var host = new EngineHost(Launch.DrawingOptions(arguments));
        host.LoadFirstScene("StageTrial");
        I18N.Code = LangCode.EN;
        var id = arguments.Value("--stage") ?? DEFAULT_STAGE;
        var stage = GameDB.StageTable.Find(id) ?? throw new UsageException($"There is no stage {id}");
        using var trial = new StageTrial(StagePlayInfo.CreateWithRow(stage));
        while (!trial.IsReady) host.Step(FRAME);
        Lay(drawing.Split('/'), trial);
        for (var time = 0f; time < ENTRANCE; time += FRAME) host.Step(FRAME);
        Begin(moment, trial);
        Console.WriteLine($"{Shoot(host, trial, Path.Combine(folder, moment), every)} pictures in {folder}");
        return 0;
    }

    static void Lay(string[] rows, StageTrial trial)
    {
        for (var y = 0; y < rows.Length; y++)
            for (var x = 0; x < rows[y].Length; x++)
            {
                var (letter, cell) = (rows[y][x], hand + new PointI(x - 2, y - 2));
                if (letter == '.' || trial.Domain.Grid.GetTile(cell) is not ColorTile) continue;
                Tile tile = letter == 'M' ? EntityPool<ColorTile>.SpawnSetup(TileColor.Magenta)! : BombTile.Spawn((BombType)BOMBS.IndexOf(letter));
                trial.Put(tile, cell);
            }
    }

    static void Begin(string moment, StageTrial trial)
    {
        if (Enum.TryParse<ItemType>(moment, ignoreCase: true, out var tool)) trial.Items.Use(tool, hand);
        else new StageInputModule.Swipe { TargetCell = hand, OtherCell = hand.NextRight }.Dispatch();
    }

    /// <returns>The number of pictures.</returns>
    static int Shoot(EngineHost host, StageTrial trial, string name, int every)
    {
        var count = 0;
        for (var frame = 0; frame * FRAME < LONGEST_FILM && !trial.IsReady; frame++)
        {
            if (frame % every == 0) ScreenCapture.Save($"{name}-{count++:000}.png");
            host.Step(FRAME);
        }
        return count;
    }
}
