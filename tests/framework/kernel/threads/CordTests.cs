/*
 * Tests cords, threads with modules and a dispatcher of their own, against the main loop. Work
 * goes to Far through There or Cord.DispatchTo, and Until keeps the main loop running while a test
 * waits for the effect. Doing turns a callback into a cord's Update, so that a test can count
 * passes, block the thread or make it throw. Porter and Lamp are modules that show where they were
 * registered and when they left.
 */
namespace Quorin.Tests;

public class CordTests : RunningCords
{
    [Fact]
    public void Modules_of_a_cord_live_on_its_thread_with_what_they_require()
    {
        var porter = new Porter();
        Cord.DispatchTo(Far.Id, new CordManageModule.RegisterModuleCall { Module = porter });
        Unwritten? reply = null;
        // The request queues up behind the registration, so once it is answered, porter is in
        // place and its fields can be read from here.
        Cord.RequestTo(Far, new Unwritten(), (Unwritten answered) => reply = answered);
        Until(() => reply != null);

        Assert.Same(Far, porter.Home);
        Assert.NotNull(porter.Lamp);
        Assert.Null(Cord.Current);
        Assert.Null(GameSystem.FindModule<Lamp>());

        Cord.DispatchTo(Far, new CordManageModule.UnregisterModuleCall { ModuleType = typeof(Porter) });
        // Lamp came only because Porter requires it, so it leaves with Porter. An assertion that
        // fails inside There keeps its completion from being set, and the test then fails in Until
        // when the patience runs out.
        There(() => Assert.Null(Far.FindModule<Lamp>()));
        Assert.True(porter.HasLeft);
        Assert.Empty(Said);
    }

