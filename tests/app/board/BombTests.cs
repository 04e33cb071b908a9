/*
 * Sets off bombs on a running stage and checks where they aim, what they hit and how they end.
 * Aiming is tested by spawning butterflies and reading their targets at once, without running a
 * frame. Other tests put bombs on the board and swipe them, or spawn one directly, then step the
 * stage until the effect has come far enough. Each test has a stage of its own, because xUnit
 * makes a new instance for each and disposes it.
 */
namespace Tessaly.Tests;

/// <summary>Tests bombs that hit goals and overlays, on a stage whose goal is red pieces.</summary>
public sealed class BombTests : IDisposable
{
    static readonly PointI middle = new(5, 4);

    readonly RunningStage running = new("Main_001");

    StageDomain Domain => running.Domain;
    Grid Grid => running.Grid;

    public void Dispose() => running.Dispose();

    [Fact]
    public void Of_three_butterflies_two_take_the_two_free_goal_cells()
    {
        var reds = Grid.CellsOf(TileColor.Red);
        // Only the first two red cells stay free, which leaves the third butterfly without a goal
        // cell.
        Grid.Lock(reds[2..], Domain.Judge);

        // The launches run from left to right with no frame between them, so the third butterfly
        // chooses while the first two still hold their targets.
        PointI[] targets = [Launch().Target, Launch().Target, Launch().Target];

        // Compared as sets, because the order in which two equally good cells are taken is open.
        Assert.Equal(reds[..2].ToHashSet(), targets[..2].ToHashSet());
        Assert.DoesNotContain(targets[2], reds);
    }

    [Fact]
    public void A_butterfly_that_is_ended_on_its_way_frees_its_target()
    {
        var reds = Grid.CellsOf(TileColor.Red);
        Grid.Lock(reds[1..], Domain.Judge);
        // This butterfly takes the only free red cell. If its cleanup didn't release that cell,
        // the next one would have to aim elsewhere.
        Launch().Cleanup();
        Assert.Equal(reds[0], Launch().Target);
    }

    [Fact]
    public void A_lesson_aims_only_the_next_butterfly()
    {
        var blues = Grid.CellsOf(TileColor.Blue);
        // Four cells are offered, but only the first one is used. The second butterfly must aim at
        // red again, so the rest of the list may not carry over.
        new StageTutorial.FixAimTargetUpdated { Cells = [blues[0], new(0, 0), blues[1], blues[2]] }.Dispatch();
        Assert.Equal(blues[0], Launch().Target);
        Assert.Contains(Launch().Target, Grid.CellsOf(TileColor.Red));
    }

    [Fact]
    public void After_the_win_butterflies_go_for_bombs()
    {
        Domain.Summon(SummonType.Round, middle);
        new StageFinishDirect.StageClearProcessing().Dispatch();
        Assert.Equal(middle, Launch().Target);
    }

    [Theory]
    [InlineData(SummonType.Cube, null, "Awake")]
    [InlineData(SummonType.Round, null, "OnExecuting")]
    [InlineData(SummonType.Homing, null, "OnExecuting")]
    [InlineData(SummonType.Round, SummonType.Round, "OnExecuting")]
    public void A_bomb_whose_explosion_fails_leaves_the_board(SummonType type, SummonType? partner, string routine)
    {
        // The failure is planted by method name before the swipe, so each row has to name a
        // routine that its own bomb goes through: Awake for the cube, OnExecuting for the others.
        PlantedFailure.In(routine);
        Domain.SetOff(middle, type, partner);
        // A stage at rest is not enough, as a used bomb could still lie on the board. If one
        // stays, RunUntil gives up after 3600 frames and the test fails.
        running.RunUntil(() => Domain.Stage.IsStable && !EntitySystem.GetSnapshotList<BombTile>().Exists(bomb => bomb.IsUsed));
        running.Problems.Expect(PlantedFailure.MESSAGE);
    }

    [Fact]
    public void A_cube_takes_one_level_of_the_ice_around_its_colour()
    {
        // The cube takes the colour of the piece it is swiped with, so the colour is read before
        // the swipe uses up that piece.
        var color = Grid.GetTile<ColorTile>(middle.NextRight)!.TileColor;
        var ice = Freeze(color);
        Domain.SetOff(middle, SummonType.Cube, partner: null);
        running.RunUntil(() => !EntitySystem.IsExist<CubeBomb>());
        Assert.Equal(1, ice.Level);
    }

