/*
 * Checks how a goal of a stage counts what is destroyed and when it announces its end. The
 * constructor listens for the completed and reserved messages and writes them to one shared list
 * in the order of their arrival. Each test then adds a goal through Add, destroys tiles with Hit,
 * and compares the goal's counters with that list. Broken ice counts within the hit itself, while
 * coloured pieces count only after frames have run, so the order of hits and frames matters.
 */
using Varnok.Protocol;

namespace Tessaly.Tests;

/// <summary>Tests goals that are added to a stage whose own goal stays open.</summary>
public sealed class ObjectiveTests : IDisposable
{
    readonly RunningStage running = new("Main_002");
    readonly List<string> told = [];

    public ObjectiveTests()
    {
        GameSystem.Dispatcher.RegisterHandler<Objective.Completed>(_ => told.Add("completed"));
        GameSystem.Dispatcher.RegisterHandler<CollectableObjective.CompleteReserved>(_ => told.Add("reserved"));
    }

    Judge Judge => running.Domain.Judge;

    public void Dispose() => running.Dispose();

    [Fact]
    public void What_is_broken_counts_at_once_and_no_further_than_the_goal()
    {
        var goal = Add(ObjectiveType.Ice, 2);
        var ices = EntitySystem.GetSnapshotList<IceTile>();
        // With two levels the first ice only loses one at its hit, so 2 remain. The next two ices
        // bring the goal to 1 and 0, and the fourth must not push it below zero.
        ices[0].Level = 2;
        foreach (var (ice, remaining) in ices.Zip([2, 1, 0, 0]))
        {
            Hit(ice, Judge);
            Assert.Equal(remaining, goal.RemainCount);
        }
        Assert.Equal((2, "completed"), (goal.CollectedCount, string.Join(' ', told)));
    }

    [Fact]
    public void What_flies_counts_when_it_lands_and_one_blow_flies_together()
    {
        var goal = (CollectableObjective)Add(ObjectiveType.Color, 2);
        var reds = EntitySystem.GetSnapshotList<ColorTile>().FindAll(tile => tile.TileColor == TileColor.Red && tile.IsActive());
        foreach (var red in reds[..3]) Hit(red, Judge);
        Hit(reds[3], running.Grid);
        Assert.Equal((3, 2, 0, "reserved"), (goal.GetWaitingEffectsCount(), goal.RemainCount, goal.GetPieceCount(), string.Join(' ', told)));

        // No piece has counted up to here, as no frame has run. The 120 frames make two seconds,
        // in which the effects land although the stage is paused.
        running.Trial.Stage.IsPaused = true;
        running.Frames(120);
        Assert.Equal((false, 2, "reserved completed"), (goal.IsCollecting(), goal.CollectedCount, string.Join(' ', told)));
        Assert.True(goal.TargetItem!.Transform.FindBelow("Complete")!.Node.ActiveInHierarchy);
    }

    [Fact]
    public void A_goal_is_reserved_with_the_last_piece_that_it_needs()
    {
        Add(ObjectiveType.Color, 2);
        var reds = EntitySystem.GetSnapshotList<ColorTile>().FindAll(tile => tile.TileColor == TileColor.Red && tile.IsActive());
        Hit(reds[0], Judge);
        // One hit of two is not enough to reserve the goal. No frame runs between the hits, so
        // nothing can have landed either.
        Assert.Empty(told);
        Hit(reds[1], Judge);
        Assert.Equal(["reserved"], told);
    }

    [Fact]
    public void A_colour_in_ice_is_worth_less_than_a_bare_one()
    {
        var goal = Add(ObjectiveType.Color, 99);
        var ice = EntitySystem.GetSnapshotList<IceTile>().First(ice => ice.ContainsColorTile(TileColor.Red)).Cell;
        var bare = EntitySystem.GetSnapshotList<ColorTile>().FindAll(tile => tile.IsActive());
        var (red, other) = (bare.First(tile => tile.TileColor == TileColor.Red).Cell, bare.First(tile => tile.TileColor != TileColor.Red).Cell);

        Assert.Equal(new() { [red] = AutoPlay.Score.Objective, [ice] = AutoPlay.Score.Destory }, goal.GetScoreCells([], [red, ice, other], DestroyType.Bomb, scores: []));
        // The position in the list of targets is the rank: bare red pieces come first, red in ice
        // second, and FindIndex gives -1 for a colour that isn't wanted.
        Assert.Equal([0, 1, -1], new[] { red, ice, other }.Select(cell => goal.GetObjectiveTargets().FindIndex(cells => cells.Contains(cell))));
    }

    static Objective Add(ObjectiveType type, int count)
    {
        var goal = Objective.Create(type);
        goal.Setup(new(type, (int)TileColor.Red, count));
        return goal;
    }

    static bool Hit(Tile tile, EntityBase by) => tile.Destroy(by, DestroyType.Bomb, Tile.DestroyAnimation.None);
}
