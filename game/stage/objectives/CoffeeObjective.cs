namespace Varnok;

/// <summary>A goal to remove all coffee. The number in the stage file only serves to show progress, since coffee can spread.</summary>
public class CoffeeObjective : Objective
{
    [Injection] readonly CoffeeChecker checker = null!;

    public override int GetSceneObjectiveCount(FindOptions options) => Grid.GetTileCount<CoffeeTile>(recursive: true, options);

    protected override void SetCounts()
    {
        ObjectiveCount = Info.ObjectiveValue;
        CollectedCount = ObjectiveCount - checker.Count;
    }

    protected override AutoPlay.Score GetScoreType(Tile tile) => ScoreOf<CoffeeTile>(tile);

    protected override void FindTargets()
    {
        foreach (var tile in EntitySystem.Enumerable<CoffeeTile>()) AddTarget(tile);
    }

    [Makes(ObjectiveType.Coffee)]
    static CoffeeObjective Make() => new();

    [Handler] void Handler(CoffeeChecker.CoffeeCountUpdate msg) => Recount();
}
