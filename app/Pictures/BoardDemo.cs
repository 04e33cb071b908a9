/*
 * Stages a scripted show on a board laid out as text, without the rules of a real play. OnStart
 * builds the stage from the letters in rows, places a tile for each known letter and starts Play,
 * which swaps, destroys and blasts at set times. Destroyed pieces aren't removed there: OnUpdate
 * calls Refill, which clears away those that have become Unplaced and drops new ones in. StillTile
 * is the tile for all letters that aren't plain colours. Cells are written as column and row, both
 * from 0 at the top left.
 */
using System.Collections;
using Varnok;

namespace Tessaly.Pictures;

/// <summary>Shows how the board looks and moves, with pieces that nobody plays: a row of moments, one after the other.</summary>
[RunOrder(InitialExecution.SCRIPT_EXE_ORDER)]
public sealed class BoardDemo : ScriptComponent
{
    /// <summary>
    /// The prefix is cut off when effects are listed and put back by Show.
    /// </summary>
    const string EFFECTS = "FX/Template/";

    // Capital letters are pieces, small ones bombs and things that only stand there.
    static readonly string[] rows =
    [
        " wYMpMMw ",
        "RBGoMRGRY",
        "BGfBCRvCG",
        "imGB BGbg",
        "rgCM BGgr",
        "GhGGpGBqY",
        "BxyCzYyxY",
        " xyyxyyx ",
    ];

    /// <summary>
    /// A letter belongs either here or in still; Place looks here first.
    /// </summary>
    static readonly Dictionary<char, TileColor> colors = new()
    {
        ['R'] = TileColor.Red, ['G'] = TileColor.Green, ['Y'] = TileColor.Yellow, ['B'] = TileColor.Blue, ['C'] = TileColor.Cyan, ['M'] = TileColor.Magenta,
    };

    /// <summary>Sprites of one cell, the lowest first.</summary>
    static readonly Dictionary<char, string[]> still = new()
    {
        ['o'] = ["Tile/Bomb_Round"], ['h'] = ["Tile/Bomb_Horizontal"], ['v'] = ["Tile/Bomb_Vertical"], ['f'] = ["Tile/Bomb_Homing"], ['q'] = ["Tile/Bomb_Cube"],
        ['w'] = ["Stage/ObstacleCotton/Lv3"], ['p'] = ["Tile/Color_Yellow", "Stage/ObstaclePin/Lv1"],
        ['x'] = ["Stage/ObstacleBox/Lv2"], ['y'] = ["Stage/ObstacleBox/Lv3"], ['z'] = ["Stage/ObstacleBox/Lv1"],
        ['i'] = ["Tile/Color_Red", "Stage/ObstacleIce/Lv2"], ['m'] = ["Tile/Color_Magenta", "Stage/ObstacleIce/Lv2"],
        ['b'] = ["Tile/Color_Blue", "Stage/ObstacleIce/Lv2"], ['g'] = ["Tile/Color_Green", "Stage/ObstacleIce/Lv1"], ['r'] = ["Tile/Color_Red", "Stage/ObstacleIce/Lv1"],
    };

    readonly StageData stageData = new();
    readonly Grid grid = new();
    readonly Gravity gravity = new();
    readonly Stage stage = new();
    readonly Background background = new();
    readonly Board board = new();
    readonly Frame frame = new();
    /// <summary>
    /// Used only within Refill and emptied there; kept as a field so that no list is made each
    /// frame.
    /// </summary>
    readonly List<ColorTile> gone = [];

    protected override void OnWake()
    {
        Platform.Initialize();
        GameSystem.Initialize();
        GameSystem.CoroutineProcessor = this;
    }

