namespace Engine.Tests.Interface;

public sealed class PointerTests : IDisposable
{
    readonly UIStage stage = new();

    static readonly List<string> calls = [];

    public PointerTests() => calls.Clear();

    public void Dispose() => stage.Dispose();

    abstract class Listener : UIComponent
    {
        protected void Note(string call) => calls.Add($"{Node.Name}.{call}");
    }

    /// <summary>Records presses and clicks.</summary>
    sealed class Touchable : Listener, IPointerDown, IPointerUp, IPointerClick, IPointerEnter, IPointerExit
    {
        public void OnPointerDown(PointerEvent e) => Note("down");
        public void OnPointerUp(PointerEvent e) => Note("up");
        public void OnPointerClick(PointerEvent e) => Note("click" + (e.ClickCount > 1 ? e.ClickCount : ""));
        public void OnPointerEnter(PointerEvent e) => Note("enter");
        public void OnPointerExit(PointerEvent e) => Note("exit");
    }

    sealed class Draggable : Listener, IPotentialDrag, IBeginDrag, IDrag, IEndDrag, IPointerScroll
    {
        public void OnPotentialDrag(PointerEvent e) => Note("potential");
        public void OnBeginDrag(PointerEvent e) => Note("begin");
        public void OnDrag(PointerEvent e) => Note("drag");
        public void OnEndDrag(PointerEvent e) => Note("end");
        public void OnPointerScroll(PointerEvent e) => Note("scroll");
    }

    sealed class Target : Listener, IDrop
    {
        public void OnDrop(PointerEvent e) => Note("drop");
    }

    SceneNode Picture(string name, float x, float y, float width, float height, SceneNode? parent = null)
    {
        var node = stage.Add(name, x, y, width, height, parent);
        node.AddComponent<Image>();
        return node;
    }

    /// <summary>
    /// Builds a panel that receives presses, with a button and a list with one item. A lid covers the panel's lower half, and a sign that
    /// receives nothing lies on the button.
    /// </summary>
    void BuildPanel()
    {
        var panel = Picture("panel", 0, 0, 400, 400);
        panel.AddComponent<Touchable>();
        var button = Picture("button", 20, 20, 100, 50, panel);
        button.AddComponent<Touchable>();
        Picture("sign", 0, 0, 30, 30, button);
        var list = Picture("list", 200, 20, 100, 100, panel);
        list.AddComponent<RectMask>();
        list.AddComponent<Draggable>();
        Picture("item", 0, 50, 100, 100, list).AddComponent<Touchable>();
        var silent = Picture("silent", 20, 100, 100, 50, panel);
        silent.AddComponent<Touchable>();
        silent.AddComponent<CanvasGroup>().BlocksRaycasts = false;
        Picture("lid", 0, 300, 400, 100).AddComponent<Target>();
        stage.Step();
    }

    // The steps are d for press, m for move, u for release and w for wheel, each with a position from the upper left.
    [Theory]
    [InlineData("d 90,40 u 90,40", "panel.enter button.enter button.down button.up button.click")]
    [InlineData("d 25,25 u 110,60", "panel.enter button.enter button.down button.up button.click")] // the sign passes clicks on
    [InlineData("d 90,40 m 150,40 u 150,40", "panel.enter button.enter button.down button.exit button.up")] // the pointer left the button
    [InlineData("d 90,40 m 150,40 m 90,40 u 90,40", "panel.enter button.enter button.down button.exit button.enter button.up button.click")]
    [InlineData("d 90,120 u 90,120", "panel.enter panel.down panel.up panel.click")] // the group lets clicks through
    [InlineData("d 250,100 u 250,105", "panel.enter item.enter item.down list.potential item.up item.click")] // too short for a drag
    [InlineData("d 250,100 m 250,60 m 250,60 m 250,50 u 250,50",
        "panel.enter item.enter item.down list.potential item.exit item.up list.begin list.drag list.drag list.end")] // the list takes over, without a click
    [InlineData("d 250,30 m 250,350 u 250,350", "panel.enter panel.down list.potential panel.exit panel.up list.begin list.drag list.end lid.drop")]
    [InlineData("d 250,130 u 250,130", "panel.enter panel.down panel.up panel.click")] // the item is also here, but outside the mask
    [InlineData("d 90,350 u 90,350", "")] // the lid ignores the click, and the panel below doesn't get it
    [InlineData("m 250,100 w 250,100", "panel.enter item.enter list.scroll")]
    [InlineData("d 90,40 u 90,40 d 90,40 u 90,40", "panel.enter button.enter button.down button.up button.click button.down button.up button.click2")]
    [InlineData("d 90,40 u 90,40 d 40,60 u 40,60", "panel.enter button.enter button.down button.up button.click button.down button.up button.click")] // elsewhere
    public void Events_reach_those_they_are_meant_for(string steps, string expected)
    {
        BuildPanel();
        Play(steps);
        Assert.Equal(expected, string.Join(' ', calls));
    }

