/*
 * Reads small XML documents from a ContentFolder and checks the node trees made from them. Street
 * uses Post, so this one pair covers overriding, adding, paths and references. Describe walks a
 * finished tree and writes a row per node and per Lamp, so that a whole tree can be compared with
 * the string Expected. Mistakes in the content are expected as entries in Complaints, not as
 * exceptions. The folder must be set up before the first Resources.Load.
 */
using System.Text;

namespace Engine.Tests;

public class TemplateTests
{
    /// <summary>
    /// The post="." of the inner Lamp means the root of the template. Street renames that root, so
    /// the expected row reads "post Corner".
    /// </summary>
    const string Post = """
        <Node name="Post" size="20 200">
          <Lamp watts="40" steps="5,6" tint="#ff8800"><Main name="big" power="3"/></Lamp>
          <Node name="Arm" pos="0 90"><Node name="Hook"><Lamp watts="5" post="."/></Node></Node>
        </Node>
        """;

    // The path must change the node "Hook" of the used template, not the new one of the same name that is nearer to the top.
    const string Street = """
        <Node name="Street" pos="3 4">
          <Lamp mood="Gay|Wild" lean="0.5 -1" flicker="0:0 2:4" GLOW="7" next="Corner" chain="Corner, Hook" spare="res:Town/Post">
            <Bulbs name="a" socket="./Gate"><Spares name="x"/><Spares name="y" power="2"/></Bulbs>
            <Bulbs name="b" power="0.5"/>
          </Lamp>
          <Use template="Town/Post" name="Corner" active="false" pos="10 0">
            <Lamp watts="60"/>
            <Lamp watts="1"/>
            <Node name="Hook" pos="1 1"/>
            <Node path="Arm/Hook" rot="90"><Lamp watts="8" tint="#00ff0080"/><Node name="Bird"/></Node>
          </Use>
          <Node name="Gate" scale="2"/>
        </Node>
        """;

    /// <summary>
    /// The rows below Corner show how a use is merged. Its first Lamp raises the watts of the one
    /// from Post from 40 to 60 and keeps tint, steps and main; the second finds no partner and is
    /// added with default values. The new Hook comes after Arm, which the template brought along.
    /// An unset reference leaves two blanks, and the text ends with a line break because Describe
    /// closes its rows with one.
    /// </summary>
    const string Expected = """
        Street (3,4)
          0 W #ffffffff 6 lean 0.5,-1 flicker 2 glow 7 post  next Corner chain [Corner Hook] steps [1 2] bulbs [a:1@Gate(x:1@ y:2@) b:0.5@] main :1@
          Corner off (10,0)
            60 W #ff8800ff Calm lean 0,0 flicker  glow 0 post  next  chain [] steps [5 6] bulbs [] main big:3@
            1 W #ffffffff Calm lean 0,0 flicker  glow 0 post  next  chain [] steps [1 2] bulbs [] main :1@
            Arm (0,90)
              Hook (0,0) turned 90
                8 W #00ff0080 Calm lean 0,0 flicker  glow 0 post Corner next  chain [] steps [1 2] bulbs [] main :1@
                Bird (0,0)
            Hook (1,1)
          Gate (0,0)

        """;

    /// <summary>
    /// The text shows names only, so a reference that still led from the copy into the template
    /// would look right. That is why identity is checked after the text.
    /// </summary>
    [Fact]
    public void A_template_is_read_once_and_copied_whole()
    {
        using var content = new ContentFolder(("Town/Post.xml", Post), ("Town/Street.xml", Street.Replace("Corner, Hook", "Corner, Arm/Hook")));
        // The counter is static and may hold what an earlier test left.
        Lamp.Woken = 0;

        var template = Resources.Load<SceneNode>("Town/Street")!;
        Assert.Empty(content.Complaints);
        Assert.Equal(Expected, Describe(template));
        Assert.Same(template, Resources.Load<SceneNode>("Town/Street"));
        Assert.Equal(0, Lamp.Woken);

        var copy = EngineObject.Instantiate(template);
        copy.Name = "Street";
        Assert.Equal(Expected, Describe(copy));
        // The copy has four lamps, but three of them are at or below Corner, which is inactive, so
        // only the one at the root wakes.
        Assert.Equal(1, Lamp.Woken);

        // References must lead into the copy, and its lists must be its own.
        var (lamp, original) = (copy.GetComponent<Lamp>()!, template.GetComponent<Lamp>()!);
        Assert.Same(copy.Transform.FindBelow("Corner")!.Node, lamp.Next!.Node);
        Assert.Same(copy.Transform.FindBelow("Gate")!.Node, lamp.Bulbs[0].Socket);
        Assert.Same(Resources.Load<SceneNode>("Town/Post"), lamp.Spare);
        lamp.Bulbs[0].Spares.Clear();
        Assert.Equal(2, original.Bulbs[0].Spares.Count);
    }

