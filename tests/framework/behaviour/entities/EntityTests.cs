/*
 * Checks the life of entities: set up, roll back, clean up, pooling, update passes and sweeps over
 * a type, and entities made as parts of other objects. Piece is the main probe. Its hooks write a
 * line to the static trace and then run a delegate that the test has set, so a test can interfere
 * at an exact moment. The tests compare the trace through Trace() or Steps(), and the framework's
 * log through Lines. The constructor clears the trace because the tests share it.
 */
namespace Quorin.Tests;

public sealed class EntityTests : RunningFramework
{
    static readonly List<string> trace = [];

    public EntityTests() => trace.Clear();

    sealed class Called : MessageBase;

    sealed class Town : Module;

    /// <summary>Records at each step what is available then: injected members, the entity's list, its handlers.</summary>
    sealed class Piece : PoolableEntity<string>
    {
        /// <summary>
        /// CanBeNull lets the tests that register no Town use Piece too; their notes then lack "
        /// injected".
        /// </summary>
        [Injection(CanBeNull = true)] readonly Town town = null!;

        public string Name = "";
        public Action<Piece>? WhenSetUp, WhenUpdated, WhenCleanedUp;

        protected override bool OnSetup(string name)
        {
            // The name is set before the note and the delegate, so even a set up that throws is
            // traced under its own name.
            Name = name;
            Note("set up");
            WhenSetUp?.Invoke(this);
            return name != "refused";
        }

        protected override void OnCleanup()
        {
            Note("clean up");
            WhenCleanedUp?.Invoke(this);
        }

        public override void Update()
        {
            Note("update");
            WhenUpdated?.Invoke(this);
        }

        [Handler] void Handle(Called msg) => Note("hears");

        public void Note(string step)
        {
            // Asks the system's list rather than the entity's state, because the two change at
            // different moments: during OnSetup() the piece is injected but not yet listed.
            var listed = EntitySystem.GetSnapshotList<Piece>().Contains(this) ? " listed" : "";
            trace.Add($"{Name}: {step}, {InternalState}{(town == null ? "" : " injected")}{listed}");
        }
    }

    /// <summary>
    /// Empties the trace as it reads it, so that a later check in the same test sees new steps
    /// only.
    /// </summary>
    static string Trace()
    {
        var text = string.Join("\n", trace);
        trace.Clear();
        return text;
    }

    /// <summary>
    /// Gives the names of the pieces that took a step, in order, and leaves the trace as it is. For
    /// "update", the lines "a: update, ..." and "b: update, ..." become "a b".
    /// </summary>
    static string Steps(string step) => string.Join(" ", trace.Where(line => line.Contains(": " + step)).Select(line => line[..line.IndexOf(':')]));

    [Fact]
    public void A_life_runs_in_its_order_and_leaves_nothing_behind()
    {
        GameSystem.RegisterModule(new Town(), null, ModulePriority.Default);
        var piece = EntityPool<Piece>.SpawnSetup("a")!;
        new Called().Dispatch();
        piece.Cleanup();
        piece.Note("afterwards");
        // During the clean up the piece still has its module and its place in the list, so
        // OnCleanup() can use both. Afterwards the injected member is null again and the handler
        // is gone, so the next dispatch finds no listener.
        Assert.Equal("""
            a: set up, Initializing injected
            a: hears, Initialized injected listed
            a: clean up, CleaningUp injected listed
            a: afterwards, NotInitialized
            """, Trace());
        Assert.False(new Called().Dispatch());
    }