    protected override void OnStart()
    {
        var camera = SceneNodeEx.Find<Camera>("2DRoot/Camera")!;
        camera.OrthographicSize = 720 / 74f * Coordinates.CELL_SIZE / 2;
        // The middle of the board: 9 columns and 8 rows give cell (4, 3.5). The camera stands at
        // -10 in depth.
        camera.Transform.Position = Coordinates.CellToWorld(new Vector2((rows[0].Length - 1) / 2f, (rows.Length - 1) / 2f), -10);

        // The stage's data comes first and the tiles last, since placing a tile needs the board
        // that these calls set up.
        stageData.Setup(new(), Describe());
        grid.Setup();
        grid.SetActiveArea(0);
        gravity.Setup();
        stage.Setup();
        background.Setup();
        board.Setup();
        frame.Setup();
        new StageCameraController.Changed { Margin = new(20), CanvasScale = 1.06f, AreaScale = 1 }.Dispatch();
        for (var y = 0; y < rows.Length; y++)
            for (var x = 0; x < rows[y].Length; x++)
                Place(rows[y][x], new(x, y));
        Chore.Execute(Play());
    }

    protected override void OnUpdate()
    {
        // Refill runs before the tiles are updated, so a piece that it spawns is there for the
        // update of the same frame.
        GameSystem.Update();
        Refill();
        EntitySystem.Update<Tile>();
        EntitySystem.Update<Highlight>();
    }

    protected override void OnQuit()
    {
        // Takes down in the reverse order of use: tiles, then the other entities, then the game
        // system.
        EntitySystem.Cleanup<Tile>();
        EntitySystem.Cleanup(debug: false);
        GameSystem.Cleanup();
    }

    static StageFile Describe()
    {
        // A blank in rows adds no cell, which leaves a hole in the board. Letters add one,
        // whatever stands on it.
        var file = new StageFile { Size = new(rows[0].Length, rows.Length), UsableColorCount = 6, MaxActionCount = 18, Scenes = [new()] };
        for (var y = 0; y < rows.Length; y++)
            for (var x = 0; x < rows[y].Length; x++)
                if (rows[y][x] != ' ')
                    file.Cells.Add(new(x, y));
        return file;
    }

    static void Place(char letter, PointI cell)
    {
        // A plain colour becomes a ColorTile, another known letter a StillTile with its sprites. A
        // blank is in neither table and places nothing.
        if (colors.TryGetValue(letter, out var color))
        {
            var tile = EntityPool<ColorTile>.SpawnSetup(color)!;
            tile.Place(cell);
            tile.Deploy(cell);
            return;
        }
        if (still.TryGetValue(letter, out var sprites)) EntityPool<StillTile>.SpawnSetup(sprites)!.Deploy(cell);
    }

    /// <summary>
    /// The waits add up: the swap comes at 1 second, the match at 1.3, the blast and sweeps at 3.5,
    /// and the effects at 6.
    /// </summary>
    IEnumerator Play()
    {
        yield return WaitFor.GameSeconds(1);
        Swap(new(4, 2), new(4, 1));
        yield return WaitFor.GameSeconds(0.3f);
        Destroy(DestroyType.Match, new(5, 3), new(5, 4), new(6, 5));
        yield return WaitFor.GameSeconds(2.2f);
        Blast(new(3, 1));
        Sweep(new(4, 5), 0);
        Sweep(new(4, 5), 180);
        yield return WaitFor.GameSeconds(2.5f);
        ShowAllEffects();
    }

    /// <summary>Takes what is destroyed off the screen and lets a new piece fall into each column with room at its top.</summary>
    void Refill()
    {
        // Collected first and cleaned up afterwards, so that no tile is taken away while they are
        // being enumerated.
        foreach (var tile in EntitySystem.Enumerable<ColorTile>())
            if (tile.CurrentState == Tile.State.Unplaced)
                gone.Add(tile);
        foreach (var tile in gone)
        {
            // The cell is given up before the tile is cleaned up; otherwise the column would still
            // look full below.
            grid.Unoccupy(tile);
            tile.Cleanup();
        }
        gone.Clear();
        for (var x = 0; x < stageData.Size.x; x++)
        {
            // Walks down to the column's first open cell: column 0 starts with a blank, so its top
            // is row 1. Each column needs at least one open cell, or this would not end.
            var top = new PointI(x, 0);
            while (stageData.IsBlocked(top)) top.y++;
            if (!grid.IsEmpty(top)) continue;
            var tile = EntityPool<ColorTile>.SpawnSetup((TileColor)EngineRandom.Range(0, 6))!;
            // The piece starts one cell above the top and falls in. A column gets at most one in
            // each update.
            tile.Deploy(top, top + PointI.Top, StageOptions.InitialVeloecity, 0, DropAnimation.Option.FadeIn);
        }
    }

