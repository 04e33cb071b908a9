/*
 * Checks the life of modules in the shared GameSystem: update order, changes during a pass,
 * stacks, steps, groups and required modules. Tests register small nested modules through Register
 * or Add, drive ModuleManager by hand where frames matter, and compare the static trace or ask
 * FindModule who is still there. Complaints are read from the inherited Lines.
 */
namespace Quorin.Tests;

public sealed class ModuleTests : RunningFramework
{
    static readonly List<string> trace = [];

    /// <summary>
    /// The trace is static so that nested modules can write to it, and xUnit makes a new instance
    /// for each test, so it has to be emptied here.
    /// </summary>
    public ModuleTests() => trace.Clear();

    class Named(string name, Action? onUpdate = null) : Module
    {
        public override void Update()
        {
            trace.Add(name);
            onUpdate?.Invoke();
        }

        public override void LastUpdate() => trace.Add("last " + name);
    }

    sealed class Silent : Module;

    [Fact]
    public void Updates_run_by_priority_and_last_updates_backwards()
    {
        Register(new Named("A"), 3000);
        Register(new Named("B"), 2000);
        // A and C share a priority and therefore run in order of registration; LastUpdate reverses
        // the complete order, giving C, A, B.
        Register(new Named("C"), 3000);

        GameSystem.ModuleManager.Update();
        GameSystem.ModuleManager.LastUpdate();

        Assert.Equal("B A C last C last A last B", string.Join(" ", trace));
    }

    [Fact]
    public void Modules_come_and_go_inside_a_pass()
    {
        Named leaving = null!;
        // Declared before it is assigned, because the lambda has to name the module it belongs to.
        leaving = new Named("leaving", () =>
        {
            GameSystem.UnregisterModule(leaving);
            // Priority 1000 lies before the running module at 2000, so this one waits for the next
            // pass, while 4000 is still ahead and runs in the current one.
            Register(new Named("earlier"), 1000);
            Register(new Named("later"), 4000);
        });
        Register(leaving, 2000);
        // The name is traced before the exception is thrown, so "broken" appears in both passes,
        // and "behind" shows that the pass goes on.
        Register(new Named("broken", () => throw new InvalidOperationException()), 3000);
        Register(new Named("behind"), 3000);

        GameSystem.ModuleManager.Update();
        Assert.Equal("leaving broken behind later", string.Join(" ", trace));
        trace.Clear();
        GameSystem.ModuleManager.Update();
        Assert.Equal("earlier broken behind later", string.Join(" ", trace));
    }

    [Fact]
    public void Each_failure_of_a_module_is_logged_but_not_in_every_frame()
    {
        var frame = 0;
        Register(new Named("broken", () =>
        {
            // Even calls throw one exception type and odd calls the other. Ten updates leave two
            // log lines, although "in frame 3" differs in text from "in frame 1", so a new message
            // text alone does not count as a new failure.
            if (frame++ % 2 == 0) throw new InvalidOperationException("in frame " + frame);
            throw new ArgumentException("another");
        }), 1000);
        for (var i = 0; i < 10; i++) GameSystem.ModuleManager.Update();
        // Cuts off everything up to the first colon and space, leaving the exception's message.
        Assert.Equal(["in frame 1", "another"], Lines.Select(line => line[(line.IndexOf(": ") + 2)..]));
    }

    sealed class Layer(string name) : StackModule
    {
        public override void UpdateOnTop() => trace.Add(name);
        public override void OnUnstacking() => trace.Add(name + " returns");
        public override void OnUnregistering() => trace.Add(name + " leaves");
    }

    [Fact]
    public void Of_stacked_modules_the_top_acts_and_all_leave_with_the_lowest()
    {
        var bottom = new Layer("bottom");
        Register(bottom, 0);
        // PushModule returns the module it pushed, so the chain ends with "top" in the variable.
        var top = bottom.PushModule(new Layer("middle"))!.PushModule(new Layer("top"))!;

        GameSystem.ModuleManager.Update();
        // The module below is told that it is on top again before the popped one leaves.
        // Unregistering the bottom later unwinds "middle" in the same way.
        top.PopModule();
        GameSystem.ModuleManager.Update();
        GameSystem.UnregisterModule(bottom);

        Assert.Equal("top, middle returns, top leaves, middle, bottom returns, middle leaves, bottom leaves", string.Join(", ", trace));
    }

    sealed class Errand : StepModule
    {
        int looks;

        public override void PreStep_Enter() => trace.Add("sets out");
        /// <summary>
        /// False on the first look and true on the second, so the step waits for one frame. Exit
        /// and unregistering then both happen in frame 2, and frame 3 stays empty.
        /// </summary>
        public override bool PeriStep_Update() => ++looks > 1;
        public override void PeriStep_Exit() => trace.Add("arrives");
        public override void OnUnregistering() => trace.Add("is done");
    }