    /// <summary>
    /// Both kinds of failure end in OnCleanup() while the state is still Initializing, and the
    /// piece never gets into the list. OnCleanup() must therefore cope with a half-finished set up.
    /// The difference is what the caller gets: false for a refusal, the exception itself for a
    /// throw.
    /// </summary>
    [Theory]
    [InlineData("refused")]
    [InlineData("throws")]
    public void A_set_up_that_fails_rolls_back(string how)
    {
        GameSystem.RegisterModule(new Town(), null, ModulePriority.Default);
        var piece = new Piece { WhenSetUp = piece => { if (how == "throws") throw new InvalidOperationException(how); } };
        if (how == "throws") Assert.Throws<InvalidOperationException>(() => piece.Setup(how));
        else Assert.False(piece.Setup(how));
        piece.Note("afterwards");
        Assert.Equal($"""
            {how}: set up, Initializing injected
            {how}: clean up, Initializing injected
            {how}: afterwards, NotInitialized
            """, Trace());

        // A rolled back piece is not spent and can be set up again.
        piece.WhenSetUp = null;
        Assert.True(piece.Setup("again"));
    }

    /// <summary>
    /// The exception of OnCleanup() does not reach the caller, and the steps after it still run:
    /// state, list and handlers are all cleared.
    /// </summary>
    [Fact]
    public void A_clean_up_that_throws_is_complete_all_the_same()
    {
        var piece = EntityPool<Piece>.SpawnSetup("a")!;
        piece.WhenCleanedUp = _ => throw new InvalidOperationException("broken");
        piece.Cleanup();
        Assert.True(piece.IsNotInitialized);
        Assert.False(EntitySystem.IsExist<Piece>());
        Assert.False(new Called().Dispatch());
    }

    [Fact]
    public void The_pool_hands_out_again_what_came_back()
    {
        var piece = EntityPool<Piece>.SpawnSetup("a")!;
        // Set up again while alive, the piece begins a new life without going back to the pool.
        Assert.True(piece.Setup("b"));
        Assert.Equal(EntityBase.EntityPoolState.OutOfPool, piece.PoolState);

        var lifeNumber = piece.LifeNumber;
        piece.Cleanup();
        // The second call is logged and otherwise ignored, while a Setup() in the pool throws, as
        // the caller would otherwise use an object that the pool can hand to someone else.
        piece.Cleanup();
        Assert.Contains(typeof(Piece).FullName + ".Cleanup(): invoked while the object is in pool.", Lines);
        Assert.Contains("invoked while the object is in pool", Assert.Throws<InvalidOperationException>(() => piece.Setup("c")).Message);
        Assert.NotEqual(lifeNumber, piece.LifeNumber);

        // The refused set up must leave the piece in the pool, since "d" gets that same object. It
        // is then in use, so "e" needs another one.
        Assert.Null(EntityPool<Piece>.SpawnSetup("refused"));
        Assert.Same(piece, EntityPool<Piece>.SpawnSetup("d"));
        Assert.NotSame(piece, EntityPool<Piece>.SpawnSetup("e"));
    }

    [Fact]
    public void Arguments_of_other_types_are_a_mistake_that_is_named()
    {
        // An int does not fit IPoolableEntity<string>, so the piece comes back without having been
        // set up, and the mistake is logged. Cleanup() still returns it to the pool.
        var piece = EntityPool<Piece>.SpawnSetup(5)!;
        Assert.Contains("EntityPool.SpawnSetup(): Piece is not Quorin.IPoolableEntity<int>.", Lines);
        piece.Cleanup();
        Assert.Equal(EntityBase.EntityPoolState.InPool, piece.PoolState);
    }

    sealed class Herald : EntityBase
    {
        public bool Setup()
        {
            BeginSetup();
            // The message goes out after the state has become Initialized and the handlers are
            // registered, so the entity receives it itself.
            return EndSetup(new Called());
        }

        protected override void OnCleanup() { }

        [Handler] void Handle(Called msg) => trace.Add($"herald is {InternalState}");
    }

    [Fact]
    public void An_entity_hears_the_news_of_its_own_set_up()
    {
        new Herald().Setup();
        Assert.Equal("herald is Initialized", Trace());
    }

    sealed class Guest : ResettableEntity
    {
        protected override bool OnSetup()
        {
            // The empty trace lets the first set up pass. The second one finds entries there and
            // calls Setup() from inside itself, which is the call that must throw.
            if (trace.Count > 0) Setup();
            trace.Add("set up");
            return true;
        }