    void Swap(PointI a, PointI b)
    {
        // The grid changes first, so the tile found at a afterwards is the one that came from b.
        // An empty cell is passed over.
        grid.Swap(a, b);
        grid.GetTile(a, false)?.Swap(false);
        grid.GetTile(b, false)?.Swap(true);
    }

    void Destroy(DestroyType type, params PointI[] cells)
    {
        // Still tiles and empty cells are skipped by the cast, so bombs and obstacles stay. Refill
        // takes the pieces away later, once their state is Unplaced.
        foreach (var cell in cells) (grid.GetTile(cell, false) as ColorTile)?.Destroy(stage, type, Tile.DestroyAnimation.Fade);
    }

    void Blast(PointI center)
    {
        Show("Fx_bomb_02", center, 0, 2);
        for (var x = -2; x <= 2; x++)
            for (var y = -2; y <= 2; y++)
            {
                // Covers a square of 5 by 5 cells. Around (3, 1) it begins at row -1, so blocked
                // cells are left out before anything is shown or destroyed.
                var cell = center + new PointI(x, y);
                if (stageData.IsBlocked(cell)) continue;
                EntityPool<Highlight>.SpawnSetup()!.Show(cell, 0.2f, 0.1f, 0.5f, 0);
                Destroy(DestroyType.Bomb, cell);
            }
        Fragment.Launch("BoxTileLv2Fragment", Coordinates.CellToWorld(center + new PointI(2, 2)));
        Fragment.Launch("IceTileLv1Fragment", Coordinates.CellToWorld(center + new PointI(-2, 2)));
    }

    void Sweep(PointI cell, float angle)
    {
        Show("Fx_missile_left_01", cell, angle, 2);
        // Goes through the whole row whatever the angle is; the angle only turns the effect.
        for (var x = 0; x < stageData.Size.x; x++) Destroy(DestroyType.Bomb, new PointI(x, cell.y));
    }

    /// <summary>Each in a place of its own, without those that belong to the interface.</summary>
    static void ShowAllEffects()
    {
        // Four effects to a row, 3 cells apart and 2 between rows: number 5 stands at (2, 2). The
        // count goes up only after both coordinates have used it or its remainder.
        var place = 0;
        foreach (var path in Resources.PathsOf(typeof(SceneNode)))
            if (path.StartsWith(EFFECTS, StringComparison.Ordinal) && Resources.Load<SceneNode>(path)!.Layer == 0)
                Show(path[EFFECTS.Length..], new(place % 4 * 3 - 1, place++ / 4 * 2), 0, 1);
    }

    static void Show(string effect, PointI cell, float angle, float scale) =>
        FXPlayer.PlayOneShot(EFFECTS + effect, Coordinates.CellToWorld(cell), 2, angle, scale, "2DRoot");
}

/// <summary>Holds its cell with a few sprites on top of each other.</summary>
sealed class StillTile : Tile, IPoolableEntity<string[]>
{
    [TemplatePool("Stage/TileView", "2DRoot/Stage")]
    public override TileView View { get; protected set; } = null!;

    public bool Setup(string[] sprites)
    {
        BeginSetup();
        OnSetup();
        SetMoveType(MoveType.A);
        // The first sprite is the tile's own, so the array must not be empty.
        View.SetSprite(sprites[0]);
        Animator = EntityPool<TileAnimator>.SpawnSetup<Tile>(this)!;
        // Each further sprite gets a node on top. For 'p' the yellow piece is the view's sprite
        // and the pin is the one cover.
        foreach (var path in sprites.Skip(1))
        {
            var cover = new SceneNode(path.Replace('/', ' ')).AddComponent<SpriteRenderer>();
            cover.Sprite = Resources.Load<Sprite>(path);
            cover.SetSortingOrder(StageSortingOrder.OverlayGroup1);
            View.AddToSprite(cover.Transform);
        }
        Fsm.Setup(this, State.Unplaced);
        return EndSetup();
    }

    protected override void OnCleanup()
    {
        base.OnCleanup();
        Fsm.Cleanup();
        Animator.Cleanup();
    }
}
