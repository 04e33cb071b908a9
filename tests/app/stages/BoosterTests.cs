/*
 * Drives tools, boosters, the partner's cube and the trail effect through plays whose frames the
 * tests advance themselves, so that each can stop at a chosen moment. A test starts something,
 * runs a number of frames, and then looks at the entities that exist or at whether input is
 * enabled. Several plays are broken off or won halfway, since leftovers only show while an effect
 * is still under way.
 */
namespace Tessaly.Tests;

public sealed class BoosterTests
{
    static readonly PointI middle = new(5, 4);

    [Theory]
    [InlineData(ItemType.Eraser, 5)]
    [InlineData(ItemType.Hammer, 5)]
    [InlineData(ItemType.Scissors, 20)]
    [InlineData(ItemType.Scissors, 80)]     // both cuts are under way
    public void Leaving_in_the_middle_of_a_tool_leaves_nothing_to_the_next_play(ItemType tool, int frames)
    {
        using var stage = new RunningStage("Main_015");
        stage.Trial.Items.Use(tool, middle);
        stage.Frames(frames);
        // Proves that the tool is still at work; otherwise the check after Dispose would hold even
        // if leaving cleaned up nothing.
        Assert.True(EntitySystem.IsExist<TileLight>());
        stage.Trial.Dispose();
        Assert.False(EntitySystem.IsExist<TileLight>() || EntitySystem.IsExist<FXPlayer>() || EntitySystem.IsExist<Bomb>());

        using var next = new StageTrial(StagePlayInfo.CreateWithId("Main_015"));
        stage.Frames(180);
        Assert.True(next.IsReady);
        // Pieces come from a pool, so a renderer value that the tool changed could turn up on a
        // piece of the next play.
        Assert.All(EntitySystem.GetSnapshotList<ColorTile>(), tile => Assert.Equal(default, tile.View.SpriteRenderer.Values));
    }

    [Fact]
    public void Boosters_that_are_still_to_come_end_with_their_stage()
    {
        using var stage = new RunningStage();
        var info = StagePlayInfo.CreateWithId("Main_030");
        (info.UseBooster1, info.UseBooster2) = (true, true);
        var trial = new StageTrial(info);
        stage.Frames(20);
        trial.Dispose();
        // Runs on long after the play has ended, so that a booster which was still waiting would
        // have time to place a tile.
        stage.Frames(60);
        Assert.False(EntitySystem.IsExist<Tile>());
    }

    [Fact]
    public void The_partner_gives_a_cube_after_seven_turns_and_the_board_waits_for_it()
    {
        using var stage = new RunningStage("Main_015");
        new CubeBooster().Setup(false);
        for (var turn = 1; turn <= 7; turn++)
        {
            // Input must still be open before each of the seven turns, so only the last one may
            // close it.
            Assert.True(StageInputModule.IsEnabled);
            new TurnCounter.TurnStart().Dispatch();
            stage.Domain.FlowControl.DoFlowControl();
            stage.Frames(2);
        }
        Assert.Equal((false, 0), (StageInputModule.IsEnabled, Cubes()));
        stage.Frames(150);
        Assert.Equal((false, 1), (StageInputModule.IsEnabled, Cubes()));
        stage.Frames(60);
        Assert.Equal((true, 1), (stage.Trial.IsReady, Cubes()));
    }

    [Fact]
    public void A_play_that_is_won_while_the_partner_conjures_gets_no_cube_and_no_moves()
    {
        using var stage = new RunningStage("Main_015");
        new CubeBooster().Setup(true);
        stage.Domain.FlowControl.DoFlowControl();
        stage.Frames(30);
        new Stage.ClearReserved().Dispatch();
        // Longer than the 150 frames after which the test above finds its cube, so a cube that is
        // merely late would be caught.
        stage.Frames(200);
        Assert.Equal((false, 0), (StageInputModule.IsEnabled, Cubes()));
    }

    [Theory]
    [InlineData(3, 0.8f)]
    [InlineData(0, 0.8f)]
    [InlineData(3, 0)]
    public void A_trail_arrives_and_goes_back_to_its_pool(float x, float seconds)
    {
        using var stage = new RunningStage("Main_015");
        // Waits until the camera stands still, as it also changes the size of effects.
        stage.Frames(180);
        var goal = new Vector3(x, 0, 0);
        var trail = FlyTrailEffect.Play(Vector3.Zero, goal, (RectTransform)TransformEx.Find("UIRoot/StageCanvas")!, seconds, delay: 0);
        var node = TransformEx.Find("UIRoot/StageEffectCanvas")!.FindBelow("Head")!;
        // At 0.8 seconds this makes 50 frames, at 0 seconds just 2. A goal at the start or a
        // flight without duration would show here as a position that isn't finite.
        for (var frame = 0; frame < seconds * 60 + 2; frame++)
        {
            stage.Frames(1);
            Assert.True(float.IsFinite(node.Position.Length()));
        }
        Assert.Equal(0, Vector3.Distance(goal, node.Position), tolerance: 0.001f);
        stage.Frames(40);
        Assert.False(trail.IsInitialized);
    }

    static int Cubes() => EntitySystem.GetSnapshotList<BombTile>().Count(tile => tile.BombType == BombType.Cube);
}
