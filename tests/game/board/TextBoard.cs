using Varnok.Model;

namespace Varnok.Tests;

/// <summary>
/// A board drawn with letters, with the game's rules and a clock that a test moves. Capitals R G Y B C M are colours, small letters bombs:
/// h clears a row and v a column, o is round, x a butterfly and q a cube. A dot is an empty cell, and a hash is no cell.
/// </summary>
public sealed class TextBoard : GameFixture
{
    const string COLORS = "RGYBCM";
    const string BOMBS = " xhvoq";
    const float LONGEST_WAIT = 60;

    readonly EngineHost host;
    readonly Rules rules = new();
    readonly PointI size;

    /// <param name="drawing">The rows from the top, all of the same length and separated by slashes.</param>
    /// <param name="refill">The colours that fall in at the top of each column, in order; a star for random ones, empty for none.</param>
    /// <param name="gravity">The direction in which pieces fall from each cell: ^, v, &lt; or &gt;, or a dot where they float.</param>
    public TextBoard(string drawing, string refill = "", string? gravity = null, int moves = 99, int colorCount = 6)
    {
        var (rows, directions) = (drawing.Split('/'), gravity?.Split('/'));
        size = new(rows[0].Length, rows.Length);
        // The fixture brings no pictures, curves, effects and sounds.
        Problems.Allow("Sprite not found.", "no Sprite ", "no TileAnimationData ", "There is no sound group", "SoundModule", "FX/Template/", "Stage/FX_", "FollowingBomb");
        Write("Stage/TileView",
            """<Node><TileView tr="." spriteTr="./Sprite" spriteRenderer="./Sprite"/><Node name="Sprite"><SpriteRenderer/></Node></Node>""");
        Write("Stage/Highlight", "<Node><SpriteRenderer/></Node>");
        var options = new HostOptions { Headless = true, Seed = 1, PersistentFolder = Path.Combine(Folder, "data") };
        options.ContentFolders.Add(Folder);
        options.Assemblies.Add(typeof(TileView).Assembly);
        host = new(options);
        GameSystem.Initialize();
        GameSystem.RegisterModule(new StorageModule<StashStorage>(), null, ModulePriority.Default);
        SceneNodeEx.Create("2DRoot", (string?)null);
        SceneNodeEx.Create("Stage", "2DRoot");
        var camera = SceneNodeEx.Create("Camera", "2DRoot").AddComponent<Camera>();
        camera.OrthographicSize = Coordinates.SCENE_HEIGHT;
        Coordinates.SetCell(camera.Transform, size / 2);

        var file = new StageFile { Size = size, UsableColorCount = colorCount, MaxActionCount = moves, Scenes = [new()] };
        foreach (var cell in CellsOf(rows))
        {
            file.Cells.Add(cell);
            if (directions != null) file.Gravity[cell] = DirectionOf(directions[cell.y][cell.x]);
        }
        rules.Setup(file);
        foreach (var cell in file.Cells) Put(rows[cell.y][cell.x], cell);
        if (refill.Length > 0)
            foreach (var cell in file.Cells)
                if (!file.Cells.Contains(cell - rules.Gravity.GetGravityDir(cell)))
                    AddGenerator(cell, refill);
        new StageDomain.Initialized().Dispatch();
        StageInputModule.IsEnabled = true;
    }

    public Grid Grid => rules.Grid;
    public Gravity Gravity => rules.Gravity;
    public Stage Stage => rules.Stage;
    public Judge Judge => rules.Judge;
    public TileCounter TileCounter => rules.TileCounter;

    /// <summary>The board as it is now, written like the drawing from which it was made.</summary>
    public string Drawing =>
        string.Join('/', Enumerable.Range(0, size.y).Select(y => string.Concat(Enumerable.Range(0, size.x).Select(x => LetterOf(new(x, y))))));

    public Tile TileAt(int x, int y) => Grid.GetTile(new(x, y), allowNotActive: true) ?? throw new InvalidOperationException($"Nothing at {x}, {y}:\n{Drawing}");

    /// <param name="move">Column, row and direction, as in "3 0 &lt;".</param>
    public TextBoard Swipe(string move)
    {
        var cell = new PointI(move[0] - '0', move[2] - '0');
        new StageInputModule.Swipe { TargetCell = cell, OtherCell = cell + DirectionOf(move[4]) }.Dispatch();
        return this;
    }

    public TextBoard DoubleTap(int x, int y)
    {
        new StageInputModule.DoubleTap { TargetCell = new(x, y) }.Dispatch();
        return this;
    }