    void Play(string steps, int finger = 0)
    {
        var words = steps.Split(' ');
        for (var i = 0; i < words.Length; i += 2)
        {
            var place = words[i + 1].Split(',').Select(int.Parse).ToArray();
            var kind = words[i] switch { "d" => InputKind.PointerDown, "u" => InputKind.PointerUp, "w" => InputKind.Wheel, _ => InputKind.PointerMove };
            Input.Inject(new(kind) { Position = new(place[0], 720 - place[1]), Value = 1, PointerId = finger });
            stage.Step();
        }
    }

    [Fact]
    public void Fingers_do_not_disturb_each_other()
    {
        BuildPanel();
        Play("d 90,40", 3);
        Play("d 90,120", 5);
        Play("u 90,120", 5);
        Play("u 90,40", 3);
        Assert.Equal("panel.enter button.enter button.down panel.enter panel.down panel.up panel.click panel.exit button.up button.click button.exit panel.exit",
            string.Join(' ', calls));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Leaving_or_resizing_the_window_ends_a_press(bool leaves)
    {
        BuildPanel();
        Play("d 250,100 m 250,60");
        calls.Clear();
        if (leaves) stage.IsFocused = false;
        else stage.Resize(1300, 720);
        stage.Step();
        stage.IsFocused = true;
        stage.Resize(1280, 720);
        stage.Step();
        Play("m 250,40 m 250,100");
        Assert.DoesNotContain("list.drag", calls);
        // The release may come late or never. The next click counts either way.
        Play("u 90,40 d 90,40 u 90,40");
        Assert.Equal(["list.end", "button.click"], calls.Where(call => call.EndsWith("click") || call.StartsWith("list")));
    }

    [Fact]
    public void Widgets_answer_only_while_all_groups_above_let_them()
    {
        var panel = Picture("panel", 0, 0, 400, 400);
        var group = panel.AddComponent<CanvasGroup>();
        var node = Picture("button", 0, 0, 100, 100, panel);
        var button = node.AddComponent<Button>();
        node.AddComponent<Touchable>();
        button.Clicked += () => calls.Add("clicked");
        var caster = stage.Root.GetComponent<Raycaster>()!;

        Assert.Equal("clicked button.click", Click());
        group.Interactable = false;
        Assert.Equal("button.click", Click());
        (group.Interactable, button.Interactable) = (true, false);
        Assert.Equal("button.click", Click());
        (button.Interactable, group.Alpha) = (true, 0);
        Assert.Equal("clicked button.click", Click());
        caster.Enabled = false;
        Assert.Equal("", Click());

        string Click()
        {
            stage.Step(30);
            calls.Clear();
            Play("d 50,50 u 50,50");
            return string.Join(' ', calls.Where(call => call.Contains("click")));
        }
    }

    [Fact]
    public void A_list_of_buttons_scrolls_and_springs_back()
    {
        var view = Picture("view", 0, 0, 200, 200);
        var content = stage.Add("content", 0, 0, 200, 1000, view);
        for (var i = 0; i < 10; i++) Picture($"button {i}", 0, i * 100, 200, 100, content).AddComponent<Button>().Clicked += () => calls.Add("clicked");
        var scroll = view.AddComponent<ScrollRect>();
        scroll.Content = (RectTransform)content.Transform;
        Assert.Equal(1, scroll.VerticalPosition, 3);

        Play("d 100,150 m 100,100 m 100,50");
        Assert.Equal(100, scroll.Content.AnchoredPosition.Y, 1);
        scroll.Content.AnchoredPosition = new(0, 500);
        Play("m 100,40");
        Assert.Equal(510, scroll.Content.AnchoredPosition.Y, 1);
        Play("u 100,40");
        stage.Step(300);
        Assert.InRange(scroll.VerticalPosition, 0, 0.4f);

        // Beyond its end the list follows the finger only in part, and then returns.
        scroll.VerticalPosition = 1;
        Play("d 100,50 m 100,80 m 100,150");
        Assert.InRange(scroll.Content.AnchoredPosition.Y, -90, -30);
        Play("u 100,150");
        stage.Step(120);
        Assert.Equal(1, scroll.VerticalPosition, 3);
        // The wheel scrolls without any event for the buttons.
        scroll.Content.AnchoredPosition = new(0, 300);
        Play("w 100,100");
        stage.Step(60);
        Assert.Equal(210, scroll.Content.AnchoredPosition.Y, 1);
        Assert.Empty(calls);

        // What the wheel is turned while the list is dragged does nothing, not even afterwards.
        scroll.Inertia = false;
        Play("d 100,100 w 100,100 m 100,85 w 100,85 u 100,85");
        var dragged = scroll.Content.AnchoredPosition.Y;
        stage.Step(60);
        Assert.Equal(dragged, scroll.Content.AnchoredPosition.Y, 1);
        scroll.Inertia = true;

        // A touch stops a list that still glides.
        Play("d 100,150 m 100,100 m 100,50 u 100,50");
        Assert.NotEqual(default, scroll.Velocity);
        Play("d 100,50");
        Assert.Equal(default, scroll.Velocity);

        // On a slow machine, the list is let go in the same frame in which it was flung.
        Input.Inject(new(InputKind.PointerUp) { Position = new(100, 720 - 150) });
        stage.Step();
        Assert.NotEqual(default, scroll.Velocity);
    }
}