    [Fact]
    public void Steps_take_frames_only_while_they_wait_and_the_module_leaves_after_the_last()
    {
        Register(new Errand(), 0);
        for (var frame = 1; frame <= 3; frame++)
        {
            trace.Add("frame " + frame);
            GameSystem.ModuleManager.Update();
        }

        Assert.Equal("frame 1, sets out, frame 2, arrives, is done, frame 3", string.Join(", ", trace));
    }

    sealed class Quiet(string name) : Named(name);

    sealed class Closing : Module
    {
        public override void LastUpdate() { }
    }

    [Fact]
    public void Only_modules_with_work_of_their_own_are_updated()
    {
        var parser = GameSystem.TypeParser;
        // An override counts as work even when it is inherited, as in Quiet, or has an empty body,
        // as in Closing.
        Assert.Equal([true, true, false, false, false, false], new[] { typeof(Module), typeof(Silent), typeof(Named), typeof(Quiet), typeof(Closing), typeof(Layer) }
            .Select(type => parser.Get(type).IsNonUpdatingModule));
    }

    [Fact]
    public void A_clean_up_that_asks_for_itself_ends()
    {
        var module = new AsksAgain();
        Assert.True(GameSystem.RegisterModule(module, null, ModulePriority.Default));
        Assert.True(GameSystem.UnregisterModule(module));
        Assert.Equal("found still, refused", string.Join(" ", trace));
        Assert.Null(GameSystem.FindModule<AsksAgain>());
    }

    sealed class AsksAgain : Module
    {
        /// <summary>
        /// During its clean-up the module can still be found, but a second unregistration is
        /// refused; accepting it would call this method again without end.
        /// </summary>
        public override void OnUnregistering() =>
            trace.Add($"{(GameSystem.FindModule<AsksAgain>() == this ? "found still" : "lost")}, {(GameSystem.UnregisterModule(this) ? "done" : "refused")}");
    }

    [Fact]
    public void Groups_freeze_what_lies_below_and_exclude_each_other()
    {
        var service = ModuleGroup.Define("Service").TopOf(BuiltinModuleGroup.SYSTEM);
        var town = ModuleGroup.Define("Town").TopOf(service).HasExclusiveTag("State");
        ModuleGroup.Define("Stage").TopOf(service).HasExclusiveTag("State");
        var (below, above, other) = (new Silent(), new Silent(), new Silent());

        Assert.True(Add(below, "Service"));
        Assert.True(Add(above, "Town"));
        // Town lies on Service and has a module, so Service is frozen: it neither takes modules
        // nor gives them up, also when asked by type name. Stage is refused because it shares the
        // tag "State" with the active Town.
        Assert.False(Add(other, "Service"));
        Assert.False(Add(other, "Stage"));
        Assert.False(Add(above, "Town"));
        Assert.False(GameSystem.UnregisterModule(below));
        Assert.False(GameSystem.DynamicUnregisterModule(typeof(Silent).FullName!));
        Assert.Contains("ObjectGroupManager: Top group already activated: Service", Lines);
        Assert.Contains("ObjectGroupManager: Exclusive group already activated: Stage", Lines);

        // Emptying Town releases the tag, which lets Stage take a module.
        town.Cleanup(includeTopGroup: false);
        Assert.True(Add(other, "Stage"));
        // Including the groups on top also removes the module in Stage, so no Silent is left. The
        // groups themselves remain defined, as the list below shows from the top down.
        service.Cleanup(includeTopGroup: true);
        Assert.Null(GameSystem.FindModule<Silent>());
        Assert.Equal(["Korba.EditorService", "Town", "Stage", "Service", "Korba.System"], GameSystem.GroupManager.GetTopmostGroupList().Select(group => group.Id));
    }

    [Fact]
    public void Groups_cannot_be_stacked_in_a_circle()
    {
        var middle = ModuleGroup.Define("B").TopOf(ModuleGroup.Define("A"));
        var top = ModuleGroup.Define("C");
        // An answer that was given before the groups were complete must not be remembered.
        Assert.False(GameSystem.GroupManager.IsBottomOf("A", "C"));
        top.TopOf(middle);

        // The chain now runs A, B, C from the bottom up, so putting C below A would close the
        // circle.
        Assert.Throws<InvalidOperationException>(() => GameSystem.GroupManager.SetBottomOf("C", "A"));
    }

    sealed class Deep : Module;

    sealed class Required : Module
    {
        [Requirement] public Deep Deep = null!;
    }

    sealed class Needy : Module
    {
        [Requirement] public Required Required = null!;
    }

