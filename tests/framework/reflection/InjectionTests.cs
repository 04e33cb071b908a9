/*
 * Checks how registered modules and catalogued instances get into the attributed members of other
 * objects. Registering a module fills its Injection members and creates what its Requirement
 * members lack, while PostInjection members wait until a fitting instance is registered.
 * Unregistering or uninjecting empties the members again. The tests with plain classes use the
 * TypeCatalog and GameSystem.Inject directly, and those of refused registrations read the log
 * through Lines. AssemblyCatalog supplies the classes from which extensions are made.
 */
namespace Quorin.Tests;

public sealed class InjectionTests : RunningFramework
{
    interface IShop;

    class Bank : Module;
    sealed class CityBank : Bank;

    class Baker : Module, IShop
    {
        [Injection] public Miller Miller = null!;
        /// <summary>
        /// The tests don't register a Bank themselves; it comes into being because a Baker requires
        /// it.
        /// </summary>
        [Requirement] public Bank Bank = null!;
    }

    sealed class Miller : Module
    {
        [PostInjection] public Baker? Baker;
        [PostInjection] public IShop? Shop { get; private set; }
        /// <summary>
        /// May stay null without a complaint in the log. The bank made for the Baker is a plain
        /// Bank and doesn't fit here.
        /// </summary>
        [Injection(CanBeNull = true)] public CityBank? CityBank;
        [Injection] public List<Module> Missing = [];
        public List<string> Heard = [];
        public Action? WhenHeard;

        [Handler]
        void Handle(GameSystem.PostInjected msg)
        {
            Heard.Add($"{msg.VariableName} {msg.Type.Name} {msg.Instance!.GetType().Name} {msg.Filter}");
            WhenHeard?.Invoke();
        }
    }

    [Fact]
    public void A_circle_of_modules_is_filled_as_they_register()
    {
        var (baker, miller) = (new Baker(), new Miller());
        Register(miller);
        // The miller must come first, so that its PostInjection members are still waiting when the
        // baker is registered.
        Assert.Null(miller.Baker);
        Register(baker);

        Assert.Same(miller, baker.Miller);
        Assert.Same(GameSystem.FindModule<Bank>(), baker.Bank);
        Assert.Same(baker, miller.Baker);
        Assert.Same(baker, miller.Shop);
        // One message arrives for each member filled later. They are sorted because the test
        // doesn't depend on which member is filled first.
        Assert.Equal([$"Baker Baker Baker {typeof(Baker).FullName}", $"Shop IShop Baker {typeof(IShop).FullName}"], miller.Heard.Order());
        Assert.DoesNotContain(Lines, line => line.Contains("Can't find"));

        GameSystem.UnregisterModule(baker);
        GameSystem.UnregisterModule(miller);
        // Both sides have let go, even of the required bank, so no module keeps another one alive.
        Assert.True(baker.Miller == null && baker.Bank == null && miller.Baker == null && miller.Shop == null);
    }

    sealed class NightBaker : Baker;

    [Fact]
    public void A_subclass_gets_what_its_base_class_asks_for()
    {
        var (baker, miller) = (new NightBaker(), new Miller());
        Register(miller);
        Register(baker);
        // The attributes stand on the members of Baker and must be found from the derived type as
        // well.
        Assert.Same(miller, baker.Miller);
        Assert.NotNull(baker.Bank);
    }

    [Fact]
    public void Who_is_gone_waits_no_longer()
    {
        Miller[] millers = [new(), new(), new(), new()];
        foreach (var miller in millers) Register(miller);
        GameSystem.UnregisterModule(millers[0]);
        // This also works when the first module that gets the baker removes the next one.
        millers[1].WhenHeard = () => GameSystem.UnregisterModule(millers[2]);
        Register(new Baker());
        // The first miller left before the baker came and the third was removed during the handing
        // out. The fourth shows that this removal doesn't cut off those still waiting.
        Assert.Equal([false, true, false, true], millers.Select(miller => miller.Baker != null));
    }

    sealed class Hen : Module
    {
        [Requirement] public Egg Egg = null!;
    }

    sealed class Egg : Module
    {
        [Requirement] public Hen Hen = null!;
    }

    [Fact]
    public void Requirements_in_a_circle_are_refused_by_name()
    {
        Assert.False(GameSystem.RegisterModule(new Hen(), null, ModulePriority.Default));
        // The inspection goes from Hen to Egg and meets Hen again. The circle is reported at
        // Egg.Hen, and Hen.Egg then fails because Egg can't be fulfilled.
        Assert.Contains(Lines, line => line.StartsWith("TypeParser.InspectRequirementMember(): [Requirement] has cyclic dependency: ") && line.EndsWith("Egg.Hen"));
        Assert.Contains(Lines, line => line.StartsWith("TypeParser.InspectRequirementMember(): Required type is unable to fullfill its own requirement: ") && line.EndsWith("Hen.Egg"));
    }

    class Mother : Module
    {
        /// <summary>
        /// Daughter inherits this requirement, so making one would need another Daughter first.
        /// </summary>
        [Requirement] public Daughter Daughter = null!;
    }

    sealed class Daughter : Mother;

    [Fact]
    public void No_module_requires_its_own_subclass()
    {
        Assert.False(GameSystem.RegisterModule(new Mother(), null, ModulePriority.Default));
        Assert.Contains(Lines, line => line.Contains("cyclic dependency: ") && line.EndsWith("Mother.Daughter"));
    }

