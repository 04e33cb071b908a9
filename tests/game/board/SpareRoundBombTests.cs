/*
 * Swipes a round bomb with a blast to spare into a partner on a board without gravity, then checks
 * that the pool hands out such a bomb clean.
 */
namespace Varnok.Tests;

/// <summary>Tests a round bomb of level 2 in a pair of bombs: it survives their explosion and goes off once more.</summary>
public class SpareRoundBombTests
{
    /// <summary>
    /// The bomb is kept in the cell the swipe points at, whichever of the two was dragged: "4 0
    /// &lt;" drags the partner from 4 to 3, and the round bomb is still found in column 3.
    /// </summary>
    [Theory]
    [InlineData(BombType.Vertical, "3 0 >", 4)]
    [InlineData(BombType.Vertical, "4 0 <", 3)]
    [InlineData(BombType.Homing, "3 0 >", 4)]
    [InlineData(BombType.Homing, "4 0 <", 3)]
    public void It_stays_where_the_swipe_ended(BombType partner, string move, int column)
    {
        using var board = new TextBoard("..........Y", gravity: "...........");
        BombTile.Spawn(BombType.Round, level: 2).Deploy(new(3, 0));
        BombTile.Spawn(partner).Deploy(new(4, 0));
        // The short run lets the swipe start the combined blast; without it the condition could
        // hold before either bomb exists.
        board.Settle().Swipe(move).Run(0.1f).RunUntil(() => !EntitySystem.IsExist<LargeCrossBomb>() && !EntitySystem.IsExist<CombinedHomingBomb>());

        var kept = Assert.Single(EntitySystem.GetSnapshotList<BombTile>());
        Assert.Equal((BombType.Round, 1, column), (kept.BombType, kept.Level, kept.Cell.x));
        Assert.Equal("...........", board.Settle().Drawing);
        Assert.Equal(1, board.Stage.ActionCount);
    }

    [Fact]
    public void The_next_bomb_from_the_pool_is_not_dyed_as_it_was()
    {
        using var board = new TextBoard("R.G", gravity: "...");
        var spare = BombTile.Spawn(BombType.Round, level: 2);
        spare.Deploy(new(1, 0));
        spare.Use();
        spare.Destroy(board.Judge, DestroyType.Bomb, Tile.DestroyAnimation.None);
        spare.TriggerTimerBomb(1.5f, isStained: true);
        Assert.True(spare.IsStained);
        spare.Exile(board.Judge, Tile.DestroyAnimation.None);
        var next = BombTile.Spawn(BombType.Round);
        // The object must be the same one, or a clean flag would prove nothing about reuse.
        Assert.Equal((spare, false), (next, next.IsStained));
        next.Cleanup();
    }
}