    /// <summary>
    /// The tags tell which node a lamp got: the first "Text" is a child of the lamp's node, "B" is
    /// its parent and the last "Text" its sibling. The "Text" directly below Rows comes first in
    /// the document but has no tag, so a search from the root down would fail here.
    /// </summary>
    [Fact]
    public void A_path_finds_the_nearest_part_of_that_name()
    {
        using var content = new ContentFolder(("Rows.xml", """
            <Node name="Rows">
              <Node name="Text"/>
              <Node name="A"><Lamp post="Text"/><Node name="Text" tag="own"/></Node>
              <Node name="B" tag="above"><Node name="Switch"><Lamp post="B"/></Node></Node>
              <Node name="C"><Node name="Switch"><Lamp post="Text"/></Node><Node name="Text" tag="beside"/></Node>
            </Node>
            """));
        var lamps = new List<Lamp>();
        Resources.Load<SceneNode>("Rows")!.GetComponentsInChildren(lamps, true);
        Assert.Equal(["own", "above", "beside"], lamps.Select(lamp => lamp.Post!.Tag));
    }

    [Theory]
    [InlineData("<Lamp wats=\"4\"/>", "Bad.xml:2: Lamp has no member wats")]
    [InlineData("<Lamp burned=\"4\"/>", "Bad.xml:2: Lamp has no member burned")]
    [InlineData("<Lamp\nwatts=\"many\"/>", "Bad.xml:3: Lamp.Watts: \"many\" cannot be read as Int32")]
    [InlineData("<Lamp steps=\"1,two\"/>", "Bad.xml:2: Lamp.Steps: \"two\" cannot be read as Int32")]
    [InlineData("<Lamp next=\"A/B\"/>", "Bad.xml:2: Lamp.Next: there is no node \"A/B\" here")]
    [InlineData("<Lamp next=\"Plain\"/>", "Bad.xml:2: Lamp.Next: \"Plain\" has no Lamp")]
    [InlineData("<Lamp spare=\"res:Nowhere\"/>", "Bad.xml:2: Lamp.Spare: there is no template Nowhere")]
    [InlineData("<Lamp spare=\"res:Bad\"/>", "Bad.xml:2: Lamp.Spare: Bad is this template: its root is \".\"")]
    [InlineData("<Lamp><Bulbs\nnam=\"x\"/></Lamp>", "Bad.xml:3: Bulb has no member nam")]
    [InlineData("<BrokenLamp/>", "Bad.xml:2: no BrokenLamp could be made: no oil")]
    [InlineData("<Candle/>", "Bad.xml:2: there is no component Candle")]
    [InlineData("<Use template=\"Nowhere\"/>", "Bad.xml:2: there is no template Nowhere")]
    [InlineData("<Use template=\"Bad\"/>", "Bad.xml:2: Bad uses itself")]
    [InlineData("<Node path=\"Nobody\"/>", "Bad.xml:2: there is no node \"Nobody\" here")]
    [InlineData("<Node name=\"A/B\"/>", "Bad.xml:2: the name \"A/B\" has a slash, so no path can lead here")]
    [InlineData("<Node pos=\"1\"/>", "Bad.xml:2: pos cannot be \"1\"")]
    [InlineData("<Node colour=\"red\"/>", "Bad.xml:2: a node has no attribute colour")]
    [InlineData("<SpriteRenderer sprite=\"No/Picture\"/>", "Bad.xml:2: SpriteRenderer.Sprite: there is no Sprite No/Picture")]
    public void A_mistake_is_named_with_its_line_and_the_rest_stands(string mistake, string message)
    {
        // Plain serves the case that needs a node without a Lamp. After follows the mistake, so
        // its Lamp proves that reading went on.
        using var content = new ContentFolder(("Bad.xml", $"<Node name=\"Root\">\n{mistake}\n<Node name=\"Plain\"/><Node name=\"After\"><Lamp watts=\"7\"/></Node></Node>"));
        var template = Resources.Load<SceneNode>("Bad");
        Assert.Equal([message], content.Complaints);
        Assert.Equal(7, template!.Transform.FindBelow("After")!.GetComponent<Lamp>()!.Watts);
    }

