/*
 * Injects pointer and key events into a scene loaded from XML and compares the log of the handlers
 * that ran, in order. A button's filter is built from the UIEventPrefix components above it and
 * its own name. Filters beginning with "./" go to the object registered on the dialog's node, the
 * others to modules such as TownMenu. Click, Press and Open do the work of a player and of the
 * game, and Step runs the frames in between.
 */
namespace Quorin.Tests;

/// <summary>Tests clicks and keys on their whole way: from the window through a scene to the handler.</summary>
public sealed class ControlTests : IDisposable
{
    /// <summary>
    /// Both buttons get the prefix TownMenuCanvas from the node that holds the UIEventPrefix. An
    /// eventName replaces the node's own name, so "Dead" sends TownMenuCanvas/Nobody, which has no
    /// handler.
    /// </summary>
    const string SCENE = """
        <Scene>
          <Node name="UIRoot" rect="true">
            <Canvas camera="Camera"/> <CanvasScaler/> <Raycaster/> <EventSystem/>
            <Node name="Camera"><Camera depth="10" orthographicSize="1"/></Node>
            <Node name="TownMenuCanvas" stretch="true">
              <Canvas/> <Raycaster/> <UIEventPrefix/>
              <Node name="Back" pos="-400 0" size="100 50"><Image/> <Button/> <InputAssistant/></Node>
              <Node name="Dead" pos="-400 200" size="100 50"><Image/> <Button/> <InputAssistant eventName="Nobody"/></Node>
            </Node>
          </Node>
        </Scene>
        """;

    /// <summary>
    /// The NodeForwardComponent on each button makes its filter local, with "./" in front. The
    /// inner prefix is called Tab though its node is Tabs, so the second button's filter is
    /// ./Tab/First.
    /// </summary>
    const string DIALOG = """
        <Node name="Dialog" size="400 300">
          <DispatcherNodeComponent/> <UIEventPrefix/>
          <Node name="OkButton" size="100 50"><Image/> <Button/> <InputAssistant/> <NodeForwardComponent/></Node>
          <Node name="Tabs" size="100 50" pos="0 100">
            <UIEventPrefix eventName="Tab"/>
            <Node name="First" size="100 50"><Image/> <Button/> <InputAssistant/> <NodeForwardComponent/></Node>
          </Node>
        </Node>
        """;

    readonly string folder = Directory.CreateTempSubdirectory("content").FullName;
    readonly List<string> heard = [];
    readonly EngineHost host;
    readonly SceneNode canvas;

    public ControlTests()
    {
        Directory.CreateDirectory(Path.Combine(folder, "Scenes"));
        File.WriteAllText(Path.Combine(folder, "Scenes/Town.xml"), SCENE);
        File.WriteAllText(Path.Combine(folder, "Dialog.xml"), DIALOG);
        var options = new HostOptions { Headless = true, PersistentFolder = Path.Combine(folder, "data") };
        options.ContentFolders.Add(folder);
        options.Assemblies.Add(typeof(GameSystem).Assembly);
        host = new EngineHost(options);
        GameSystem.Initialize();
        host.LoadFirstScene("Town");
        canvas = SceneNode.Find("TownMenuCanvas")!;
    }

    public void Dispose()
    {
        GameSystem.Cleanup();
        host.Dispose();
        Directory.Delete(folder, true);
    }

    sealed class TownMenu(List<string> heard) : Module
    {
        [Handler("TownMenuCanvas/Back")] void HandleBack(InputAssistant.Clicked msg) => heard.Add($"menu: {msg.SceneNode.Name}");
        /// <summary>
        /// Has no filter, so it runs for each click that reaches the modules, after the handler for
        /// the exact path. Clicks inside a dialog don't get here.
        /// </summary>
        [Handler] void HandleAny(InputAssistant.Clicked msg) => heard.Add($"menu hears {msg.Filter}");
        [Handler(KeyCode.Escape)] void HandleEscape(InputModule.KeyDowned msg) => heard.Add($"down {(int)(KeyCode)msg.Filter!}");
        [Handler(KeyCode.Escape)] void HandleEscape(InputModule.KeyUpped msg) => heard.Add($"up {(int)(KeyCode)msg.Filter!}");
    }

    sealed class OpenDialog(string name, List<string> heard)
    {
        [Handler("./OkButton")] void HandleOk(InputAssistant.Clicked msg) => heard.Add($"{name}: {msg.SceneNode.Name}");
        [Handler("./Tab/First")] void HandleTab(InputAssistant.Clicked msg) => heard.Add($"{name}: {msg.Filter}");
        /// <summary>
        /// Local limits this to clicks from the object's own dialog; without a filter it hears
        /// every button there.
        /// </summary>
        [Handler(Local = true)] void HandleAny(InputAssistant.Clicked msg) => heard.Add($"{name} ticks");
    }

