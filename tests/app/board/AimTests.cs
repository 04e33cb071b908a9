namespace Tessaly.Tests;

/// <summary>Tests which cells butterflies choose, and what tools can be used on.</summary>
public class AimTests
{
    /// <param name="columns">The columns of the targets, one butterfly after the other.</param>
    [Theory]
    // The order: a free piece of the goal's colour, then one in ice, then any other piece, and an empty cell last.
    [InlineData("goal red 9; board r_grV; ice 1....", "3 0")]
    [InlineData("goal red 9; board _Vr", "2 1 0")]
    // A bomb is left to the player if another cell is as useful for the goal.
    [InlineData("goal dye; board gHgVgRg; dye *.*.*..", "6")]
    public void Butterflies_take_the_most_wanted_cells_first(string drawing, string columns)
    {
        using var stage = new DrawnStage(drawing);
        var expected = columns.Split(' ').Select(int.Parse).ToList();

        // Equally good cells are chosen at random, so one round would prove little.
        for (var round = 0; round < 10; round++)
        {
            var butterflies = expected.ConvertAll(_ => Bomb<ButterflyBomb>.Spawn(stage.Domain.Judge, PointI.Zero, BombType.None));
            Assert.Equal(expected, butterflies.Select(butterfly => butterfly.Target.x));
            butterflies.ForEach(Bomb.Despawn);
        }
    }

    [Theory]
    [InlineData(ItemType.Eraser, "goal icecream 1; board I.V; vent ..+", false)]
    [InlineData(ItemType.Hammer, "goal icecream 1; board I.V; vent ..+", true)]
    [InlineData(ItemType.Hammer, "board EgL.V; wire .+...", false)]
    [InlineData(ItemType.Eraser, "board _g.V; muffler o...", true)]
    public void A_tool_is_spent_only_where_it_can_work(ItemType tool, string drawing, bool isUsed)
    {
        using var stage = new DrawnStage(drawing);

        stage.Trial.Items.Use(tool, PointI.Zero);

        Assert.Equal(isUsed, EntitySystem.IsExist<Bomb>());
    }
}
