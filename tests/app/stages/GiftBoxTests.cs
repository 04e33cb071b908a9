/*
 * Checks when a gift box comes, where it may lie, and how it is collected or turned into a piece.
 * Most tests enter a play through Enter, which switches boxes on or off before the play begins,
 * and then set off one bomb per turn. Without a spawn layer the cells of those bombs stay empty,
 * which leaves room for the box and makes the final board predictable.
 */
namespace Tessaly.Tests;

public sealed class GiftBoxTests
{
    /// <summary>
    /// Eleven bombs in a row, one more than the ten turns use. The one in column 10 stays and is
    /// the question mark in "__________?".
    /// </summary>
    const string ROCKETS = "board VVVVVVVVVVV";
    const string TEN_TURNS = "0 0, 1 0, 2 0, 3 0, 4 0, 5 0, 6 0, 7 0, 8 0, 9 0";

    [Theory]
    [InlineData("colours 3", true, true)]
    [InlineData("colours 3", false, false)]
    [InlineData("colours 2", true, false)]
    [InlineData("colours 3", true, false, StageSpecialty.IgnoreGiftBox)]
    public void A_box_comes_by_the_tenth_turn_if_the_play_has_one(string head, bool isSwitchedOn, bool comes, StageSpecialty specialty = default)
    {
        using var stage = Enter($"{head}; {ROCKETS}", isSwitchedOn, specialty).Play(TEN_TURNS);
        stage.Until(() => stage.Trial.IsReady);
        Assert.Equal(comes, EntitySystem.IsExist<GiftBoxTile>());
    }

    [Fact]
    public void A_box_that_finds_no_room_comes_when_there_is_some()
    {
        using var stage = Enter("board VV");
        // Counts nine turns while both cells are still taken. The tap that follows is the tenth
        // and empties cell (0, 0).
        for (var turn = 0; turn < 9; turn++) new Judge.Burst().Dispatch();
        stage.Play("0 0").Until(() => stage.Trial.IsReady);
        Assert.True(EntitySystem.IsExist<GiftBoxTile>());
    }

    [Fact]
    public void None_comes_when_the_play_is_as_good_as_won()
    {
        using var stage = Enter(ROCKETS);
        new Stage.ClearReserved().Dispatch();
        // Play would wait for IsReady before each move, so this loop relies only on the board
        // coming to rest.
        foreach (var turn in TEN_TURNS.Split(", ")) stage.Begin(turn).Until(() => stage.Stage.IsStable);
        Assert.False(stage.Domain.GiftBox.IsSpawned);
    }

    [Fact]
    public void A_box_matches_with_its_colour_and_is_collected()
    {
        using var stage = Enter(ROCKETS).Play(TEN_TURNS);
        stage.Until(() => stage.Trial.IsReady);
        var box = EntitySystem.Get<GiftBoxTile>()!;
        // Goes towards the middle, so both cells are on the board and empty: a box at 4 gets
        // pieces at 5 and 6, one at 5 gets them at 4 and 3.
        var side = box.Cell.x < 5 ? PointI.Right : PointI.Left;
        foreach (var cell in new[] { box.Cell + side, box.Cell + side + side }) EntityPool<ColorTile>.SpawnSetup(box.TileColor)!.Deploy(cell);
        stage.Until(() => stage.Stage.IsStable).Frames(90);
        Assert.Equal((true, "__________?", false), (stage.Domain.GiftBox.IsCollected, stage.DrawColors(), EntitySystem.IsExist<CollectingEffect>()));
    }

    [Fact]
    public void A_box_is_never_placed_beside_its_own_colour()
    {
        using var stage = new DrawnStage("board gbgbg/bgrgb/gbgbg");
        var box = new SummonElement { Type = SummonType.GiftBoxRed };
        // The red piece lies at (2, 1). Its four neighbours are refused, but its own cell is
        // allowed, as the box would replace it there.
        Assert.Equal("oo.oo/o.o.o/oo.oo", stage.Draw(box.Check, 'o'));
    }

    [Fact]
    public void A_box_that_is_left_turns_into_a_piece_of_its_colour()
    {
        using var stage = Enter(ROCKETS).Play(TEN_TURNS);
        stage.Until(() => stage.Trial.IsReady);
        var cell = EntitySystem.Get<GiftBoxTile>()!.Cell;
        var asking = Chore.Execute(Ask());
        stage.Until(() => !asking.IsExecuting);
        Assert.Equal(stage.Domain.GiftBox.Color, stage.Domain.Grid.GetTile<ColorTile>(cell)?.TileColor);

        static System.Collections.IEnumerator Ask()
        {
            yield return WaitFor.Reply(new GiftBox.DespawnRequest());
        }
    }

    static DrawnStage Enter(string drawing, bool isSwitchedOn = true, StageSpecialty specialty = default)
    {
        var stage = new DrawnStage(drawing);
        // The constructor has already begun a play. It is left before the settings change, and the
        // second Enter begins one that runs under them.
        stage.Leave();
        GameSystem.Config.Set("UseGiftBox", $"{isSwitchedOn}");
        StageOptions.GiftBoxSpawnProbability = 100;
        stage.Enter(specialty);
        return stage;
    }
}
