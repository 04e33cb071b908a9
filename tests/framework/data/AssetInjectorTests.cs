namespace Quorin.Tests;

/// <summary>Tests marked members with a real scene.</summary>
public sealed class AssetInjectorTests : GameOverContent
{
    public AssetInjectorTests() : base(
        ("Scenes/Town.xml", """
            <Scene>
              <Node name="Town"><Node name="West"/> <Node name="East"/> <Node name="Asleep" active="false"/></Node>
            </Scene>
            """),
        ("Arrow.xml", """<Node name="Arrow"><Node name="Head"><TagComponent/></Node></Node>"""),
        ("Banner.xml", """<Node name="Banner"><DispatcherNodeComponent/> <Node name="Cloth"><TagComponent/></Node></Node>"""),
        ("Greeting.txt", "Hello"))
        => Host.LoadFirstScene("Town");

    abstract class Guide
    {
        [TemplatePool("Arrow", "Town/West", "FirstArrow")] public SceneNode Arrow = null!;
    }

    /// <summary>The members have an order that must not matter: fields come before properties, and parts before the whole.</summary>
    sealed class TownGuide : Guide
    {
        [Template("Banner", "Town/West", "NotThisName", ChildPath = "Cloth")] public TagComponent Cloth = null!;
        [TemplatePool("Arrow", ChildPath = "Head")] public Transform Head = null!;
        [TemplatePool("Arrow#2", "Town/East", "SecondArrow")] public SceneNode OtherArrow = null!;
        [SceneObject("Town/Post")] public TagComponent FoundPost = null!;
        [SceneNode("Town/East", "Post")] public TagComponent Post = null!;
        [SceneNode("Town/East", "Post")] public Transform PostPlace = null!;
        [Asset("Greeting")] public string Greeting = null!;

        [Template("Banner", "Town/East", "TownBanner", RegisterDispatcher = true)] public SceneNode Banner { get; set; } = null!;

        public int Heard;
        [Handler("./Cloth")] void Handle(Called msg) => Heard++;
    }

    sealed class Called : MessageBase;

    [Fact]
    public void Members_are_filled_in_order_and_released_without_a_trace()
    {
        var town = SceneNode.Find("Town")!;
        var before = Tree(town);
        var guide = new TownGuide();
        GameSystem.Inject(guide);

        // Members of base classes are set first, properties before fields, and new nodes are created before others are searched.
        Assert.Equal("""
            Town
              West
                FirstArrow
                  Head
              East
                Post
                TownBanner
                  Cloth
                SecondArrow
                  Head
              -Asleep
            """, Tree(town));
        Assert.Same(guide.Arrow, guide.Head.Parent!.Node);
        Assert.Same(guide.Banner, guide.Cloth.Transform.Parent!.Node);
        Assert.Same(guide.Post, guide.FoundPost);
        Assert.Same(guide.Post.Node, guide.PostPlace.Node);
        Assert.Equal("Hello", guide.Greeting);

        var banner = guide.Banner.GetComponent<DispatcherNodeComponent>()!.Dispatcher;
        banner.Dispatch(null, new Called(), "./Cloth");
        GameSystem.Uninject(guide);
        banner.Dispatch(null, new Called(), "./Cloth");
        Assert.Equal(1, guide.Heard);

        Host.Step();
        Assert.Equal(before, Tree(town));
        Assert.Equal(2, TemplatePool.PoolCount("Arrow"));
        Assert.All(typeof(TownGuide).GetFields().Where(field => !field.FieldType.IsValueType), field => Assert.Null(field.GetValue(guide)));
        Assert.Empty(Lines);
    }

    class Walker
    {
        [SceneObject("Town/West")] public virtual SceneNode Goal { get; set; } = null!;
    }

    sealed class Runner : Walker
    {
        [SceneObject("Town/East")] public override SceneNode Goal { get; set; } = null!;
    }

    sealed class Sign : EngineComponent
    {
        [SceneObject("./")] public SceneNode Own = null!;
        [SceneObject("./Board")] public Transform Board = null!;
    }

    [Fact]
    public void Overrides_and_local_paths_count()
    {
        var runner = new Runner();
        GameSystem.Inject(runner);
        Assert.Equal("East", runner.Goal.Name);

        var node = new SceneNode("Sign");
        var board = node.AddChild("Post").AddChild("Board");
        var sign = node.AddComponent<Sign>();
        Assert.Same(node, sign.Own);
        Assert.Same(board.Transform, sign.Board);
    }