        protected override void OnCleanup() => trace.Add("clean up");
    }

    sealed class Once : DisposableEntity
    {
        protected override bool OnInitialize() => true;
        protected override void OnCleanup() { }
    }

    [Fact]
    public void Operations_out_of_turn_throw_and_change_nothing()
    {
        var guest = new Guest();
        Assert.True(guest.Setup());
        var nested = Assert.Throws<InvalidOperationException>(() => guest.Setup());
        Assert.Equal(typeof(Guest).FullName + ": Setup() invoked while Initializing", nested.Message);
        // The exception leaves OnSetup() and rolls the guest back, unlike the Once below, which is
        // refused before anything starts and stays initialized.
        Assert.True(guest.IsNotInitialized);

        var once = new Once();
        Assert.True(once.Initialize());
        var twice = Assert.Throws<InvalidOperationException>(() => once.Initialize());
        Assert.Equal(typeof(Once).FullName + ": Initialize() invoked while Initialized", twice.Message);
        Assert.True(once.IsInitialized);
    }

    /// <summary>In each case, the second of the entities a, b and c does something during its update.</summary>
    [Theory]
    [InlineData("sets up d", "a b c d")]
    [InlineData("cleans up c", "a b")]
    [InlineData("cleans up a", "a b c")]
    [InlineData("cleans itself up", "a b c")]
    [InlineData("cleans itself and a up", "a b c")]
    [InlineData("cleans all up", "a b")]
    [InlineData("comes back as d", "a b c d")]
    [InlineData("throws", "a b c")]
    [InlineData("updates all", "a b c")]
    public void An_update_pass_stands_what_happens_in_it(string what, string expected)
    {
        var pieces = Spawn("a", "b", "c");
        pieces[1].WhenUpdated = piece =>
        {
            // Taken off first, so that the action runs once. In "comes back as d" the same object
            // is updated again in this pass and would otherwise set itself up without end.
            piece.WhenUpdated = null;
            if (what == "sets up d") Spawn("d");
            else if (what == "cleans up c") pieces[2].Cleanup();
            else if (what == "cleans up a") pieces[0].Cleanup();
            else if (what == "cleans itself up") piece.Cleanup();
            else if (what == "cleans itself and a up") pieces[..2].ForEach(each => each.Cleanup());
            else if (what == "cleans all up") EntitySystem.Cleanup<Piece>();
            else if (what == "comes back as d") piece.Setup("d");
            else if (what == "updates all") EntitySystem.Update<Piece>();
            else throw new InvalidOperationException(what);
        };
        EntitySystem.Update<Piece>();
        Assert.Equal(expected, Steps("update"));
        Assert.Equal(what == "throws", Lines.Exists(line => line.Contains("throws")));
        // The nested pass is reported as an abnormal end of the last one, yet a, b and c are still
        // updated once each.
        Assert.Equal(what == "updates all", Lines.Contains("EntitySystem.Update(): Last iteration terminated abnormally: " + typeof(Piece).FullName));

        // A second pass shows that the list has recovered: it visits exactly the listed pieces, in
        // list order.
        trace.Clear();
        EntitySystem.Update<Piece>();
        Assert.Equal(string.Join(" ", EntitySystem.GetSnapshotList<Piece>().Select(piece => piece.Name)), Steps("update"));
    }

    /// <summary>
    /// The note is written before b throws, so the trace holds b too, and a after it shows that the
    /// sweep went on.
    /// </summary>
    [Fact]
    public void All_of_a_type_end_the_newest_first_and_one_that_throws_stops_nobody()
    {
        Spawn("a", "b", "c")[1].WhenCleanedUp = _ => throw new InvalidOperationException("broken");
        EntitySystem.Cleanup<Piece>();
        Assert.Equal("c b a", Steps("clean up"));
    }

