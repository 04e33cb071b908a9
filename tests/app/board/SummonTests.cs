/*
 * Tests where summoned pieces may be placed, and how bombs that bring several pieces reserve and
 * release cells. Locks on the grid play the part of cells that are taken. Simple summons are
 * checked at once, while the hat and the tray need frames and are run until their bomb is over.
 */
namespace Tessaly.Tests;

public sealed class SummonTests : IDisposable
{
    static readonly PointI middle = new(5, 4), hole = new(0, 0);

    readonly RunningStage running = new("Main_001");

    StageDomain Domain => running.Domain;
    Grid Grid => running.Grid;

    public void Dispose() => running.Dispose();

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 1)]
    [InlineData(5, 2)]
    public void A_group_chooses_only_free_cells_that_fit_and_no_more_than_it_should(int count, int chosen)
    {
        PointI[] fitting = [new(3, 2), new(4, 2)];
        Domain.Summon(SummonType.Round, middle);
        Grid.Lock(middle.NextTop, Domain.Judge);

        // Of the six cells only the two fitting ones qualify: the middle has a bomb, the one above
        // is locked, the hole takes no piece and (-3, 40) lies off the board. A count of 5
        // therefore still gives 2.
        var targets = GroupOf(SummonType.Cube, count, [.. fitting, middle, middle.NextTop, hole, new(-3, 40)]).Select();

        Assert.Equal(chosen, targets.Count);
        Assert.Equal(chosen, targets.Select(target => target.Cell).Intersect(fitting).Count());
    }

    [Theory]
    [InlineData(SummonType.GiftBoxRed, false)]
    [InlineData(SummonType.GiftBoxMagenta, true)]
    public void A_gift_box_never_lies_beside_its_colour(SummonType type, bool fits) =>
        Assert.Equal(fits, new SummonElement { Type = type }.Check(middle));

    [Fact]
    public void A_pin_holds_the_bomb_that_lay_there_but_none_that_was_set_off()
    {
        var bomb = Domain.Summon(SummonType.Round, middle);
        Assert.Same(bomb, Assert.IsType<PinTile>(Domain.Summon(SummonType.Pin, middle)).ContainTileRaw);

        // Once used, the bomb is about to go off, so the pin must be refused instead of enclosing
        // it.
        Assert.IsType<BombTile>(Domain.Summon(SummonType.Round, middle.NextTop)).Use();
        Assert.Null(Domain.Summon(SummonType.Pin, middle.NextTop));
    }

    [Fact]
    public void Nothing_is_placed_on_a_cell_that_another_holds()
    {
        var tile = Grid.GetTile(middle);
        // The stage holds this lock, whereas Summon acts for the judge, so the judge has to
        // respect a lock that isn't its own.
        Grid.Lock(middle, Domain.Stage);
        Assert.Null(Domain.Summon(SummonType.Cube, middle));
        Assert.Same(tile, Grid.GetTile(middle));
    }

    [Fact]
    public void A_hat_holds_the_cells_of_all_its_groups_until_their_pieces_have_arrived()
    {
        PointI[] cells = [new(3, 2), new(7, 6)];
        var info = new MagicianHatInfo { SummonGroups = [GroupOf(SummonType.Homing, 1, [cells[0]]), GroupOf(SummonType.Ice, 1, [cells[1]])] };

        var hat = Bomb<MagicianHatBomb>.Spawn(Domain.Judge, middle, info);
        // No frame has run yet, so the hat must take the cells of both groups while it is spawned.
        Assert.All(cells, cell => Assert.True(Grid.IsLocked(cell)));
        running.RunUntil(() => !hat.IsInitialized);

        Assert.Equal(BombType.Homing, Grid.GetTile<BombTile>(cells[0])?.BombType);
        Assert.IsType<IceTile>(Grid.GetTile(cells[1]));
        Assert.DoesNotContain(Grid.ActiveCells, Grid.IsLocked);
    }

    [Theory]
    [InlineData(3, 0)]
    [InlineData(1, 2)]
    [InlineData(0, 2)]
    public void A_tray_keeps_the_puddings_for_which_the_board_has_no_room(int freeCells, int kept)
    {
        List<PointI> trayCells = [middle, middle.NextRight];
        var free = Grid.ActiveCells[..freeCells];
        // Every cell outside the free ones is closed, including the tray's own.
        Grid.Lock([.. Grid.ActiveCells.Except(free)], Domain.Judge);
        var tray = Bomb<PuddingBundleBomb>.Spawn(Domain.Judge, middle, trayCells);
        // The tray's cells are opened again before the first frame, so that puddings without a
        // place can stay there.
        Grid.Unlock(trayCells, Domain.Judge);
        running.RunUntil(() => !tray.IsInitialized);

        Assert.Equal(kept, trayCells.Count(cell => Grid.GetTile(cell) is PuddingTile));
        // With one free cell, one pudding goes there and two stay, which makes three. With none,
        // only the two on the tray cells remain.
        Assert.Equal(freeCells + kept, EntitySystem.Count<PuddingTile>());
    }

    static SummonGroup GroupOf(SummonType type, int count, List<PointI> cells) =>
        new() { Elements = [new() { Type = type, Level = 1 }], Count = count, Cells = cells };
}
