/*
 * Times frames with 1,000 waiting chores, once for each kind of wait, and updates of 300 state
 * machines, once with a plain handler and once with a routine. MeasureChores and MeasureMachines
 * create their load, hand the repeated part to KernelBench.Measure and take the load away again,
 * so that one case doesn't slow the next. The goals are only printed beside the results and don't
 * change what Run returns.
 */
using System.Collections;

namespace Workbench;

/// <summary>Measures a frame with many chores and state machines.</summary>
[Bench("chores", "a frame of chores and state machines")]
public static class ChoreBench
{
    const int CHORE_COUNT = 1000;
    const int MACHINE_COUNT = 300;

    enum Mood { Idle, Busy }

    public static int Run(Arguments arguments)
    {
        GameSystem.Initialize();
        Console.WriteLine($"{"a frame of",-46}{"time",12}{"bytes",12}   goal");

        MeasureChores("waiting for the next frame", WaitFor.Update, "200 us, 0 bytes");
        MeasureChores("waiting for seconds that are over", () => WaitFor.Seconds(0), "300 us, 0 bytes");
        // An hour outlasts the measurement, so no chore wakes and only the cost of keeping them
        // remains.
        MeasureChores("asleep", () => WaitFor.Seconds(3600), "1 us, 0 bytes");
        MeasureChores("waiting for game seconds", () => WaitFor.GameSeconds(3600), "100 us, 0 bytes");
        MeasureChores("resumed one by one", WaitFor.Resume, "300 us, a signal each", chores => chores.ForEach(chore => chore.Resume()));

        var called = new Called();
        MeasureChores("woken by one message", () => WaitFor.Message<Called>(), "3000 us, a signal and its handler each", _ => called.Dispatch());

        MeasureMachines("with a handler", Mood.Idle);
        MeasureMachines("with a routine", Mood.Busy);
        KernelBench.Measure("a state machine for a new object", 1000, () => new Actor(Mood.Idle).Machine.Cleanup(), "10 us");

        GameSystem.Cleanup();
        return 0;
    }

    /// <summary>
    /// The wait is passed as a function because Repeat calls it anew in each turn of its loop. If
    /// wake is given, it runs inside the timed action, just before the frame.
    /// </summary>
    static void MeasureChores(string name, Func<object?> wait, string goal, Action<List<Chore>>? wake = null)
    {
        var chores = new List<Chore>();
        for (var i = 0; i < CHORE_COUNT; i++) chores.ExecuteAndAdd(Repeat, wait);
        KernelBench.Measure($"{CHORE_COUNT:N0} chores {name}", 100, () =>
        {
            wake?.Invoke(chores);
            KernelBench.RunFrame();
        }, goal);
        chores.CancelAll();
    }

    static IEnumerator Repeat(Func<object?> wait)
    {
        while (true) yield return wait();
    }

    static void MeasureMachines(string name, Mood mood)
    {
        var actors = new List<Actor>();
        for (var i = 0; i < MACHINE_COUNT; i++) actors.Add(new Actor(mood));
        KernelBench.Measure($"{MACHINE_COUNT} state machines {name}", 100, () =>
        {
            // Updates the machines directly, without a frame, so the rest of the framework stays
            // out of the figure.
            foreach (var actor in actors) actor.Machine.Update();
        }, "30 us, 0 bytes");
        foreach (var actor in actors) actor.Machine.Cleanup();
    }

    sealed class Called : MessageBase;

    sealed class Actor
    {
        public readonly FSM<Mood> Machine = new();

        public Actor(Mood mood) => Machine.Setup(this, mood);

        [FSM] void Idle(Updating evt) { }

        [FSM]
        IEnumerator Busy(Updating evt)
        {
            while (true) yield return null;
        }
    }
}
