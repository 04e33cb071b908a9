/*
 * Compares the order in which the framework calls things with an expected text. Boot builds a
 * scene node whose InitialExecution starts the recipe given by name; the recipe, modules, message
 * handlers and helper objects add lines to one shared trace when they are called. The tests step
 * the host frame by frame, and Trace hands out and empties what has gathered, so an expected text
 * covers just the time since the last look. Failures are judged by their console lines and by what
 * still runs after them.
 */
using System.Collections;

namespace Quorin.Tests;

/// <summary>Tests a whole run: a recipe starts the framework in a headless engine, frames run, and the game quits.</summary>
public sealed class BootTraceTests : IDisposable
{
    /// <summary>The length of a frame, slightly more than a fixed step, so that each frame has one.</summary>
    const float FRAME = 0.021f;

    /// <summary>
    /// Static because the framework creates the recipe, which has no reference to the test. Tests
    /// of one xUnit class run one after another, so their lines do not mix.
    /// </summary>
    static readonly List<string> trace = [];

    readonly EngineHost host = new(new HostOptions { Headless = true });
    readonly List<string> exceptions = [];

    public BootTraceTests()
    {
        trace.Clear();
        Application.GameAssembly = typeof(BootTraceTests).Assembly;
        EngineConsole.LineWritten += KeepExceptions;
    }

    public void Dispose()
    {
        // The host goes first, so that exceptions while it ends are still heard. Some tests have
        // disposed it before, so a second call must do no harm. The event is static and would go
        // on calling this object if the handler stayed.
        host.Dispose();
        EngineConsole.LineWritten -= KeepExceptions;
    }

    [Fact]
    public void Start_frames_and_quit_run_in_their_order()
    {
        Boot<Recipe>();
        // Lower numbers awake first, whatever the order they were added in. Ledger is not in the
        // recipe: the Requirement in Service brings it in, ahead of Service. Awaked is sent after
        // the modules are registered.
        Assert.Equal("""
            recipe begins
            environment
            assembly catalog
            serializer
            watcher
            first awake -5
            first awake 10
            modules
            Ledger registered
            Service registered
            the purse is loaded
            Town registered
            Awaked reaches Town
            """, Trace());

        host.Step(FRAME);
        // Service updates before Town, so the price asked for here is answered only in the next
        // frame. The gate opens before the chore because of its Early priority. LastUpdate runs
        // the other way round, Town before Service.
        Assert.Equal("""
            Service fixed update
            Started reaches Town
            Service update
            Town update, asks for the price
            Town opens the gate
            Service begins a chore
            Town last update
            Service last update
            Town late update
            """, Trace());

        host.Step(FRAME);
        // The queued message comes after the fixed step and before the modules update. The reply
        // reaches Town before its own update, as Service answers first. A chore that yields null
        // goes on after the last updates.
        Assert.Equal("""
            Service fixed update
            the queued message reaches Town
            Service update, answers
            Town hears 5
            Town update
            Town last update
            Service last update
            the chore goes on in the update
            Town late update
            """, Trace());

        host.Step(FRAME);
        // The bell was delayed by 1.5 frames, or 0.0315 seconds: the second frame adds 0.021 and
        // is too early, the third makes it 0.042. The flowers handed over in the first frame go
        // only now, and the dry one does so although the thorny one throws.
        Assert.Equal("""
            Service fixed update
            the chore goes on in the fixed step
            the thorny flower is thrown away
            the dry flower is thrown away
            the delayed message reaches Town
            Service update
            Town update
            Town last update
            Service last update
            Town late update
            the chore ends when the frame is drawn
            """, Trace());

        host.Dispose();
        // Modules hear Quitting while they are still registered, then leave in the reverse of
        // their registration order. That is why the purse is saved between Town and Service. The
        // guest goes after the modules.
        Assert.Equal("""
            Quitting reaches Town
            recipe ends
            Town leaves
            the purse is saved
            Service leaves
            Ledger leaves
            the guest is shown out
            """, Trace());
        // The trace above is complete in spite of these three exceptions: they are logged and do
        // not stop what comes next.
        Assert.Equal(["The flower has thorns", "The recipe breaks while it ends", "Town breaks while it leaves"],
            exceptions.Select(line => line.RemovePrefix("InvalidOperationException: ")));
        Assert.False(GameSystem.IsInitialized || InitialExecution.IsWorking);
    }

    /// <summary>
    /// Reflection writes a nested class with a plus sign. NoRecipe is found but is no IBootstrap,
    /// and an empty name makes the start look for a default class. One line is logged per case;
    /// neither the step nor the end adds another.
    /// </summary>
    [Theory]
    [InlineData("Quorin.Tests.Nothing", "No such Bootstrap class: Quorin.Tests.Nothing")]
    [InlineData("", "Can't find default bootstrap: TessalyBootstrap")]
    [InlineData("Quorin.Tests.BootTraceTests+NoRecipe", "Failed to create: NoRecipe")]
    public void Without_a_recipe_the_start_stops_and_frames_go_on(string name, string problem)
    {
        var lines = new List<string>();
        void Keep(string text, string stackTrace, LineKind kind) => lines.Add(text);
        EngineConsole.LineWritten += Keep;
        Boot(name);
        host.Step();
        host.Dispose();
        EngineConsole.LineWritten -= Keep;

        Assert.Equal(["InitialExecution.InitializeBootstrap(): " + problem], lines);
    }

