/*
 * Checks how XML templates become live nodes, either by name through the static Repository, which
 * scene components fill, or from a KeyData record whose values are written onto the new node. The
 * base class receives the templates and resource lists as in-memory content. Repository lookups go
 * through static calls, so they depend on which repository nodes are alive. Mistakes are expected
 * as entries in Lines, not as exceptions.
 */
namespace Quorin.Tests;

public sealed class RepositoryTests() : GameOverContent(
    ("Lamp.xml", """<Node name="Lamp"><Node name="Body"><Rotator speed="0 0 1"/></Node></Node>"""),
    ("Stool.xml", """<Node name="Stool"><Rotator/></Node>"""),
    ("Furniture.xml", """<ObjectList objects="Stool"/>"""),
    ("Store.xml", """<Node name="Store"><Repository resources="Lamp, Lamp"/></Node>"""),
    ("Annex.xml", """<Node name="Annex"><Repository combine="true" resources="Furniture"/></Node>"""),
    ("Fitted.xml", """
        <Node name="Fitted">
          <Rotator/>
          <KeyDataComponent><Data><KeyValues key="Rotator.Speed"/><KeyValues key="#Shade" value="green"/></Data></KeyDataComponent>
        </Node>
        """))
{
    [Fact]
    public void A_later_repository_adds_its_lists_to_the_first()
    {
        // FirstAwake is called by hand so that Store's list is in place before Annex arrives.
        // Stool must still be unknown then, or the later lookup wouldn't prove that Annex added
        // it.
        var store = ResourcesEx.Instantiate<SceneNode>("Store")!;
        store.GetComponent<Repository>()!.FirstAwake();
        Assert.False(Repository.Contains("Stool"));
        var annex = ResourcesEx.Instantiate<SceneNode>("Annex");
        Host.Step();

        Assert.False(annex);
        Assert.NotNull(Repository.FindComponentOf<Rotator>("Stool"));
        var lamp = Repository.Instantiate("Lamp", Vector3.UnitY, Quaternion.Identity)!;
        Assert.Equal(Vector3.UnitY, lamp.Transform.Position);
        Repository.ReplaceTemplateToInstance("Lamp", lamp);
        Assert.Same(lamp, Repository.Find<SceneNode>("Lamp"));
        // Store names Lamp twice, so the empty log also shows that a repeated resource brings no
        // complaint.
        Assert.Empty(Lines);

        EngineObject.DestroyNow(store);
        Assert.Null(Repository.Find("Lamp"));
        Assert.Equal(["Repository.Find(): FAIL: Lamp"], Lines);
    }

    [Theory]
    [InlineData("Attic/Rotator.Speed", "1,1,1", "Invalid Path")]
    [InlineData("Body/Rotator", "1,1,1", "No Component Part")]
    [InlineData("Body/Camera.Depth", "1", "No such Component")]
    [InlineData("Body/Rotator.Pace", "1", "No such Field/Property")]
    [InlineData("Body/Rotator.Speed", "a,b,c", "FormatException")]
    public void A_wrong_key_is_named_and_the_others_are_applied(string key, string value, string complaint)
    {
        // Two good records follow the wrong one: the position proves that work goes on after a
        // complaint, and the single log line that the # key causes none.
        var lamp = KeyDataComponent.Instantiate(Data("Lamp", (key, value), ("Transform.LocalPosition", "1, 2.5, 0"), ("#Note", "a tag")))!;
        Assert.Equal(("Made", new Vector3(1, 2.5f, 0)), (lamp.Name, lamp.Transform.LocalPosition));
        Assert.Contains(complaint, Assert.Single(Lines));
    }

    [Fact]
    public void A_template_takes_only_the_keys_that_it_lists_and_gives_them_back()
    {
        // Fitted has its own KeyDataComponent with two keys, so the position, which isn't among
        // them, is dropped and stays zero.
        var node = KeyDataComponent.Instantiate(Data("Fitted", ("Rotator.Speed", "0,0,90"), ("Transform.LocalPosition", "1,1,1")))!;
        var own = node.GetComponent<KeyDataComponent>()!;
        own.UpdateData();

        Assert.Equal(Vector3.Zero, node.Transform.LocalPosition);
        Assert.Equal(("Made", new Vector3(0, 0, 90)), (own.Data.IsntanceName, own.Data.GetVector3("Rotator.Speed")));
        Assert.Equal(["#Shade", "Rotator.Speed"], own.Data.KeyValues.Select(record => record.Key));
        Assert.Equal("green", own.Data.FindSurfix("Shade"));
        // False means that the key was there already, yet its value still changes from green to
        // red.
        Assert.False(own.Data.AddTagKey("Shade", "red"));
        Assert.Equal(("red", Quaternion.Identity), (own.Data.Find("#Shade"), own.Data.GetQuaternion("Missing")));
    }

    static KeyData Data(string template, params (string Key, string Value)[] records) => new()
    {
        TemplateName = template,
        IsntanceName = "Made",
        KeyValues = [.. records.Select(record => new KeyData.KeyValue { Key = record.Key, Value = record.Value })]
    };
}
