namespace Varnok;

/// <summary>The results of the two goals that dialogs show. One that the stage doesn't have is of type None.</summary>
public readonly record struct ObjectiveSummary(ObjectiveResult First, ObjectiveResult Second)
{
    public static ObjectiveSummary OfPlay()
    {
        var results = EntitySystem.GetSnapshotList<Objective>().ConvertAll(objective => objective.Result);
        return new(results.ElementAtOrDefault(0), results.ElementAtOrDefault(1));
    }
}