    [Fact]
    public void An_object_that_the_parts_of_a_cord_register_hears_only_that_cord()
    {
        var porter = new Porter();
        There(() =>
        {
            // Porter is registered as a plain object here, not as a module, so the Lamp it
            // requires is provided first.
            Far.RegisterModule(new Lamp(), groupId: null, ModulePriority.Default);
            Far.PartCatalog.RegisterObjectToCord(porter);
            Assert.True(Cord.Request(new Unwritten()));
        });
        // The same request sent on the main thread finds no handler, as Porter listens only within
        // Far.
        Assert.False(new Unwritten().Request());
        There(() =>
        {
            Far.PartCatalog.UnregisterObjectToCord(porter);
            Assert.False(Cord.Request(new Unwritten()));
        });
        Assert.Empty(Said);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Deferred_calls_of_a_cord_run_on_the_main_thread(bool isPeriodic)
    {
        var threads = new List<int>();
        void Call() => threads.Add(Environment.CurrentManagedThreadId);
        There(() =>
        {
            if (isPeriodic) DPC.PeriodicReserve(0.01f, Call);
            else DPC.Reserve(0.01f, Call);
        });
        // The reservation is made on Far, but the calls come while Until runs frames here. Three
        // calls show that the periodic one repeats.
        Until(() => threads.Count == (isPeriodic ? 3 : 1));
        Assert.All(threads, thread => Assert.Equal(Environment.CurrentManagedThreadId, thread));
    }

    [Fact]
    public void A_cord_that_does_not_poll_passes_only_for_messages()
    {
        var passes = 0;
        var sleeper = new Doing(() => Interlocked.Increment(ref passes)) { Polling = false };
        sleeper.Run();
        // Without polling, the cord makes two passes after its start and then sleeps. The pause
        // would reveal any further pass, and the message below may cause exactly one more.
        Until(() => passes == 2);
        Thread.Sleep(50);
        Assert.Equal(2, passes);

        Cord.DispatchTo(sleeper, new Rumour());
        Until(() => passes == 3);
        sleeper.Stop();
        Assert.True(sleeper.Join(PATIENCE_MS));
    }

    [Fact]
    public void A_cord_that_throws_says_so_and_cleans_up()
    {
        var porter = new Porter();
        var clumsy = new Doing(() => throw new IOException("Tripped"));
        // Queued before the cord runs, so Porter is registered by the time Update throws, and
        // HasLeft can prove the clean-up.
        Cord.DispatchTo(clumsy, new CordManageModule.RegisterModuleCall { Module = porter });
        clumsy.Run("Clumsy");

        Assert.True(clumsy.Join(PATIENCE_MS));
        Assert.True(porter.HasLeft);
        Assert.False(GameSystem.CordPack.TryGet("Clumsy", out _));
        Assert.Equal(["IOException: Tripped"], Said);
    }

    [Fact]
    public void A_name_runs_once_and_so_does_a_cord()
    {
        // The base class already runs a cord of this name.
        Assert.False(new Cord().Run("Far"));
        Far.Stop();
        Far.Join(PATIENCE_MS);
        // A cord that has ended cannot start again, even under a new name, and has nothing left to
        // stop.
        Assert.False(Far.Run("Again"));
        Assert.False(Far.Stop());
        Assert.Equal("Count: 0\n", GameSystem.CordPack.Dump());
    }

    [Fact]
    public void What_waits_behind_a_stop_is_dropped()
    {
        var isHeard = false;
        There(() =>
        {
            // Both calls are made on Far's own thread, which cannot turn to its queue in between,
            // so the procedure surely stands behind the stop.
            Far.Stop();
            Cord.DispatchTo(Far, new DPCModule.Dpc_Internal { Procedure = () => isHeard = true });
        });
        Assert.True(Far.Join(PATIENCE_MS));
        Assert.False(isHeard);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_busy_cord_holds_up_neither_the_clean_up_nor_the_end_of_the_process(bool isAborted)
    {
        using var release = new ManualResetEventSlim();
        Thread? thread = null;
        var busy = new Doing(() =>
        {
            thread = Thread.CurrentThread;
            // The limit lets the thread end even if the test fails before it sets the event.
            release.Wait(PATIENCE_MS);
        });
        busy.Run("Busy");
        Until(() => thread != null);

        GameSystem.CordPack.Cleanup(CordPack.DEFAULT_STOP_WAIT_MS, forceAbort: isAborted);
        // The clean-up returns although the thread is still inside Update. As a background thread
        // it does not keep the process alive; only a forced abort also makes the pack forget its
        // name.
        Assert.True(thread is { IsAlive: true, IsBackground: true });
        Assert.Equal(!isAborted, GameSystem.CordPack.TryGet("Busy", out _));

        release.Set();
        Assert.True(busy.Join(PATIENCE_MS));
        Assert.Empty(Said);
    }

    [Fact]
    public void A_signalled_handle_runs_its_action_until_that_throws()
    {
        using AutoResetEvent bell = new(initialState: false), other = new(initialState: false);
        var shared = GameSystem.SharedExecution;
        int rings = 0, otherRings = 0;
        shared.Register(bell, () =>
        {
            if (++rings == 2) throw new IOException("Cracked");
        });
        shared.Register(other, () => otherRings++);
        bell.Set();
        Until(() => rings == 1);
        bell.Set();
        Until(() => Said.Contains("IOException: Cracked"));
        // This handle was dropped when its action threw, so rings has to stay at 2. The other
        // handle shows that the shared thread still serves the rest.
        bell.Set();
        other.Set();
        Until(() => otherRings == 1);

        Assert.True(shared.Unregister(other, () => { }));
        other.Set();
        // Cleanup takes seconds, not milliseconds. The ring just before it comes after the handle
        // was unregistered and must not be counted.
        shared.Cleanup(PATIENCE_MS / 1000f);
        Assert.Equal((2, 1), (rings, otherRings));
        Assert.Single(Said);
    }

    [Fact]
    public void No_more_handles_are_taken_than_a_thread_can_wait_for()
    {
        var bells = Enumerable.Range(0, 70).Select(_ => new AutoResetEvent(initialState: false)).ToList();
        var hasRung = false;
        var taken = bells.Where(bell => GameSystem.SharedExecution.Register(bell, () => hasRung = true)).ToList();
        // The last handle that was accepted sits at the very limit and still has to be waited for.
        taken[^1].Set();
        Until(() => hasRung);
        Assert.Equal(SharedExecution.MAX_ROUTINES, taken.Count);
    }

    sealed class Doing(Action update) : Cord
    {
        protected override void Update() => update();
    }

    sealed class Lamp : Module;

    sealed class Porter : Module
    {
        [Requirement] public Lamp? Lamp;
        public Cord? Home;
        public bool HasLeft;

        public override void OnRegistered() => Home = Cord.Current;
        public override void OnUnregistering() => HasLeft = true;

        /// <summary>
        /// Gives the tests a sign of life: Unwritten is answered only where a Porter is registered.
        /// </summary>
        [RequestHandler]
        void Handler(Unwritten request) => Cord.ReplyTo(cord: null, request);
    }
}