    class Sight;
    /// <summary>
    /// The instances of Coin are listed under Sight and Coin but not under Fragment, so
    /// Find&lt;Fragment&gt; gives null.
    /// </summary>
    [DoNotListing] class Fragment : Sight;
    sealed class Coin : Fragment;
    /// <summary>
    /// Is listed only as an IShop, so the kiosk counts neither among the sights nor in their lists.
    /// </summary>
    [ListingOnly(typeof(IShop))] sealed class Kiosk : Sight, IShop;

    sealed class Tourist
    {
        [Injection] public List<Sight> Sights = [];
        /// <summary>
        /// Starts as null, unlike Sights, to show that the injection makes the list if there is
        /// none.
        /// </summary>
        [Injection] public List<Sight>? Postcards;
        [Injection("north")] public Sight? North;
        /// <summary>
        /// The name is that of reflection, with a plus sign before a nested class. The type of the
        /// field alone would say nothing, as it is object.
        /// </summary>
        [Injection(TypeName = "Quorin.Tests.InjectionTests+Coin")] public object? Souvenir;
        [Injection] public IShop? Shop;
        /// <summary>
        /// A name stands for one instance and a list for many, so the two together are refused with
        /// a line in the log.
        /// </summary>
        [Injection("wrong")] public List<IShop> Wrong = [];
    }

    [Fact]
    public void Instances_are_found_by_type_by_name_and_in_lists()
    {
        var catalog = GameSystem.TypeCatalog;
        var (tower, coin, kiosk, gate) = (new Sight(), new Coin(), new Kiosk(), new Sight());
        catalog.Register(tower);
        catalog.Register(coin);
        catalog.Register(kiosk);
        Assert.True(catalog.Register(gate, "north"));
        // The name belongs to the gate already, and a second holder is refused.
        Assert.False(catalog.Register(tower, "north"));
        // Counts the tower, the coin and the gate; a named instance is also found by its type.
        Assert.Equal(3, catalog.GetInstanceCount<Sight>());
        Assert.Null(catalog.Find<Fragment>());

        var tourist = new Tourist();
        GameSystem.Inject(tourist);
        Assert.Equal([tower, coin, gate], tourist.Sights);
        Assert.Equal(tourist.Sights, tourist.Postcards);
        Assert.Equal((gate, coin, kiosk), (tourist.North, tourist.Souvenir, tourist.Shop));
        Assert.Contains(Lines, line => line.StartsWith("TypeCatalog.InspectInjectionMember(): Multiple-Injection SHOULD NOT have name: "));

        catalog.Unregister(tower);
        // The coin was registered next after the tower and takes its place as the first Sight.
        Assert.Same(coin, catalog.Find<Sight>());
        GameSystem.Uninject(tourist);
        Assert.Empty(tourist.Sights);
    }

    sealed class Guide
    {
        [PostInjection("north")] public Sight? North;
    }

    [Fact]
    public void A_name_is_waited_for_and_free_again_afterwards()
    {
        var (guide, tower, gate) = (new Guide(), new Sight(), new Sight());
        GameSystem.Inject(guide);
        GameSystem.TypeCatalog.Register(tower);
        // The tower fits by type but was registered without the name, so the guide goes on
        // waiting.
        Assert.Null(guide.North);
        GameSystem.TypeCatalog.Register(gate, "north");
        Assert.Same(gate, guide.North);

        GameSystem.TypeCatalog.Unregister(gate, "north");
        Assert.Null(GameSystem.TypeCatalog.Find<Sight>("north"));
        Assert.True(GameSystem.TypeCatalog.Register(tower, "north"));
    }

    /// <summary>
    /// Must not be readonly: this is a struct that keeps what it has found, and a readonly field
    /// would make each call work on a copy.
    /// </summary>
    DynRef<Bank> bank;

    [Fact]
    public void A_reference_looks_until_it_has_found()
    {
        Assert.Null(bank.Ref);
        var found = new Bank();
        Register(found);
        Assert.Same(found, bank.Ref);
        GameSystem.UnregisterModule(found);
        // Once found, the object is kept even after it is unregistered; only a failed search is
        // repeated.
        Assert.Same(found, bank.Ref);
    }

    interface IGreeting;
    sealed class Morning : IGreeting;
    sealed class Evening : IGreeting;

    [Fact]
    public void Extensions_are_made_once_when_the_classes_are_known()
    {
        // The interface must be added before Parse, which collects the classes only for known
        // keys. The empty answers in between must not be remembered, or the later calls would find
        // nothing.
        GameSystem.AssemblyCatalog.Add<IGreeting>();
        Assert.Null(ExtensionRoutine.Get<IGreeting>());
        Assert.Empty(ExtensionRoutine.GetAll<IGreeting>());
        GameSystem.AssemblyCatalog.Parse(typeof(IGreeting).Assembly);

        Assert.Same(ExtensionRoutine.Get<IGreeting>()!, ExtensionRoutine.Get<IGreeting>());
        var all = ExtensionRoutine.GetAll<IGreeting>().ToList();
        Assert.Equal(2, all.Count);
        Assert.Equal(all, ExtensionRoutine.GetAll<IGreeting>());
    }

    static void Register(IModule module) => Assert.True(GameSystem.RegisterModule(module, null, ModulePriority.Default));
}