    [Fact]
    public void A_cube_with_a_line_bomb_makes_both_kinds_of_it_but_none_under_ice()
    {
        Domain.Summon(SummonType.Vertical, middle.NextRight);
        Domain.Summon(SummonType.Cube, middle);
        // Asked only after both bombs lie on the board, because they replace pieces and so change
        // the counts.
        var color = Domain.TileCounter.PickMostColorByColorOrder();
        var ice = Freeze(color);
        // The colour must stay the most frequent one, although one of its pieces is now frozen.
        while (Domain.TileCounter.PickMostColorByColorOrder() is var rival && rival != color)
            Assert.NotNull(Domain.Summon(SummonType.Balloon, Grid.CellsOf(rival)[0]));
        // The frozen cell holds an ice tile instead of a colour piece, so it isn't in this list.
        // Its ice and the piece inside are checked separately.
        var cells = Grid.CellsOf(color);

        new StageInputModule.Swipe { TargetCell = middle, OtherCell = middle.NextRight }.Dispatch();
        running.RunUntil(() => cells.TrueForAll(cell => Grid.GetTile(cell) is BombTile) && ice.Level == 1);

        // Which cell gets which kind is left open; only the presence of both is checked.
        Assert.Equal([BombType.Horizontal, BombType.Vertical], cells.Select(cell => Grid.GetTile<BombTile>(cell)!.BombType).Distinct().Order());
        Assert.IsType<ColorTile>(ice.ContainTileRaw);
    }

    [Fact]
    public void Cubes_that_run_together_take_different_colours()
    {
        var colors = Domain.TileCounter.GetExistsColors().Order().ToList();
        // One cube is spawned for each colour on the board, and all live at once, so the sorted
        // lists agree only if no colour is taken twice.
        var taken = colors.ConvertAll(_ => Bomb<CubeBomb>.Spawn(Domain.Judge, middle).TileColor);

        Assert.Equal(colors, taken.Order());
    }

    [Fact]
    public void A_cube_swallows_a_strong_round_bomb_whole()
    {
        running.Trial.Put(BombTile.Spawn(BombType.Cube), middle.NextRight);
        var round = BombTile.Spawn(BombType.Round, level: 2);
        running.Trial.Put(round, middle);
        // A different number later shows that this life of the tile has ended, which the reference
        // alone wouldn't tell.
        var life = round.LifeNumber;

        new StageInputModule.Swipe { TargetCell = middle, OtherCell = middle.NextRight }.Dispatch();
        running.Frames(90);

        Assert.True(EntitySystem.IsExist<CombinedCubeBomb>());
        Assert.NotEqual(life, round.LifeNumber);
    }

    [Theory]
    [InlineData(BombType.Round, true)]
    [InlineData(BombType.Cube, false)]
    public void A_blast_shakes_the_view_and_a_cube_does_not(BombType type, bool shakes)
    {
        // Waits until the camera stands still.
        running.Frames(180);
        var camera = TransformEx.Find("2DRoot/Camera")!;
        var rest = camera.Position;
        var hasMoved = false;

        var bomb = Bomb.Spawn(Domain.Judge, type, middle)!;
        // The first movement ends the wait. A cube never moves the camera, so there the wait lasts
        // until the bomb is over.
        running.RunUntil(() => (hasMoved |= camera.Position != rest) || !bomb.IsInitialized);

        Assert.Equal(shakes, hasMoved);
    }

    [Fact]
    public void A_balloon_hits_its_cell_and_the_four_beside_it()
    {
        var hits = Watch(Bomb<BalloonBomb>.Spawn(Domain.Judge, middle));
        Assert.Equal([middle, middle.NextTop, middle.NextRight, middle.NextBottom, middle.NextLeft], hits);
    }

    [Fact]
    public void An_iron_leaves_nothing_up_to_the_edge_whatever_its_level()
    {
        // The pin stands in column 3 of the iron's row with two levels. The iron starts in column
        // 5 and must still reach column 0, ending the pin on its way.
        var pin = Domain.Summon(SummonType.Pin, new(3, 4), level: 2)!;
        var life = pin.LifeNumber;
        var hits = Watch(Bomb<IronBomb>.Spawn(Domain.Judge, middle, PointI.Left));
        Assert.Equal([5, 4, 3, 2, 1, 0], hits.Select(cell => cell.x));
        Assert.NotEqual(life, pin.LifeNumber);
    }

    ButterflyBomb Launch() => Bomb<ButterflyBomb>.Spawn(Domain.Judge, middle, BombType.None);

    /// <summary>Puts ice with two levels over a piece of this colour, far from the middle.</summary>
    IceTile Freeze(TileColor color) => (IceTile)Domain.Summon(SummonType.Ice, Grid.CellsOf(color).MaxBy(middle.TaxiDistance), level: 2)!;

    /// <summary>Returns the cells that a bomb hits until it is over.</summary>
    List<PointI> Watch(Bomb bomb)
    {
        // The bomb is already spawned when the listener is set up, so a hit made during Spawn
        // itself would not be recorded.
        var hits = new Hits(bomb);
        hits.Setup();
        running.RunUntil(() => !bomb.IsInitialized);
        hits.Cleanup();
        return hits.Cells;
    }

    sealed class Hits(Bomb bomb) : ResettableEntity
    {
        public List<PointI> Cells { get; } = [];

        protected override bool OnSetup() => true;
        protected override void OnCleanup() { }

        [Handler]
        void Handler(Bomb.DestroyCell msg)
        {
            // Hits of other bombs on the same stage are left out.
            if (msg.Bomb == bomb) Cells.Add(msg.Cell);
        }
    }
}
