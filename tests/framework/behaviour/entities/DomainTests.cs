/*
 * Checks that a domain sets up its entities, is found while its setup stands, and cleans them up
 * when its module goes, when it is set up again or when the setup is revoked. The entities and the
 * domain write to one static trace, which shows the order of the cleanup.
 */
namespace Quorin.Tests;

public sealed class DomainTests : RunningFramework
{
    static readonly List<string> trace = [];

    /// <summary>
    /// The nested classes share the static list, and xUnit creates the test class anew for each
    /// test, so every test starts with an empty trace.
    /// </summary>
    public DomainTests() => trace.Clear();

    sealed class Service : ResettableEntity<string>
    {
        string name = "";

        protected override bool OnSetup(string name)
        {
            this.name = name;
            return true;
        }

        public override void Update() => trace.Add("update " + name);

        protected override void OnCleanup()
        {
            trace.Add("clean up " + name);
            // Thrown on purpose by the first entity to be cleaned up. The traces still expect
            // "clean up stage" after it.
            if (name == "grid") throw new InvalidOperationException("broken");
        }
    }

    sealed class StageOfTests : Domain
    {
        [DomainSetup] readonly Service grid = new();
        /// <summary>
        /// Only this member is a Pulser, so one update of the modules writes "update stage" and
        /// nothing for the grid.
        /// </summary>
        [DomainSetup, Pulser] readonly Service stage = new();
        [DomainSetup] readonly Service? absent = null;
        /// <summary>
        /// Not an entity, so it must be passed over with a log line, which the first test looks
        /// for.
        /// </summary>
        [DomainSetup] readonly string wrong = "";

        public void Setup(bool isPossible = true)
        {
            BeginSetup();
            grid.Setup("grid");
            if (!isPossible)
            {
                // At this point the grid is set up and the stage is not, so only the grid may
                // appear in the cleanup.
                RevokeSetup();
                return;
            }
            stage.Setup("stage");
            absent?.Setup(wrong);
            EndSetup();
        }

        protected override void OnCleanup()
        {
            trace.Add("clean up domain");
            // Called after the entry, which puts the domain before its entities in the trace.
            Cleanup();
        }
    }

    [Fact]
    public void A_domain_lives_and_ends_with_its_module()
    {
        var domain = new StageOfTests();
        domain.Setup();
        var module = new DomainModule<StageOfTests> { Domain = domain };
        GameSystem.RegisterModule(module, null, ModulePriority.Default);
        Assert.Same(domain, GameSystem.FindDomain<StageOfTests>());
        Assert.Same(domain, GameSystem.TypeCatalog.Find<StageOfTests>());

        GameSystem.ModuleManager.Update();
        GameSystem.UnregisterModule(module);

        Assert.Equal(["update stage", "clean up domain", "clean up grid", "clean up stage"], trace);
        Assert.Contains(Lines, line => line.StartsWith("Domain.ParseMembers(): [DomainSetup] should be used to Entity: string "));
        Assert.Null(GameSystem.TypeCatalog.Find<StageOfTests>());
        // Both entities are gone, including the grid whose cleanup threw.
        Assert.False(EntitySystem.IsExist<Service>() || domain.IsInitialized);
    }

    [Fact]
    public void A_new_set_up_ends_what_the_last_one_began()
    {
        var domain = new StageOfTests();
        domain.Setup();
        // The second setup first cleans up the domain and both entities of the first. The count of
        // 2 below is the new pair alone.
        domain.Setup();
        Assert.Equal(["clean up domain", "clean up grid", "clean up stage"], trace);
        Assert.Equal(2, EntitySystem.Count<Service>());
    }

    [Fact]
    public void A_domain_that_can_not_be_set_up_is_not_found_by_the_next()
    {
        new StageOfTests().Setup(isPossible: false);
        Assert.Equal(["clean up domain", "clean up grid"], trace);
        // A revoked setup must also take the domain out of the catalog, or later code would find
        // one that is only half set up.
        Assert.Null(GameSystem.TypeCatalog.Find<StageOfTests>());
    }
}
