namespace Quorin.Tests;

public sealed class SceneSearchTests : GameOverContent
{
    public SceneSearchTests() : base(("Scenes/Yard.xml", """
        <Scene>
          <Node name="Yard">
            <Node name="Shed" active="false"><Node name="Shelf"><Node name="Pot"/></Node> <Node name="Door"/></Node>
            <Node name="House"><Node name="Door"/> <Node name="Pot"><Node name="Plant"/></Node></Node>
            <Node name="Gate"/>
          </Node>
        </Scene>
        """)) => Host.LoadFirstScene("Yard");

    /// <summary>The columns are: the path, and what is found by path, by exact path and by a search through all scenes.</summary>
    [Theory]
    [InlineData("Pot", "Yard/House/Pot", "Yard/House/Pot", "Yard/House/Pot")]           // the nearest one is found
    [InlineData("Door", "Yard/Shed/Door", "Yard/Shed/Door", "Yard/House/Door")]         // the first; the last search skips inactive ones
    [InlineData("Shed/Pot", "Yard/Shed/Shelf/Pot", null, null)]                         // levels may be left out
    [InlineData("Pot/Plant", "Yard/House/Pot/Plant", null, "Yard/House/Pot/Plant")]
    [InlineData("Shed/Plant", null, null, null)]                                        // but the search never goes back up
    [InlineData("./House//Door/", "Yard/House/Door", "Yard/House/Door", null)]
    [InlineData("./", "Yard", "Yard", null)]
    [InlineData("/", null, null, null)]
    [InlineData("Yard/Shed/Pot", null, null, "Yard/Shed/Shelf/Pot")]                    // only the first name has to be active
    public void Paths_lead_where_the_rules_say(string path, string? loose, string? exact, string? global)
    {
        var yard = SceneNode.Find("Yard")!.Transform;
        Assert.Equal((loose, exact, global), (yard.FindChildByPath(path)?.GetFullName(), yard.FindChildByExactPath(path)?.GetFullName(), TransformEx.Find(path)?.GetFullName()));
    }

    [Fact]
    public void A_path_may_come_as_its_names()
    {
        var yard = SceneNode.Find("Yard")!;
        Assert.Equal("Yard/Shed/Shelf/Pot", SceneNodeEx.Find(["Yard", "Shed", "Pot"])!.Transform.GetFullName());
        Assert.Equal("Yard/House/Door", yard.FindChild([".", "House", "Door"])!.Transform.GetFullName());
        Assert.Same(yard, yard.FindChild([]));
        Assert.Null(SceneNodeEx.Find([]));
    }

    sealed class Sleeper : ScriptComponent
    {
        public static int Wakings;
        protected override void OnWake() => Wakings++;
    }

    [Fact]
    public void A_destroyed_node_leaves_at_once_and_wakes_nobody()
    {
        var shed = SceneNode.Find("Yard")!.FindChild("Shed")!;
        shed.FindChild("Shelf")!.AddComponent<Sleeper>();
        shed.Transform.ClearChildren();
        Assert.Equal(0, shed.Transform.ChildCount);
        Host.Step();
        Assert.Equal(0, Sleeper.Wakings);
    }
}
