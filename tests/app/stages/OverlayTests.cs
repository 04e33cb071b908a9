/*
 * Checks the tiles that lie over a piece: how many hits they take, whether a blow beside them
 * counts, and whether the piece inside can be matched. Lay clears one fixed cell and puts an
 * overlay there, with or without a piece in it. The tests then hit the overlay or its left
 * neighbour, and read its level or what the cell holds afterwards.
 */
namespace Tessaly.Tests;

public sealed class OverlayTests : IDisposable
{
    static readonly PointI place = new(5, 4);

    readonly RunningStage running = new("Main_001");

    Judge Judge => running.Domain.Judge;

    public void Dispose() => running.Dispose();

    [Theory]
    [InlineData(OverlayTileType.Ice, 2)]
    [InlineData(OverlayTileType.Pin, 2)]
    [InlineData(OverlayTileType.Box, 3)]
    [InlineData(OverlayTileType.Cotton, 1)]
    public void The_last_hit_sets_the_piece_free(OverlayTileType type, int level)
    {
        var piece = EntityPool<ColorTile>.SpawnSetup(TileColor.Cyan)!;
        var overlay = Lay(type, level, piece);
        // Stops with one level left. A box of level 3 goes round twice and cotton of level 1 not
        // at all, so the hit after the loop is the one that frees the piece.
        for (; level > 1; level--)
        {
            Assert.False(Hit(overlay));
            // A second hit right after the first one counts as part of it.
            Assert.False(Hit(overlay));
            Assert.Same(overlay, running.Grid.GetTile(place));
            // A quarter of a second passes, so that the next round counts as a new hit.
            running.Frames(15);
        }
        Assert.True(Hit(overlay));
        Assert.Same(piece, running.Grid.GetTile(place));
        Assert.Equal((Vector3.Zero, Quaternion.Identity), (piece.View.SpriteOffsetRaw, piece.View.SpriteRotation));
    }

    [Theory]
    [InlineData(OverlayTileType.Ice, DestroyType.Match, false)]
    [InlineData(OverlayTileType.Pin, DestroyType.Match, false)]
    [InlineData(OverlayTileType.Box, DestroyType.Match, true)]
    [InlineData(OverlayTileType.Box, DestroyType.Bomb, false)]
    [InlineData(OverlayTileType.Cotton, DestroyType.Bomb, true)]
    public void Some_are_hit_from_beside(OverlayTileType type, DestroyType cause, bool isHit)
    {
        var overlay = Lay(type, 2, null);
        // The neighbour must really be destroyed, or an unchanged level would prove nothing.
        Assert.True(running.Grid.GetTile(place.NextLeft)!.Destroy(Judge, cause, Tile.DestroyAnimation.None));
        Assert.Equal(isHit ? 1 : 2, overlay.Level);
    }

    [Fact]
    public void A_piece_in_ice_matches_and_one_in_a_box_does_not()
    {
        var (piece, other) = (EntityPool<ColorTile>.SpawnSetup(TileColor.Cyan)!, EntityPool<ColorTile>.SpawnSetup(TileColor.Cyan)!);
        Assert.True(Lay(OverlayTileType.Ice, 1, piece).IsMatchable(other));
        Assert.False(Lay(OverlayTileType.Box, 1, EntityPool<ColorTile>.SpawnSetup(TileColor.Cyan)).IsMatchable(other));
    }

    bool Hit(Tile tile) => tile.Destroy(Judge, DestroyType.Bomb, Tile.DestroyAnimation.None);

    ContainableLevelOverlayTile Lay(OverlayTileType type, int level, Tile? piece)
    {
        // The cell has to be empty before the new overlay is deployed. A second call within a test
        // therefore removes the overlay of the first.
        running.Grid.GetTile(place)?.Exile(Judge, Tile.DestroyAnimation.None);
        ContainableLevelOverlayTile overlay = type switch
        {
            OverlayTileType.Ice => EntityPool<IceTile>.SpawnSetup(level, piece)!,
            OverlayTileType.Pin => EntityPool<PinTile>.SpawnSetup(level, piece)!,
            OverlayTileType.Box => EntityPool<BoxTile>.SpawnSetup(level, piece)!,
            _ => EntityPool<CottonTile>.SpawnSetup(level, piece)!
        };
        Assert.True(overlay.Deploy(place));
        return overlay;
    }
}
