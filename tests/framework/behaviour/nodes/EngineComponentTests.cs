/*
 * Checks that scene components follow both their node and the framework, whichever starts or ends
 * first. The constructor starts a headless host, but each test calls GameSystem.Initialize()
 * itself, as the moment matters. Components and handlers write to the static trace, which the
 * constructor clears for each test. Dispose() cleans up the framework before the host.
 */
namespace Quorin.Tests;

/// <summary>Tests that scene components are registered and removed together with their nodes and the framework.</summary>
public sealed class EngineComponentTests : IDisposable
{
    static readonly List<string> trace = [];

    readonly EngineHost host = new(new HostOptions { Headless = true });

    public EngineComponentTests() => trace.Clear();

    public void Dispose()
    {
        GameSystem.Cleanup();
        host.Dispose();
    }

    sealed class Called : MessageBase;

    sealed class Service : Module;

    sealed class Unavailable : Module
    {
        /// <summary>
        /// The parameter keeps the framework from making this module by itself, so a requirement
        /// for it can't be met.
        /// </summary>
        public Unavailable(int number) => _ = number;
    }

    sealed class View : EngineComponent
    {
        [Requirement] readonly Service service = null!;

        protected override void OnInitialized() => trace.Add("initialized" + (service != null ? " with service" : ""));
        protected override void OnCleanup() => trace.Add("clean up");

        [Handler] void Handle(Called msg) => trace.Add("global");
        [Handler("./Inner")] void HandleInner(Called msg) => trace.Add("inner");
    }

    sealed class Stranded : EngineComponent
    {
        [Requirement] readonly Unavailable service = null!;

        /// <summary>
        /// Never reached in the tests: a component whose requirement is missing is not initialized,
        /// and the expected traces would show it.
        /// </summary>
        protected override void OnInitialized() => trace.Add("initialized without " + service);
    }

    [Fact]
    public void A_component_waits_for_the_framework_and_survives_its_restart()
    {
        var node = new SceneNode("View");
        node.AddComponent<DispatcherNodeComponent>();
        var view = node.AddComponent<View>();
        new SceneNode("Stranded").AddComponent<Stranded>();
        // Nothing happens until the framework runs; both components only wait.
        Assert.Empty(trace);

        GameSystem.Initialize();
        // Switching the component off and on must neither initialize it again nor register its
        // handlers twice: three dispatches leave three entries.
        view.Enabled = false;
        view.Enabled = true;
        new Called().Dispatch();
        new Called().Dispatch("./Inner");
        view.InnerDispatch(new Called(), "./Inner");
        Assert.Equal(["initialized with service", "global", "global", "inner"], trace);

        // The restart cleans the view up and initializes it again on the same node. Destroying the
        // node then gives the second "clean up".
        trace.Clear();
        GameSystem.Cleanup();
        GameSystem.Initialize();
        EngineObject.DestroyNow(node);
        Assert.Equal(["clean up", "initialized with service", "clean up"], trace);
        // The view was the only one to require Service, so the module goes with it.
        Assert.Null(GameSystem.FindModule<Service>());
        Assert.False(new Called().Dispatch());
    }

    sealed class Dialog
    {
        [Handler("./Inner")] void Handle(Called msg) => trace.Add("dialog");
    }

    /// <summary>
    /// The first message comes right after the node's destruction and still arrives. After two
    /// updates the registration is gone, so the trace holds one "dialog" and not two.
    /// </summary>
    [Fact]
    public void A_destroyed_node_still_carries_messages_for_the_rest_of_its_frame()
    {
        GameSystem.Initialize();
        var node = new SceneNode("Dialog");
        var dispatcher = node.AddComponent<DispatcherNodeComponent>().Dispatcher;
        DispatcherNodeComponent.Register(node, new Dialog());
        EngineObject.DestroyNow(node);
        dispatcher.Dispatch(null, new Called(), "./Inner");
        GameSystem.Update();
        GameSystem.Update();
        dispatcher.Dispatch(null, new Called(), "./Inner");
        Assert.Equal(["dialog"], trace);
    }

    sealed class Label : EngineUIComponent
    {
        [Handler] void Handle(Called msg) => trace.Add("label");
    }

    [Fact]
    public void An_interface_component_takes_part_when_it_is_enabled_under_a_running_framework()
    {
        var exceptions = 0;
        void Count(string text, string stackTrace, LineKind kind) => exceptions += kind == LineKind.Exception ? 1 : 0;
        // Exceptions written to the console would not fail the test by themselves, so they are
        // counted.
        EngineConsole.LineWritten += Count;
        var label = new SceneNode("Label").AddComponent<Label>();
        GameSystem.Initialize();
        // The label was added before the framework started, so it is enabled anew to take part.
        label.Enabled = false;
        label.Enabled = true;
        new Called().Dispatch();
        EngineObject.DestroyNow(label.Node);
        new Called().Dispatch();
        // Removed before the assertions, so that one that fails doesn't leave the counter attached
        // for later tests.
        EngineConsole.LineWritten -= Count;

        Assert.Equal(["label"], trace);
        Assert.Equal(0, exceptions);
    }
}
