/*
 * Times the framework with as little user code as possible: modules with empty updates, messages
 * with empty handlers, and the registration of an object with ten handlers. RunFrame and Measure
 * also serve other benches, so a change in either shifts their figures as well. The cases share
 * one GameSystem and build on each other: the 1,000 idle modules stay registered while the
 * messages are measured.
 */
using System.Diagnostics;

namespace Workbench;

/// <summary>Measures the framework itself: a frame of idle modules, messages, and how an entity's handlers are added and removed.</summary>
[Bench("kernel", "idle modules and messages")]
public static class KernelBench
{
    const int MODULE_COUNT = 1000;
    const int DISPATCH_COUNT = 100_000;

    public static int Run(Arguments arguments)
    {
        GameSystem.Initialize();
        Console.WriteLine($"{"",-50}{"each",11}{"bytes",9}   goal");

        for (var i = 0; i < MODULE_COUNT; i++) GameSystem.RegisterModule(new IdleModule(), null, ModulePriority.Default);
        Measure($"updates of {MODULE_COUNT:N0} idle modules", 1000, GameSystem.ModuleManager.Update, "50 us, 0 bytes");
        Measure("a whole frame of them, all phases", 1000, RunFrame, "200 us, 0 bytes");

        var listeners = 0;
        foreach (var count in (int[])[1, 10, 300])
        {
            // The listeners add up rather than start anew: 1, then 9 more, then 290 more, each
            // with one handler for Called.
            for (; listeners < count; listeners++) GameSystem.Dispatcher.RegisterMethods(new Listener());
            var message = new Called();
            Measure("handlers that a dispatch reaches: " + count, DISPATCH_COUNT, () => message.Dispatch(), "10 ns a handler, 0 bytes");
        }

        var entity = new TenHandlers();
        Measure("an entity's ten handlers, registered and removed", 1000, () =>
        {
            GameSystem.Dispatcher.RegisterMethods(entity);
            GameSystem.Dispatcher.UnregisterMethods(entity);
        }, "10 us, 0 bytes");

        GameSystem.Cleanup();
        return 0;
    }

    /// <summary>
    /// Goes once through the phases of a frame by hand, in a fixed order, so a bench can drive the
    /// framework without an engine host.
    /// </summary>
    internal static void RunFrame()
    {
        GameSystem.BeginFixedUpdate();
        GameSystem.EndFixedUpdate();
        GameSystem.Update();
        GameSystem.LastUpdate();
        GameSystem.LateUpdate();
        GameSystem.EndFrame();
        GameSystem.OnDisplaying();
    }

    /// <summary>Measures an action and prints its best round, since the first ones run code that is not fully compiled.</summary>
    internal static void Measure(string name, int times, Action action, string goal)
    {
        var roundCount = BenchLine.Times(30);
        times = BenchLine.Times(times);
        var best = TimeSpan.MaxValue;
        long bytes = 0;
        for (var round = 0; round < roundCount; round++)
        {
            var bytesBefore = GC.GetAllocatedBytesForCurrentThread();
            var begin = Stopwatch.GetTimestamp();
            for (var i = 0; i < times; i++) action();
            var elapsed = Stopwatch.GetElapsedTime(begin);
            // Overwritten in each round, so the last round is the one printed, when earlier calls
            // have already made what is kept for reuse. Allocations of other threads aren't in it.
            bytes = GC.GetAllocatedBytesForCurrentThread() - bytesBefore;
            if (elapsed < best) best = elapsed;
        }
        // Both figures are for one call: a best round of 50,000 us with 1,000 calls prints 50.000
        // us. Bytes are rounded to whole ones, so 400 bytes in 1,000 calls show as 0.
        Console.WriteLine($"{name,-50}{best.TotalMicroseconds / times,8:F3} us{(double)bytes / times,9:F0}   {goal}");
    }

    sealed class Called : MessageBase;
    sealed class Moved : MessageBase;
    sealed class Asked : RequestBase;

    sealed class IdleModule : Module
    {
        public override void Update() { }
    }

    sealed class Listener
    {
        [Handler] void Handle(Called msg) { }
    }

    /// <summary>
    /// Mixes three message types with plain handlers, handlers filtered by This and handlers keyed
    /// by a string, so that registration meets each of these forms.
    /// </summary>
    sealed class TenHandlers
    {
        [Handler] void Handle1(Called msg) { }
        [Handler(Filter.This)] void Handle2(Called msg) { }
        [Handler("a")] void Handle3(Called msg) { }
        [Handler("b")] void Handle4(Called msg) { }
        [Handler] void Handle5(Moved msg) { }
        [Handler(Filter.This)] void Handle6(Moved msg) { }
        [Handler("a")] void Handle7(Moved msg) { }
        [RequestHandler] void Handle8(Asked msg) { }
        [RequestHandler(Filter.This)] void Handle9(Asked msg) { }
        [ReplyHandler(Filter.This)] void Handle10(Asked msg) { }
    }
}