    sealed class Lost
    {
        [SceneObject("Asleep")] public SceneNode Asleep = null!;
        [SceneObject("Town/Nowhere")] public SceneNode Nowhere = null!;
        [SceneObject("Town/West")] public Canvas Canvas = null!;
        [SceneObject("./West")] public SceneNode Local = null!;
        [Template("Flag")] public SceneNode Flag = null!;
        [Template("Banner", ChildPath = "Pole")] public SceneNode Pole = null!;
        [Asset("Farewell")] public string Farewell = null!;
        [Asset("Greeting")] public TagComponent NoNode = null!;
        [SceneObject("Town")] public int Number = 0;
        [SceneObject("Town")] public SceneNode ReadOnly => null!;
        [SceneObject("Town/East")] public SceneNode Found = null!;
    }

    [Fact]
    public void What_cannot_be_filled_is_named_and_stops_nothing()
    {
        var lost = new Lost();
        GameSystem.Inject(lost);
        Assert.Equal("""
            AssetInjector.ComposeInfo(): Property should be able to read and write: Engine.SceneNode Quorin.Tests.AssetInjectorTests.Lost.ReadOnly {get; }
            AssetInjector.ParseSceneObj(): Invalid SceneObject type: int Quorin.Tests.AssetInjectorTests.Lost.Number
            AssetInjector.InjectSceneObj(): Can't find the SceneObject: Engine.SceneNode Quorin.Tests.AssetInjectorTests.Lost.Asleep / Asleep
            AssetInjector.InjectSceneObj(): Can't find the SceneObject: Engine.SceneNode Quorin.Tests.AssetInjectorTests.Lost.Nowhere / Town/Nowhere
            AssetInjector.InjectSceneObj(): Can't find the Component: Engine.Canvas Quorin.Tests.AssetInjectorTests.Lost.Canvas / Town/West
            AssetInjector.InjectSceneObj(): Only component type can use LocalPath: Engine.SceneNode Quorin.Tests.AssetInjectorTests.Lost.Local / ./West
            AssetInjector.InjectAsset(): No such asset: string Quorin.Tests.AssetInjectorTests.Lost.Farewell / Farewell
            AssetInjector.InjectAsset(): Asset is not a SceneNode: Quorin.TagComponent Quorin.Tests.AssetInjectorTests.Lost.NoNode / Greeting
            TemplatePool.GetOrCreatePool(): No such Template: Flag
            AssetInjector.InjectTemplate(): Can't find the Template: Flag
            AssetInjector.InjectTemplate(): Can't find the Child: Banner / Pole
            """, string.Join("\n", Lines));
        Assert.Equal("East", lost.Found.Name);
    }

    sealed class Pet : ResettableEntity
    {
        protected override bool OnSetup() => true;
        protected override void OnCleanup() { }
    }

    sealed class Keeper
    {
        [Managed] public readonly List<Chore> Chores = [];
        [Managed] public readonly Dictionary<string, Pet> Pets = [];
        [Managed] public readonly Pet?[] Cages = new Pet?[2];
        [Managed] public Chore? Walk;
        [Managed] public SceneNode? Pooled, Own;
    }

    [Fact]
    public void Managed_members_are_released_by_their_kind()
    {
        static System.Collections.IEnumerator Forever()
        {
            while (true) yield return null;
        }

        var keeper = new Keeper { Walk = new Chore(Forever), Pooled = TemplatePool.Spawn("Arrow"), Own = TemplatePool.Instantiate("Arrow") };
        GameSystem.Inject(keeper);
        keeper.Chores.Add(new Chore(Forever));
        keeper.Pets["cat"] = new Pet();
        keeper.Cages[1] = new Pet();
        var (walk, other, cat, dog, own) = (keeper.Walk, keeper.Chores[0], keeper.Pets["cat"], keeper.Cages[1]!, keeper.Own);
        Assert.True(walk.Execute() && other.Execute() && cat.Setup() && dog.Setup());

        GameSystem.Uninject(keeper);
        Host.Step();
        Assert.True(walk.IsCanceled && other.IsCanceled && cat.IsNotInitialized && dog.IsNotInitialized);
        Assert.Null(keeper.Walk);
        Assert.Empty(keeper.Chores);
        Assert.Empty(keeper.Pets);
        Assert.Equal([null, null], keeper.Cages);
        Assert.Equal(1, TemplatePool.PoolCount("Arrow"));
        Assert.True(own.IsDestroyed());
        Assert.Empty(Lines);
    }
}