    /// <summary>
    /// One recipe throws in its constructor, the other in InitializeEnvironment. The logged line
    /// must name the exception itself, not a wrapper that reflection may put around it. The exit
    /// code is 1.
    /// </summary>
    [Theory]
    [InlineData(typeof(UnmadeRecipe))]
    [InlineData(typeof(BrokenRecipe))]
    public void A_recipe_that_breaks_ends_the_program(Type recipe)
    {
        Boot(recipe.FullName!);
        host.Step();

        Assert.True(host.HasEnded);
        Assert.Equal(1, host.Run());
        Assert.Contains("InvalidOperationException: The recipe breaks", exceptions);
    }

    [Fact]
    public void What_happens_to_the_window_reaches_the_modules()
    {
        Boot<PlainRecipe>();
        GameSystem.Dispatcher.RegisterHandler<Execution.Paused>(msg => trace.Add(msg.Pause ? "paused" : "resumed"));
        GameSystem.Dispatcher.RegisterHandler<Execution.Focused>(msg => trace.Add(msg.Focus ? "in front" : "behind"));
        // Drops the lines that the early birds left while booting.
        Trace();
        foreach (var isAway in (bool[])[true, false])
        {
            host.SetMinimized(isAway);
            host.SetInFront(!isAway);
            host.Step();
        }

        Assert.Equal("paused\nbehind\nresumed\nin front", Trace());
    }

    /// <summary>
    /// Ten frames of 0.25 seconds last 2.5 seconds, so with one report a second the failures of
    /// frames 1, 5 and 9 are logged. The module is still updated in all ten.
    /// </summary>
    [Fact]
    public void A_module_that_fails_in_every_frame_is_reported_once_a_second()
    {
        Boot<PlainRecipe>();
        GameSystem.RegisterModule(new Stumbler(), null, ModulePriority.Default);

        for (var frame = 0; frame < 10; frame++) host.Step(0.25f);

        Assert.Equal((10, 3), (trace.Count(line => line == "stumbles"), exceptions.Count));
    }

    [Fact]
    public void A_failing_clean_up_hook_keeps_no_resident_storage_from_saving()
    {
        Boot<PlainRecipe>();
        GameSystem.RequireModule<StorageModule<Purse>>(isResident: true);
        static void Break() => throw new InvalidOperationException("The hook breaks");
        // CleanHook belongs to the static GameSystem, so Break is taken off again below, or it
        // would run in later tests too.
        GameSystem.CleanHook += Break;
        Trace();

        host.Dispose();
        GameSystem.CleanHook -= Break;

        Assert.Equal("the purse is saved", Trace());
        Assert.Equal(["InvalidOperationException: The hook breaks"], exceptions);
    }

    static void Boot<T>() where T : IBootstrap => Boot(typeof(T).FullName!);

    /// <summary>
    /// The node stays inactive until the recipe is named, since activating it runs the start. The
    /// birds are added with the higher number first, so the traced order can only come from their
    /// priority.
    /// </summary>
    static void Boot(string recipe)
    {
        var node = new SceneNode("Framework");
        node.SetActive(false);
        node.AddComponent<LastExecution>();
        node.AddComponent<EarlyBird>().FirstAwakePriority = 10;
        node.AddComponent<EarlyBird>().FirstAwakePriority = -5;
        var initial = node.AddComponent<InitialExecution>();
        (initial.BootstrapName, initial.ShowBootTime) = (recipe, false);
        node.SetActive(true);
    }

    static string Trace()
    {
        var text = string.Join("\n", trace);
        trace.Clear();
        return text;
    }

    void KeepExceptions(string text, string stackTrace, LineKind kind)
    {
        if (kind == LineKind.Exception) exceptions.Add(text);
    }

    public sealed class NoRecipe;

    public sealed class PlainRecipe : Bootstrap;

    public sealed class UnmadeRecipe : Bootstrap
    {
        public UnmadeRecipe() => throw new InvalidOperationException("The recipe breaks");
    }

    public sealed class BrokenRecipe : Bootstrap
    {
        public override void InitializeEnvironment() => throw new InvalidOperationException("The recipe breaks");
    }

    sealed class Stumbler : Module
    {
        public override void Update()
        {
            trace.Add("stumbles");
            throw new InvalidOperationException();
        }
    }

    public sealed class EarlyBird : ScriptComponent, IFirstAwake
    {
        public int FirstAwakePriority { get; set; }
        public void FirstAwake() => trace.Add("first awake " + FirstAwakePriority);
    }

    public sealed class Recipe : Bootstrap
    {
        public override void BeginHook() => trace.Add("recipe begins");
        public override void InitializeEnvironment() => trace.Add("environment");
        public override void InitializeAssemblyCatalog(AssemblyCatalog catalog, HashSet<string> assemblyNames) => trace.Add("assembly catalog");
        public override void InitializeSerializer(MessageSerializer serializer) => trace.Add("serializer");
        public override void InitializeWatcher() => trace.Add("watcher");