    /// <summary>
    /// The references form a ring, so neither template can wait until the other is complete.
    /// </summary>
    [Fact]
    public void Two_templates_may_refer_to_each_other()
    {
        using var content = new ContentFolder(("A.xml", "<Node name=\"A\"><Lamp spare=\"res:B\"/></Node>"), ("B.xml", "<Node name=\"B\"><Lamp spare=\"res:A\"/></Node>"));
        var (a, b) = (Resources.Load<SceneNode>("A")!, Resources.Load<SceneNode>("B")!);
        Assert.Equal((b, a), (a.GetComponent<Lamp>()!.Spare, b.GetComponent<Lamp>()!.Spare));
        Assert.Empty(content.Complaints);
    }

    [Fact]
    public void Broken_xml_gives_nothing_but_a_message()
    {
        using var content = new ContentFolder(("Bad.xml", "<Node>\n<Lamp>\n</Node>"));
        Assert.Null(Resources.Load<SceneNode>("Bad"));
        Assert.StartsWith("Bad.xml:3: ", Assert.Single(content.Complaints));
    }

    /// <summary>
    /// Fragment a fills Ground/Square and refers to Square/Bench, though both are made in fragment
    /// b. Paths must therefore be resolved over the joined scene and not one document at a time.
    /// </summary>
    [Fact]
    public void A_scene_is_joined_from_its_fragments()
    {
        using var content = new ContentFolder(
            ("Scenes/Town.xml", "<Scene><Node name=\"Sky\" order=\"5\"/><Node name=\"Ground\"><Node name=\"House\"/></Node></Scene>"),
            ("Scenes/Town.a.xml", "<Scene><Node path=\"Ground/Square\"><Node name=\"Fountain\"><Lamp next=\"Square/Bench\"/></Node></Node>\n<Node path=\"Moon\"/></Scene>"),
            ("Scenes/Town.b.xml", "<Scene>\n<Node path=\"Ground\">\n<Node name=\"Square\" order=\"-1\"><Node name=\"Bench\"><Lamp\nwatt=\"1\"/></Node></Node></Node></Scene>"));
        content.Host.LoadFirstScene("Town");
        content.Host.Step();

        var roots = new List<SceneNode>();
        SceneManager.Active.GetRoots(roots);
        // Ground has no order and Sky has 5, so Ground comes first although it is written second.
        // In the same way -1 puts Square before House.
        Assert.Equal(["Ground", "Sky"], roots.Select(root => root.Name));
        Assert.Equal("Square", roots[0].Transform.GetChild(0).Name);
        Assert.Equal("Bench", SceneNode.Find("Fountain")!.GetComponent<Lamp>()!.Next!.Name);
        Assert.Equal(["Scenes/Town.a.xml:2: there is no node \"Moon\" here", "Scenes/Town.b.xml:4: Lamp has no member watt"], content.Complaints.Order());
    }

    static string Describe(SceneNode node)
    {
        var text = new StringBuilder();
        Describe(node, 0, text);
        return text.ToString();
    }

    /// <summary>
    /// Writes the node, then its lamps, then its children, the latter two indented by two more
    /// blanks. A turn of one degree or less is not printed.
    /// </summary>
    static void Describe(SceneNode node, int depth, StringBuilder text)
    {
        var place = node.Transform;
        var at = place is RectTransform rect ? rect.AnchoredPosition : new(place.LocalPosition.X, place.LocalPosition.Y);
        text.Append(' ', depth).Append($"{node.Name}{(node.ActiveSelf ? "" : " off")} ({at.X},{at.Y}){(place.LocalEuler.Z > 1 ? $" turned {MathF.Round(place.LocalEuler.Z)}" : "")}\n");
        var lamps = new List<Lamp>();
        node.GetComponents(lamps);
        foreach (var lamp in lamps) text.Append(' ', depth + 2).Append(lamp.ToString()).Append('\n');
        for (var i = 0; i < place.ChildCount; i++) Describe(place.GetChild(i).Node, depth + 2, text);
    }
}
