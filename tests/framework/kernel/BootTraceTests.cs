using System.Collections;

namespace Quorin.Tests;

/// <summary>The whole road: a recipe starts the framework in a headless engine, frames run, the game quits.</summary>
public sealed class BootTraceTests : IDisposable
{
    /// <summary>A little more than a fixed step, so that each frame has one.</summary>
    const float FRAME = 0.021f;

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
        host.Dispose();
        EngineConsole.LineWritten -= KeepExceptions;
    }

    [Fact]
    public void Start_frames_and_quit_run_in_their_order()
    {
        Boot<Recipe>();
        Assert.Equal("""
            recipe begins
            environment
            assembly catalog
            serializer
            watcher
            first awake
            modules
            Ledger registered
            Service registered
            Town registered
            Awaked reaches Town
            """, Trace());

        host.Step(FRAME);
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
        Assert.Equal("""
            Service fixed update
            Service update, answers
            Town hears 5
            Town update
            Town last update
            Service last update
            Service ends its chore
            Town late update
            """, Trace());

        host.Step(FRAME);
        Assert.Equal("""
            Service fixed update
            the delayed message reaches Town
            Service update
            Town update
            Town last update
            Service last update
            Town late update
            """, Trace());

        host.Dispose();
        Assert.Equal("""
            Quitting reaches Town
            recipe ends
            Town saved
            Service saved
            Ledger saved
            """, Trace());
        Assert.Equal(["InvalidOperationException: The recipe breaks while it ends", "InvalidOperationException: Town breaks while it saves"], exceptions);
        Assert.False(GameSystem.IsInitialized || InitialExecution.IsWorking);
    }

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

    static void Boot<T>() where T : IBootstrap => Boot(typeof(T).FullName!);

    static void Boot(string recipe)
    {
        var node = new SceneNode("Framework");
        node.SetActive(false);
        node.AddComponent<LastExecution>();
        node.AddComponent<EarlyBird>();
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

    public sealed class EarlyBird : ScriptComponent, IFirstAwake
    {
        public int FirstAwakePriority => 0;
        public void FirstAwake() => trace.Add("first awake");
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
            var service = ModuleGroup.Define("Service").TopOf(BuiltinModuleGroup.SYSTEM);
            service.Add(new Service(), ModulePriority.Early);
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

    sealed class Ledger : Module
    {
        public override void OnRegistered() => trace.Add("Ledger registered");
        public override void OnUnregistering() => trace.Add("Ledger saved");
    }

    sealed class Service : Module
    {
        [Requirement] public Ledger Ledger = null!;
        Price? asked;

        public override void OnRegistered() => trace.Add("Service registered");
        public override void OnUnregistering() => trace.Add("Service saved");
        public override void FixedUpdate() => trace.Add("Service fixed update");
        public override void LastUpdate() => trace.Add("Service last update");

        public override void Update()
        {
            trace.Add(asked == null ? "Service update" : "Service update, answers");
            if (asked is not { } request) return;
            asked = null;
            request.Coins = 5;
            request.ReplyResult(true);
        }

        [RequestHandler] void Answer(Price request) => asked = request;

        [Handler]
        IEnumerator Visit(GateOpened msg)
        {
            trace.Add("Service begins a chore");
            yield return null;
            trace.Add("Service ends its chore");
        }
    }

    sealed class Town : LateModule
    {
        bool hasAsked;

        public override void OnRegistered() => trace.Add("Town registered");
        public override void LastUpdate() => trace.Add("Town last update");
        public override void LateUpdate() => trace.Add("Town late update");

        public override void OnUnregistering()
        {
            trace.Add("Town saved");
            throw new InvalidOperationException("Town breaks while it saves");
        }

        public override void Update()
        {
            trace.Add(hasAsked ? "Town update" : "Town update, asks for the price");
            if (hasAsked) return;
            hasAsked = true;
            new Price().Request(reply => trace.Add("Town hears " + reply.Coins));
            new BellRang().DelayedDispatch(1.5f * FRAME);
            new GateOpened().Dispatch();
        }

        [Handler] void Awaked(Execution.Awaked msg) => trace.Add("Awaked reaches Town");
        [Handler] void Started(Execution.Started msg) => trace.Add("Started reaches Town");
        [Handler] void Quitting(Execution.Quitting msg) => trace.Add("Quitting reaches Town");
        [Handler] void Bell(BellRang msg) => trace.Add("the delayed message reaches Town");
        [Handler(HandlerPriority.Early)] void Open(GateOpened msg) => trace.Add("Town opens the gate");
    }
}