    [Fact]
    public void Clicks_reach_the_menu_by_path_and_each_dialog_by_itself()
    {
        GameSystem.RegisterModule(new TownMenu(heard), null, ModulePriority.Default);
        // The dialogs are 400 wide and 420 apart, so neither covers the buttons of the other.
        var (left, right) = (Open("left", 0), Open("right", 420));
        Step();

        Click(canvas, "Back");
        Click(left, "OkButton");
        Click(right, "First");
        Assert.Equal(["menu: Back", "menu hears TownMenuCanvas/Back", "left: OkButton", "left ticks", "right: ./Tab/First", "right ticks"], heard);

        // A button that is moved to another dialog sends its clicks there.
        heard.Clear();
        var moved = left.Transform.FindBelow("OkButton")!;
        // The new name lets Click tell the button from the right dialog's own OkButton. The
        // handler for "./OkButton" still hears it: the filter keeps the name from before, while
        // the receiving dialog follows the new parent.
        moved.Name = "Moved";
        // Keeping the world position leaves the button where it was, clear of the right dialog's
        // controls.
        moved.SetParent(right.Transform, keepWorld: true);
        Click(right, "Moved");
        Assert.Equal(["right: Moved", "right ticks"], heard);

        heard.Clear();
        canvas.Transform.FindBelow("Back")!.GetComponent<Button>()!.Interactable = false;
        Click(canvas, "Back");
        Assert.Empty(heard);
    }

    [Fact]
    public void A_template_knows_its_filters_before_it_is_placed()
    {
        var controls = new List<InputAssistant>();
        // Reads the components from the loaded template itself, which no scene holds and no frame
        // has run.
        Resources.Load<SceneNode>("Dialog")!.GetComponentsInChildren(controls, inactiveToo: true);
        Assert.Equal(["./OkButton", "./Tab/First"], controls.Select(control => control.BuildMessageFilter()));

        var tab = controls[1];
        // Without the hierarchy the Tab part falls away, and without ToLocal the "./" does too.
        tab.UseHierarchyPrefix = false;
        Assert.Equal("./First", tab.BuildMessageFilter());
        tab.GetComponent<NodeForwardComponent>()!.ToLocal = false;
        Assert.Equal("First", tab.BuildMessageFilter());
    }

    [Fact]
    public void The_listing_shows_buttons_that_nobody_handles()
    {
        GameSystem.RegisterModule(new TownMenu(heard), null, ModulePriority.Default);
        Open("dialog", 0);
        Step();
        // The number counts handlers for the exact filter. TownMenu's handler without a filter is
        // left out, or Back would show 2 and Dead would not be reported.
        Assert.Equal("""
            UIRoot/TownMenuCanvas/Back               TownMenuCanvas/Back  1
            UIRoot/TownMenuCanvas/Dead               TownMenuCanvas/Nobody  NO HANDLER
            UIRoot/TownMenuCanvas/dialog/OkButton    ./OkButton  1
            UIRoot/TownMenuCanvas/dialog/Tabs/First  ./Tab/First  1

            """, ControlListing.Dump());
    }

    [Fact]
    public void A_held_key_reports_once_and_a_missed_release_frees_it()
    {
        var input = new InputModule();
        input.RegisterKey(KeyCode.Escape);
        // A key can be registered once; repeating it is refused.
        Assert.False(input.RegisterKey(KeyCode.Escape));
        GameSystem.RegisterModule(input, null, ModulePriority.Early);
        GameSystem.RegisterModule(new TownMenu(heard), null, ModulePriority.Default);

        Press(InputKind.KeyDown);
        // The key stays down for five more frames, which must not repeat the message.
        Step(5);
        Assert.Equal(["down 27"], heard);
        Press(InputKind.KeyUp);
        Assert.Equal(["down 27", "up 27"], heard);

        heard.Clear();
        Press(InputKind.KeyDown);
        // The release happens while key input is off. By the next press "up 27" has been reported
        // all the same; otherwise the key would still count as held and that press would go
        // unheard.
        input.EnableKeyInput = false;
        Press(InputKind.KeyUp);
        Step();
        input.EnableKeyInput = true;
        Step();
        Press(InputKind.KeyDown);
        Assert.Equal(["down 27", "up 27", "down 27"], heard);
    }

    SceneNode Open(string name, float x)
    {
        var node = EngineObject.Instantiate(Resources.Load<SceneNode>("Dialog")!, canvas.Transform);
        node.Name = name;
        ((RectTransform)node.Transform).AnchoredPosition = new Vector2(x, 0);
        // Each copy gets a handler object of its own, which is how two dialogs with equal filters
        // are told apart.
        Assert.True(DispatcherNodeComponent.Register(node, new OpenDialog(name, heard)));
        return node;
    }

    void Click(SceneNode below, string name)
    {
        // Input arrives in screen coordinates, so the control's world position goes through the
        // scene's camera first.
        var point = SceneNode.Find("Camera")!.GetComponent<Camera>()!.WorldToScreen(below.Transform.FindBelow(name)!.Position);
        var place = new Vector2(point.X, point.Y);
        Input.Inject(new InputEvent(InputKind.PointerDown) { Position = place });
        // Press and release fall into separate frames, as with a real pointer.
        Step();
        Input.Inject(new InputEvent(InputKind.PointerUp) { Position = place });
        Step();
    }

    void Press(InputKind kind)
    {
        Input.Inject(new InputEvent(kind) { Key = KeyCode.Escape });
        Step();
    }

    void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
        {
            // The host takes in the injected events first, so the framework's update sees the
            // input of the same frame.
            host.Step();
            GameSystem.Update();
        }
    }
}
