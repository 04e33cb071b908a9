/*
 * Sends the game between title, town and stage with the messages that the game itself reacts to,
 * and checks that it arrives where it should and leaves nothing behind. The constructor brings the
 * game to the title before a test begins. Round relies on that, as it starts from the title and
 * ends there, which makes two footprints comparable.
 */
namespace Tessaly.Tests;

public sealed class StateTests : IDisposable
{
    readonly RunningGame game = new();

    public StateTests() => game.StartUp();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Five_rounds_leave_nothing_behind()
    {
        Round();
        Round();
        // After the second round, everything is there that is loaded or pooled only once.
        var first = Footprint();
        // With three rounds, something left behind once per round shows up as a difference of 3 in
        // the counts.
        for (var i = 0; i < 3; i++) Round();
        var last = Footprint();
        Assert.Equal(first.Modules, last.Modules);
        Assert.Equal(first.Handlers, last.Handlers);
        Assert.Equal(first.Nodes, last.Nodes);
        // The heap may shrink freely, but may grow by no more than 200,000 bytes over the three
        // rounds.
        Assert.InRange(last.Heap, 0, first.Heap + 200_000);
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void A_stage_that_cannot_be_set_up_leads_back_to_the_town()
    {
        game.GoTo(AppStateModule.State.Town, new AppStateModule.StartTownCall());
        game.GoTo(AppStateModule.State.Town, new AppStateModule.StartStageCall { SkipPrepareDialog = true, PlayInfo = StagePlayInfo.CreateWithFileName("Missing", true) });
        Assert.NotEmpty(game.Problems.Take());
    }

    [Fact]
    public void Of_two_taps_only_one_counts()
    {
        game.GoTo(AppStateModule.State.Town, new AppStateModule.StartTownCall());
        var entered = new List<AppStateModule.State>();
        // Registered only after the town is reached, so that the way there isn't in the list.
        GameSystem.Dispatcher.RegisterHandler<AppStateModule.StateChangeBegin>(msg => entered.Add(msg.State));
        Twice(() => new AppStateModule.StartStageCall { SkipPrepareDialog = true, PlayInfo = StagePlayInfo.CreateWithId("Main_001") });
        Twice(() => new AppStateModule.ExitCall());
        // A second exit that counted would lead on from the town to the title and add a third
        // entry.
        Assert.Equal([AppStateModule.State.Stage, AppStateModule.State.Town], entered);

        // Takes a function rather than a message, so that both taps send a fresh one. The second
        // comes 5 frames after the first, and 300 frames then let the change finish.
        void Twice(Func<MessageBase> call)
        {
            call().Dispatch();
            game.Frames(5);
            call().Dispatch();
            game.Frames(300);
        }
    }

    /// <summary>
    /// The same ExitCall leads from the stage to the town and from the town to the title, so the
    /// order of these steps can't be changed.
    /// </summary>
    void Round()
    {
        game.GoTo(AppStateModule.State.Town, new AppStateModule.StartTownCall());
        game.GoTo(AppStateModule.State.Stage, new AppStateModule.StartStageCall { SkipPrepareDialog = true, PlayInfo = StagePlayInfo.CreateWithRow(GameDB.FindStage(1, "Main")!) });
        game.GoTo(AppStateModule.State.Town, new AppStateModule.ExitCall());
        game.GoTo(AppStateModule.State.Title, new AppStateModule.ExitCall());
        game.Frames(120);
    }

    static (string Modules, string Handlers, string Nodes, long Heap) Footprint()
    {
        // Unused templates are unloaded, as otherwise the garbage collector would decide whether they count.
        Resources.UnloadUnused();
        var modules = new List<IModule>();
        GameSystem.ModuleManager.Gather(modules);
        var nodes = new List<SceneNode>();
        SceneNode.AllInMemory(nodes);
        // The tuple is filled from left to right, so the heap is measured last, after a full
        // collection.
        return (Count(modules.Select(module => module.GetType().Name)), Count(Handlers()), Count(nodes.Select(node => node.Name)), GC.GetTotalMemory(forceFullCollection: true));
    }

    /// <summary>
    /// Gives a message type's name once per handler. With 2 handlers without a filter and two
    /// filters holding 1 and 3, the name comes 6 times.
    /// </summary>
    static IEnumerable<string> Handlers()
    {
        var filters = new List<object>();
        foreach (var (type, group) in GameSystem.Dispatcher.TypeToGroup)
        {
            group.GetFilters(filters);
            for (var left = group.GetHandlerCount(null) + filters.Sum(group.GetHandlerCount); left > 0; left--) yield return type.Name;
        }
    }

    /// <summary>Counts names, one per line as in "Dialog 3", so that a difference shows what is left behind.</summary>
    static string Count(IEnumerable<string> names) => string.Join("\n", names.CountBy(name => name).OrderBy(entry => entry.Key, StringComparer.Ordinal).Select(entry => $"{entry.Key} {entry.Value}"));
}
