/*
 * Builds a small game of one scene and a few templates, and compares what ContentNeeds reports
 * about three classes with a fixed list. Content asks for things that are there or that markers
 * create, so none of its members may be listed. Lacking asks for near misses of the same things,
 * and Signpost shows how paths work that start at a component's own node. Content and Lacking are
 * handed over only as types; their attributes are what counts.
 */
namespace Quorin.Tests;

/// <summary>Tests that everything which code asks for and the content lacks is listed, and nothing else.</summary>
public sealed class ContentNeedsTests : GameOverContent
{
    /// <summary>
    /// The details of the scene matter to the results. UIEventPrefix makes the control Back send as
    /// "TownCanvas/Back", without the Map between them. Drawer stands below an inactive node, so it
    /// can be found from TownCanvas but not by its name alone.
    /// </summary>
    public ContentNeedsTests() : base(
        ("Scenes/Town.xml", """
            <Scene>
              <Node name="TownCanvas">
                <UIEventPrefix/>
                <Node name="Map"><Node name="Back"><InputAssistant/></Node></Node>
                <Node name="Closed" active="false"><Node name="Drawer"/></Node>
                <Node name="Sign"><Signpost/></Node>
              </Node>
            </Scene>
            """),
        ("Panel.xml", """
            <Node name="Panel">
              <DispatcherNodeComponent/>
              <Node name="OkButton"><InputAssistant/> <NodeForwardComponent/></Node>
              <Node name="Title"><TagComponent/></Node>
            </Node>
            """),
        ("Bubble.xml", """<Node name="Bubble"><InputAssistant/></Node>"""),
        ("Item.xml", """<Node name="Item"><InputAssistant/> <NodeForwardComponent/></Node>"""),
        ("Hello.txt", "Hello"))
    { }

    public sealed class Signpost : ScriptComponent
    {
        /// <summary>
        /// The Signpost stands on the node Sign, which has no Board below it, so this field is
        /// listed, while "." means that node itself and is found.
        /// </summary>
        [SceneObject("./Board")] readonly SceneNode board = null!;
        [SceneObject(".")] readonly SceneNode own = null!;

        public override string ToString() => $"{board} on {own}";
    }

    /// <summary>Asks only for things that exist. Some of them are created by the markers here and in <see cref="Lacking"/>.</summary>
    sealed class Content
    {
        [SceneObject("TownCanvas/Map")] public SceneNode Map = null!;
        [SceneObject("TownCanvas/Drawer")] public SceneNode Drawer = null!;
        /// <summary>
        /// Shop is no part of the scene but is created by the marker of the next field, so the
        /// order of the fields must not matter.
        /// </summary>
        [SceneNode("TownCanvas/Shop", "Shelf")] public TagComponent Shelf = null!;
        [TemplatePool("Panel", "TownCanvas/Map", "Shop", RegisterDispatcher = true)] public SceneNode Shop = null!;
        [TemplatePool("Panel", ChildPath = "Title")] public TagComponent Title = null!;
        [SceneObject("Shop/Title")] public TagComponent FoundTitle = null!;
        /// <summary>
        /// Found only because the marker of the field Shelf creates a node of that name.
        /// </summary>
        [SceneObject("Shelf")] public TagComponent FoundShelf = null!;
        [Asset("Hello")] public string Hello = null!;

        [Handler("TownCanvas/Back")] void HandleBack(InputAssistant.Clicked msg) { }
        [Handler("TownCanvas/Bubble")] void HandleBubble(InputAssistant.PointerClicked msg) { }
        /// <summary>
        /// OkButton and Item carry a NodeForwardComponent and are therefore known by names with
        /// "./". Bubble has none and is known by its prefixed name, so Lacking asks for each the
        /// other way round.
        /// </summary>
        [Handler("./OkButton")] void HandleOk(InputAssistant.Clicked msg) { }
        [Handler("./Item")] void HandleItem(InputAssistant.Clicked msg) { }
        /// <summary>
        /// This message does not come from a control, so its name must not be looked for among the
        /// controls.
        /// </summary>
        [Handler("no control")] void Handle(SceneLoadModule.LoadStarted msg) { }
    }

    sealed class Lacking
    {
        [SceneObject("TownCanvas/Mapp")] public SceneNode Map = null!;
        [SceneObject("Drawer")] public SceneNode Drawer = null!;
        /// <summary>
        /// The node exists, but without this component, which gives another message than a missing
        /// node.
        /// </summary>
        [SceneObject("TownCanvas/Map")] public TagComponent Tag = null!;
        /// <summary>
        /// A path with "./" needs a node to start from, which a class that is no component does not
        /// have.
        /// </summary>
        [SceneObject("./Map")] public SceneNode Local = null!;
        [SceneNode("TownCanvas/Cellar", "Box")] public SceneNode Box = null!;
        [Template("Panell")] public SceneNode Panel = null!;
        /// <summary>
        /// Wrong in two ways and therefore listed twice: the template has no dispatcher component,
        /// and no node "Cellar" exists to hold it.
        /// </summary>
        [Template("Bubble", "Cellar", RegisterDispatcher = true)] public SceneNode Bubble = null!;
        [Template("Panel", ChildPath = "CancelButton")] public SceneNode Cancel = null!;
        /// <summary>
        /// There is an asset of this name, but it is a text and not a Material.
        /// </summary>
        [Asset("Hello")] public Material Hello = null!;
        [Asset("Hello")] public int Number = 0;

        [Handler("Back")] void HandleBack(InputAssistant.Clicked msg) { }
        [Handler("./Bubble")] void HandleBubble(InputAssistant.Clicked msg) { }
        [Handler("TownCanvas/OkButton")] void HandleOk(InputAssistant.Clicked msg) { }
    }

    [Fact]
    public void Only_what_is_missing_is_listed()
    {
        // The whole report is compared as one text, so a surplus line or another order fails as
        // well. The common prefix of the nested classes is cut off to keep the expected lines
        // short.
        var missing = ContentNeeds.FindMissing([typeof(Content), typeof(Lacking), typeof(Signpost)], ["Town"]);
        Assert.Equal("""
            AssetInjector.ParseAsset(): Invalid asset type: int Lacking.Number
            Lacking.Box: there is no active node "TownCanvas/Cellar" to stand below
            Lacking.Bubble: Bubble has no DispatcherNodeComponent at its top
            Lacking.Bubble: there is no active node "Cellar" to stand below
            Lacking.Cancel: Panel has no node "CancelButton"
            Lacking.Drawer: there is no active node "Drawer"
            Lacking.HandleBack: no control sends as "Back"
            Lacking.HandleBubble: no control sends as "./Bubble"
            Lacking.HandleOk: no control sends as "TownCanvas/OkButton"
            Lacking.Hello: there is no Material Hello
            Lacking.Local: only a component has something at "./Map"
            Lacking.Map: there is no active node "TownCanvas/Mapp"
            Lacking.Panel: there is no template Panell
            Lacking.Tag: "TownCanvas/Map" has no TagComponent
            Signpost.board: Scenes/TownCanvas/Sign has no SceneNode at "./Board"
            """, string.Join("\n", missing).Replace("Quorin.Tests.ContentNeedsTests.", ""));
    }
}