    [Fact]
    public void A_sweep_comes_to_an_end_when_an_entity_will_not_leave()
    {
        // Marked as pooled, b refuses its Cleanup() and would stay the newest entry forever. The
        // sweep stops there and empties the list, so a is dropped without its OnCleanup().
        Spawn("a", "b", "c")[1].PoolState = EntityBase.EntityPoolState.InPool;
        EntitySystem.Cleanup<Piece>();
        Assert.Equal("c", Steps("clean up"));
        Assert.False(EntitySystem.IsExist<Piece>());

        trace.Clear();
        Spawn("d", "e")[0].PoolState = EntityBase.EntityPoolState.InPool;
        // The sweep over all types ends in the same way, and with debug it also names the type
        // that would not leave.
        EntitySystem.Cleanup(debug: true);
        Assert.Equal("e", Steps("clean up"));
        Assert.Contains("EntitySystem.Cleanup(): Invalid Object: " + typeof(Piece).FullName, Lines);
        Assert.False(EntitySystem.IsExist<Piece>());
    }

    sealed class Lantern : ResettableEntity<int>
    {
        protected override bool OnSetup(int oil) => oil > 0;
        protected override void OnCleanup() { }
    }

    [Fact]
    public void Resettable_entities_come_from_their_pool_or_by_the_name_of_their_class()
    {
        var lantern = ResettableEntityPool<Lantern>.SpawnSetup(1)!;
        Assert.True(lantern.IsInitialized);
        ResettableEntityPool<Lantern>.Despawn(lantern);
        // Unlike EntityPool, this pool returns the object even if its set up is refused, as with 0
        // oil, so a caller must look at IsInitialized. Null comes back for an argument of the
        // wrong type.
        Assert.Same(lantern, ResettableEntityPool<Lantern>.SpawnSetup(0));
        Assert.True(lantern.IsNotInitialized);
        Assert.Null(ResettableEntityPool<Lantern>.SpawnSetup("oil"));

        // The lookup by class name depends on the catalog, which is told the base type before it
        // parses the assembly.
        GameSystem.AssemblyCatalog.Add<EntityBase>();
        GameSystem.AssemblyCatalog.Parse(typeof(Lantern).Assembly);
        var name = typeof(Lantern).FullName!;
        Assert.Same(DynamicEntity.Setup(name, 1), Assert.Single(EntitySystem.GetSnapshotList<Lantern>()));
        Assert.Null(DynamicEntity.Setup(name, "oil"));
        Assert.Contains("DynamicEntity.Setup(): Can't setup with 1 args: System.String", Lines);
    }

    sealed class House
    {
        [Part] public Lantern? Lantern;
        [Part] public Once? Key;
        /// <summary>
        /// Without AutoConstruct the injection leaves this member null.
        /// </summary>
        [Part(AutoConstruct = false)] public Guest? Guest;
    }

    [Fact]
    public void Parts_are_made_with_their_owner_and_end_with_it()
    {
        var house = new House();
        GameSystem.Inject(house);
        var (lantern, key) = (house.Lantern!, house.Key!);
        Assert.True(lantern.Setup(1) && key.Initialize() && house.Guest == null);

        GameSystem.Uninject(house);
        Assert.True(lantern.IsNotInitialized && key.IsNotInitialized);
        GameSystem.Inject(house);
        // The resettable part is used again for the next injection, while the disposable one is
        // replaced by a new object.
        Assert.Same(lantern, house.Lantern);
        Assert.NotSame(key, Assert.IsType<Once>(house.Key));
    }

    /// <summary>
    /// Makes pieces directly, outside the pool, and sets them up in the order given, which is also
    /// their order in the list.
    /// </summary>
    static List<Piece> Spawn(params string[] names)
    {
        var pieces = new List<Piece>();
        foreach (var name in names)
        {
            var piece = new Piece();
            piece.Setup(name);
            pieces.Add(piece);
        }
        return pieces;
    }
}
