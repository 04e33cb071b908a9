/*
 * Launches four collecting effects at the same moment and compares the times at which they land,
 * as noted by an entity that listens for their completion.
 */
namespace Tessaly.Tests;

public sealed class FlightTests
{
    [Fact]
    public void Pieces_from_one_cell_fly_one_after_the_other_and_those_of_another_cell_at_once()
    {
        using var stage = new RunningStage("Main_001");
        var item = EntitySystem.GetSnapshotList<Objective>().First().TargetItem!;
        var landings = new Landings();
        landings.Setup();

        foreach (var x in new[] { 4, 4, 5, 4 }) ObjectiveCollectingEffect.Launch(item, new(x, 4), Vector3.Zero, null);
        var start = Time.Now;
        stage.Frames(90);

        // The columns were 4, 4, 5, 4. The first piece of either cell lands after 1 second, the
        // next two from column 4 at 1.1 and 1.2.
        Assert.Equal([1, 1, 1.1f, 1.2f], landings.Times.Select(time => MathF.Round(time - start, 1)));
        landings.Cleanup();
    }

    sealed class Landings : ResettableEntity
    {
        public List<float> Times { get; } = [];

        protected override bool OnSetup() => true;
        protected override void OnCleanup() { }

        [Handler]
        void Handler(ObjectiveCollectingEffect.Completed msg)
        {
            Times.Add(Time.Now);
            msg.Effect.Cleanup();
        }
    }
}