    sealed class Keeper : Module
    {
        /// <summary>
        /// A resident requirement keeps the module after its last user has gone; only the general
        /// clean-up removes it.
        /// </summary>
        [Requirement(Resident = true)] public Required Required = null!;
    }

    [Fact]
    public void Required_modules_live_from_the_first_need_to_the_last()
    {
        var (first, second) = (new Needy(), new Needy());
        Register(first, 0);
        Register(second, 0);
        var required = GameSystem.FindModule<Required>()!;
        // A module that others need cannot be unregistered directly.
        Assert.False(GameSystem.UnregisterModule(required));

        GameSystem.UnregisterModule(first);
        Assert.NotNull(GameSystem.FindModule<Deep>());
        // The last need for Required ends here, and removing Required in turn ends the only need
        // for Deep.
        GameSystem.UnregisterModule(second);
        Assert.Null(GameSystem.FindModule<Required>());
        Assert.Null(GameSystem.FindModule<Deep>());

        Register(new Keeper(), 0);
        GameSystem.UnregisterModule<Keeper>();
        Assert.NotNull(GameSystem.FindModule<Required>());
        GameSystem.UnregisterAllModules(includeSystemModule: true);
        Assert.Null(GameSystem.FindModule<Deep>());
    }

    sealed class Borrower
    {
        [Requirement] public Lender Lender = null!;
    }

    sealed class Lender : Module
    {
        public override void OnRegistered()
        {
            // The borrower needs Lender and lets go of it while Lender is still starting. The need
            // of the outer RequireModule must already count by then, or this release would be the
            // last and remove the module.
            var borrower = new Borrower();
            GameSystem.RegisterObject(borrower);
            GameSystem.UnregisterObject(borrower);
        }
    }

    [Fact]
    public void A_required_module_outlives_a_short_need_during_its_own_start()
    {
        Assert.NotNull(GameSystem.RequireModule<Lender>());
        GameSystem.ReleaseModule<Lender>();
        Assert.Null(GameSystem.FindModule<Lender>());
    }

    /// <summary>Components are destroyed after the quit, but a storage has to be saved before.</summary>
    [Fact]
    public void A_module_made_resident_by_code_leaves_at_quit_even_if_an_object_still_holds_it()
    {
        GameSystem.RequireModule<Lender>(isResident: true);
        // The borrower is never unregistered, so its need is still open when all modules are
        // removed.
        GameSystem.RegisterObject(new Borrower());

        GameSystem.UnregisterAllModules(includeSystemModule: true);

        Assert.Null(GameSystem.FindModule<Lender>());
    }

    sealed class Broken : Module
    {
        public Broken() => throw new InvalidOperationException("broken from the start");
    }

    sealed class NeedsBroken : Module
    {
        /// <summary>
        /// Can be created successfully before Broken fails, so the failed registration has to
        /// release it again.
        /// </summary>
        [Requirement] public Deep Deep = null!;
        [Requirement] public Broken Broken = null!;
    }

    sealed class BreaksWhenFilled : Module
    {
        [Requirement] public Deep Deep = null!;
        /// <summary>
        /// Fails only when the value is injected, at which point Deep already exists.
        /// </summary>
        [Injection] public Deep? Again { get => null; set => throw new InvalidOperationException("broken by " + value); }
    }

    /// <summary>A module that is only half registered would block its group, and with it every later state.</summary>
    [Theory]
    [InlineData(typeof(NeedsBroken))]
    [InlineData(typeof(BreaksWhenFilled))]
    public void A_registration_that_fails_leaves_nothing_behind(Type type)
    {
        ModuleGroup.Define("Town").HasExclusiveTag("State");
        ModuleGroup.Define("Stage").HasExclusiveTag("State");
        GameSystem.AssemblyCatalog.Add<IModule>();
        GameSystem.AssemblyCatalog.Parse(type.Assembly);

        Assert.Null(GameSystem.DynamicRegisterModule(type.FullName!, "Town", ModulePriority.Default));

        // Both exception texts begin with "broken", so one check serves both types.
        Assert.Contains(Lines, line => line.StartsWith("InvalidOperationException: broken"));
        Assert.Null(GameSystem.FindModule(type.FullName!));
        Assert.Null(GameSystem.FindModule<Deep>());
        Assert.Null(GameSystem.TypeCatalog.Find(type));
        // Stage shares its tag with Town, so it accepts a module only if the failed registration
        // left Town inactive.
        Assert.True(Add(new Silent(), "Stage"));
    }

    /// <summary>
    /// Asserts success, so a refused registration fails the test at once; Add returns the answer
    /// instead, for tests that expect a refusal.
    /// </summary>
    static void Register(IModule module, int priority) => Assert.True(GameSystem.RegisterModule(module, null, priority));

    static bool Add(IModule module, string group) => GameSystem.RegisterModule(module, group, ModulePriority.Default);
}