    public TextBoard Run(float seconds)
    {
        for (var end = Time.Now + seconds; Time.Now < end;) Step();
        return this;
    }

    /// <summary>Runs until the board rests.</summary>
    public TextBoard Settle() => RunUntil(() => Stage.IsStable);

    public TextBoard RunUntil(Func<bool> isReached)
    {
        for (var end = Time.Now + LONGEST_WAIT; !isReached(); Step())
            if (Time.Now > end)
                throw new TimeoutException($"Waited in vain:\n{Drawing}\n{Problems}");
        return this;
    }

    /// <summary>Runs one frame, with the same order of steps as the game.</summary>
    public void Step()
    {
        host.Step();
        GameSystem.ChoreScheduler.PreUpdate();
        Stage.Update();
        GameSystem.ChoreScheduler.Update();
        GameSystem.ChoreScheduler.EndFrame();
    }

    protected override void Stop()
    {
        rules.Cleanup();
        GameSystem.Cleanup();
        host.Dispose();
    }

    static IEnumerable<PointI> CellsOf(string[] rows)
    {
        for (var y = 0; y < rows.Length; y++)
            for (var x = 0; x < rows[y].Length; x++)
                if (rows[y][x] != '#')
                    yield return new(x, y);
    }

    static void AddGenerator(PointI cell, string refill)
    {
        if (refill == "*") new BasicGenerator().Setup(cell);
        else new SequentialGenerator().Setup(cell, ProgrammeOf(refill));
    }

    static SpawnInfo ProgrammeOf(string colors) => new()
    {
        Loop = true,
        Length = colors.Length,
        Elements = [.. colors.Select((color, i) => new SpawnElement { SpawnTile = Enum.Parse<SpawnTile>("Color" + ColorOf(color)), Value = i + 1 })],
    };

    static PointI DirectionOf(char sign) => sign switch { '^' => PointI.Top, '<' => PointI.Left, '>' => PointI.Right, '.' => PointI.Zero, _ => PointI.Bottom };

    static TileColor ColorOf(char letter) => (TileColor)COLORS.IndexOf(letter);

    static void Put(char letter, PointI cell)
    {
        if (letter == '.') return;
        Tile tile = char.IsUpper(letter) ? EntityPool<ColorTile>.SpawnSetup(ColorOf(letter))! : BombTile.Spawn((BombType)BOMBS.IndexOf(letter));
        tile.Deploy(cell);
    }

    char LetterOf(PointI cell) => !rules.StageData.Cells.Contains(cell) ? '#' : Grid.GetTile(cell, allowNotActive: true) switch
    {
        null => '.',
        ColorTile tile => COLORS[(int)tile.TileColor],
        BombTile tile => BOMBS[(int)tile.BombType],
        _ => '?',
    };

    /// <summary>The parts of a stage that are needed for its rules.</summary>
    sealed class Rules : Domain
    {
        [DomainSetup] public readonly StageData StageData = new();
        [DomainSetup] public readonly Grid Grid = new();
        [DomainSetup] public readonly TileCounter TileCounter = new();
        [DomainSetup] readonly DifficultyController difficultyController = new();
        [DomainSetup] public readonly Gravity Gravity = new();
        [DomainSetup] readonly MatchTester matchTester = new();
        [DomainSetup] readonly SwapMatchRemover swapMatchRemover = new();
        [DomainSetup] readonly Adviser adviser = new();
        [DomainSetup] readonly MatchManager matchManager = new();
        [DomainSetup] public readonly Judge Judge = new();
        [DomainSetup] readonly Muffler muffler = new();
        [DomainSetup] readonly BombSpawner bombSpawner = new();
        [DomainSetup] readonly ButterflyControlTower butterflyControlTower = new();
        [DomainSetup, Pulser] public readonly Stage Stage = new();

        public void Setup(StageFile file)
        {
            BeginSetup();
            StageData.Setup(new(), file);
            foreach (ResettableEntity service in new ResettableEntity[] { Grid, TileCounter, difficultyController, Gravity, matchTester, swapMatchRemover, adviser, matchManager, Judge, muffler, bombSpawner })
                service.Setup();
            butterflyControlTower.Setup();
            Stage.Setup();
            Grid.SetActiveArea(0);
            EndSetup();
        }

        protected override void OnCleanup()
        {
            new StageDomain.CleaningUp().Dispatch();
            EntitySystem.Cleanup<Tile>();
            EntitySystem.Cleanup<Match>();
            EntitySystem.Cleanup<Bomb>();
            EntitySystem.Cleanup<Generator>();
            EntitySystem.Cleanup<TileLight>();
        }
    }
}
