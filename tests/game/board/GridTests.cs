/*
 * Tests what the grid knows of its pieces: the cells they take, their locks and the count of their
 * colours. The large piece is a crate of two by two cells, defined below, which the board draws as
 * question marks. Arrowless gravity keeps pieces where they are put, so the drawings show the
 * effect of each call alone.
 */
namespace Varnok.Tests;

public class GridTests
{
    [Theory]
    [InlineData(0, 0, true)]
    // The piece would reach over the edge, or cover another one.
    [InlineData(0, 2, false)]
    [InlineData(1, 0, false)]
    public void A_large_piece_takes_all_its_cells_or_none(int x, int y, bool fits)
    {
        using var board = new TextBoard(".../..R/...", gravity: ".../.../...");
        var crate = Crate.Spawn();

        Assert.Equal(fits, board.Grid.Occupy(crate, new(x, y)));
        Assert.Equal(fits ? "??./??R/..." : ".../..R/...", board.Drawing);
        // The crate counts once, although it takes four cells.
        Assert.Equal(fits ? 1 : 0, board.Grid.GetTileCount<Crate>(false, FindOptions.None));
        // This also runs after a refusal, when it must not remove the red piece that was in the
        // way.
        board.Grid.Unoccupy(crate);
        Assert.Equal(".../..R/...", board.Drawing);
    }

    [Fact]
    public void A_large_piece_feels_a_match_beside_any_of_its_cells()
    {
        using var board = new TextBoard("..#/..R/##R/##G/##R", gravity: ".../.../.../.../...");
        Crate.Spawn().Deploy(PointI.Zero);
        // The swipe lifts the lowest R, so three meet in the last column. The topmost touches the
        // crate at its lower right cell, not at the one it was deployed to, and the crate is still
        // destroyed.
        Assert.Equal("..#/.../##./##./##G", board.Settle().Swipe("2 4 ^").Settle().Drawing);
    }

    [Fact]
    public void A_locked_piece_neither_falls_nor_obeys_anybody_else()
    {
        using var board = new TextBoard("R/.");
        // The stage holds the lock, so the judge's request is refused and reported as a Destroy
        // request for a locked tile. The same owner must unlock it.
        board.Grid.Lock(PointI.Zero, board.Stage);

        Assert.False(board.TileAt(0, 0).Destroy(board.Judge, DestroyType.Bomb, Tile.DestroyAnimation.None));
        Assert.Equal("R/.", board.Run(1).Drawing);
        board.Grid.Unlock(PointI.Zero, board.Stage);
        Assert.Equal("./R", board.Run(1).Drawing);
        board.Problems.Expect("잠겨있는 타일에 대한 Destroy 요청");
    }

    [Fact]
    public void The_most_frequent_colours_follow_the_play()
    {
        using var board = new TextBoard("YYRRGRBBR");
        var counter = board.Settle().TileCounter;
        Assert.Equal([TileColor.Red], counter.GetMostColors());
        // Yellow and blue tie with two pieces each, and sorting keeps their order out of the test.
        Assert.Equal([TileColor.Yellow, TileColor.Blue], counter.GetMostColors([TileColor.Red]).Order());

        // Three of the four reds vanish, which leaves yellow and blue in front.
        board.Swipe("5 0 <").Settle();
        Assert.Equal([TileColor.Yellow, TileColor.Blue], counter.GetMostColors().Order());
        // If all colours are ignored, one of them is chosen all the same.
        Assert.Equal(TileColor.Red, counter.PickColorByColorOrder([.. Enum.GetValues<TileColor>()]));
    }

    sealed class Crate : Tile, IPoolableEntity
    {
        [TemplatePool("Stage/TileView", "2DRoot/Stage")]
        public override TileView View { get; protected set; } = null!;

        public static Crate Spawn() => EntityPool<Crate>.SpawnSetup()!;

        /// <summary>
        /// Leaves the crate without a cell, so each test places it with Occupy or Deploy.
        /// </summary>
        public bool Setup()
        {
            BeginSetup();
            OnSetup();
            Size = new(2, 2);
            SetMoveType(MoveType.A);
            SetHitCase(HitType.C);
            return EndSetupUnplaced();
        }
    }
}