        public override void InitializeModule()
        {
            trace.Add("modules");
            // The Service group lies on top of the system group and Town on top of Service, which
            // sets the order of updates. Within its group, Early puts Service before the storage
            // of the purse.
            var service = ModuleGroup.Define("Service").TopOf(BuiltinModuleGroup.SYSTEM);
            service.Add(new Service(), ModulePriority.Early);
            service.Add(new StorageModule<Purse>(), ModulePriority.Default);
            ModuleGroup.Define("Town").TopOf(service).Add(new Town(), ModulePriority.Default);
        }

        public override void EndHook()
        {
            trace.Add("recipe ends");
            throw new InvalidOperationException("The recipe breaks while it ends");
        }
    }

    class Price : SuccessRequestBase
    {
        [Reply] public int Coins;
    }

    class GateOpened : MessageBase;
    class BellRang : MessageBase;
    class LetterArrived : MessageBase;

    sealed class Purse : LocalStorage
    {
        public override string SavePath => "Purse";

        public override bool Load()
        {
            trace.Add("the purse is loaded");
            return true;
        }

        public override bool Save()
        {
            trace.Add("the purse is saved");
            return true;
        }
    }

    /// <summary>
    /// Set up by Town and released by no code here, so its line shows that ending the run cleans up
    /// what is left.
    /// </summary>
    sealed class Guest : ResettableEntity
    {
        protected override bool OnSetup() => true;
        protected override void OnCleanup() => trace.Add("the guest is shown out");
    }

    sealed class Flower(string state) : ILateDestroyed
    {
        public void OnLateDestroyed()
        {
            trace.Add($"the {state} flower is thrown away");
            if (state == "thorny") throw new InvalidOperationException("The flower has thorns");
        }
    }

    sealed class Ledger : Module
    {
        public override void OnRegistered() => trace.Add("Ledger registered");
        public override void OnUnregistering() => trace.Add("Ledger leaves");
    }

    sealed class Service : Module
    {
        [Requirement] public Ledger Ledger = null!;
        Price? asked;

        public override void OnRegistered() => trace.Add("Service registered");
        public override void OnUnregistering() => trace.Add("Service leaves");
        public override void FixedUpdate() => trace.Add("Service fixed update");
        public override void LastUpdate() => trace.Add("Service last update");

        public override void Update()
        {
            trace.Add(asked == null ? "Service update" : "Service update, answers");
            if (asked is not { } request) return;
            // Cleared before the reply, so that a new request made while the reply is handled
            // would not be wiped out.
            asked = null;
            request.Coins = 5;
            request.ReplyResult(true);
        }

        /// <summary>
        /// Only keeps the request; Update answers it later, which makes the reply asynchronous.
        /// </summary>
        [RequestHandler] void Answer(Price request) => asked = request;

        [Handler]
        IEnumerator Visit(GateOpened msg)
        {
            trace.Add("Service begins a chore");
            yield return null;
            trace.Add("the chore goes on in the update");
            yield return WaitFor.FixedUpdate();
            trace.Add("the chore goes on in the fixed step");
            yield return WaitFor.OnDisplaying();
            trace.Add("the chore ends when the frame is drawn");
        }
    }

    sealed class Town : LateModule
    {
        /// <summary>
        /// Limits the request, the messages and the flowers to the first update, so later frames
        /// show only their effects.
        /// </summary>
        bool hasAsked;

        public override void OnRegistered() => trace.Add("Town registered");
        public override void LastUpdate() => trace.Add("Town last update");
        public override void LateUpdate() => trace.Add("Town late update");

        public override void OnUnregistering()
        {
            trace.Add("Town leaves");
            throw new InvalidOperationException("Town breaks while it leaves");
        }

        public override void Update()
        {
            trace.Add(hasAsked ? "Town update" : "Town update, asks for the price");
            if (hasAsked) return;
            hasAsked = true;
            new Price().Request(reply => trace.Add("Town hears " + reply.Coins));
            new BellRang().DelayedDispatch(1.5f * FRAME);
            new LetterArrived().EnqueueDispatch();
            new GateOpened().Dispatch();
            new Guest().Setup();
            GameSystem.LateDestroy(new Flower("thorny"));
            GameSystem.LateDestroy(new Flower("dry"));
        }

        [Handler] void Awaked(Execution.Awaked msg) => trace.Add("Awaked reaches Town");
        [Handler] void Started(Execution.Started msg) => trace.Add("Started reaches Town");
        [Handler] void Quitting(Execution.Quitting msg) => trace.Add("Quitting reaches Town");
        [Handler] void Letter(LetterArrived msg) => trace.Add("the queued message reaches Town");
        [Handler] void Bell(BellRang msg) => trace.Add("the delayed message reaches Town");
        [Handler(HandlerPriority.Early)] void Open(GateOpened msg) => trace.Add("Town opens the gate");
    }
}
