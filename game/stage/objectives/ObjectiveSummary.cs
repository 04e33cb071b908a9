namespace Varnok;

/// <summary>How the two goals that dialogs show stand; one that the stage lacks has no type.</summary>
public readonly record struct ObjectiveSummary(ObjectiveResult First, ObjectiveResult Second)
{
    public static ObjectiveSummary OfPlay()
    {
        var results = EntitySystem.GetSnapshotList<Objective>().ConvertAll(objective => objective.Result);
        return new(results.ElementAtOrDefault(0), results.ElementAtOrDefault(1));
    }
}
