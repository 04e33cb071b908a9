/*
 * Checks buttons, input fields, toggles, sliders and scrollbars by feeding them raw input, as a
 * user would. Widget puts a component on a node with an Image, and Click, Drag and Press inject
 * events and step the stage so that they are handled. Results are read from the widgets or from
 * the list of what their events reported. A field must be clicked before it takes keys or text.
 */
namespace Engine.Tests.Interface;

public sealed class WidgetTests : IDisposable
{
    readonly UIStage stage = new();
    readonly List<string> heard = [];

    public void Dispose() => stage.Dispose();

    T Widget<T>(string name, float x, float y, float width = 100, float height = 40) where T : Component
    {
        var node = stage.Add(name, x, y, width, height);
        node.AddComponent<Image>();
        return node.AddComponent<T>();
    }

    void Click(float x, float y) => Drag(x, y, x, y);

    /// <summary>
    /// Input counts from the lower edge and the tests from the upper one, hence 720 - y. Each event
    /// gets a frame of its own, so press, move and release are handled one after the other.
    /// </summary>
    void Drag(float x, float y, float toX, float toY)
    {
        Input.Inject(new(InputKind.PointerDown) { Position = new(x, 720 - y) });
        stage.Step();
        Input.Inject(new(InputKind.PointerMove) { Position = new(toX, 720 - toY) });
        stage.Step();
        Input.Inject(new(InputKind.PointerUp) { Position = new(toX, 720 - toY) });
        stage.Step();
    }

    void Press(KeyCode key)
    {
        Input.Inject(new(InputKind.KeyDown) { Key = key });
        Input.Inject(new(InputKind.KeyUp) { Key = key });
        stage.Step();
    }

    // The selection starts in the middle of a cross. "far" is straight ahead, "near" a little to the side, and "covered" is under a panel.
    [Theory]
    [InlineData(KeyCode.Up, "up")]
    [InlineData(KeyCode.Right, "near")]
    [InlineData(KeyCode.Left, "middle")]
    [InlineData(KeyCode.Down, "off, so field")]
    public void Arrow_keys_lead_to_the_next_widget_in_reach(KeyCode key, string expected)
    {
        Widget<Button>("middle", 400, 300);
        Widget<Button>("up", 400, 100);
        Widget<Button>("far", 900, 300);
        // This one is 200 ahead and 20 aside, and must win over "far", which is 500 straight
        // ahead.
        Widget<Button>("near", 600, 320);
        Widget<Button>("off", 400, 400).Interactable = false;
        Widget<InputField>("off, so field", 400, 500);
        Widget<Button>("covered", 200, 300);
        // Added last, the panel lies on top of "covered". That leaves nothing to reach on the
        // left, so the selection stays where it is.
        stage.Add("panel", 150, 250, 200, 200).AddComponent<Image>();
        Click(450, 320);
        Press(key);
        Assert.Equal(expected, EventSystem.Current!.Selected!.Name);
    }

    [Theory]
    [InlineData(ContentType.Any, "a-1.5 é", "a-1.5 é")]
    [InlineData(ContentType.Integer, "a-1.5-", "-15")]
    [InlineData(ContentType.Decimal, "1.5.2x", "1.52")]
    public void A_field_takes_what_fits_it_and_reports_the_end(ContentType content, string typed, string expected)
    {
        var field = Widget<InputField>("field", 0, 0);
        field.Content = content;
        field.EditEnded += text => heard.Add(text);
        // If the right arrow key moved the selection out of the field, it would land here and the
        // Backspace would miss the text.
        Widget<Button>("beside", 200, 0);
        Input.Inject(new(InputKind.Text) { Text = "before it was chosen" });
        stage.Step();
        Click(50, 20);
        Input.Inject(new(InputKind.Text) { Text = typed });
        stage.Step();
        Assert.Equal(expected, field.Text);

        // The caret is already at the end, so this changes nothing. Left then puts it before the
        // last character, and Backspace removes the one before that: "-15" becomes "-5".
        Press(KeyCode.Right);
        Press(KeyCode.Left);
        Press(KeyCode.Backspace);
        Press(KeyCode.Return);
        Assert.Equal([expected.Remove(expected.Length - 2, 1)], heard);

        // Escape restores the old text, and a click beside the field also ends the editing.
        Click(50, 20);
        Press(KeyCode.Backspace);
        Press(KeyCode.Escape);
        Assert.Equal(heard[0], heard[1]);
        Click(50, 20);
        Click(500, 500);
        Assert.Equal(3, heard.Count);
    }

    /// <summary>
    /// The length counts UTF-16 units, of which the emoji takes two. After "ab" only one is left,
    /// so it is dropped whole, while "a😀" fills the three exactly. Assigned and typed text must
    /// obey the same rule.
    /// </summary>
    [Theory]
    [InlineData("abcd", "abc")]
    [InlineData("ab😀", "ab")]
    [InlineData("a😀b", "a😀")]
    public void A_field_that_is_full_holds_no_half_letter(string text, string expected)
    {
        var field = Widget<InputField>("field", 0, 0);
        field.MaxLength = 3;
        field.Text = text;
        Assert.Equal(expected, field.Text);

        field.Text = "";
        Click(50, 20);
        Input.Inject(new(InputKind.Text) { Text = text });
        stage.Step();
        Assert.Equal(expected, field.Text);
    }

    [Fact]
    public void A_field_scrolls_a_long_text_with_its_caret()
    {
        const string Letters = "abcdefghijklmnopqrstuvwxyz";
        var field = Widget<InputField>("field", 0, 0);
        var label = field.Label = stage.Add("label", 0, 0, 100, 40).AddComponent<Text>();
        // The label lies over the field as a sibling and would otherwise catch the clicks.
        label.RaycastTarget = false;
        label.Align = TextAlign.MiddleLeft;
        field.Text = Letters;
        var beginning = label.Value;
        Assert.StartsWith("abc", beginning);
        Assert.InRange(label.PreferredWidth, 60, 100);

        Click(1, 20);
        Press(KeyCode.Delete);
        Assert.Equal(Letters[1..], field.Text);

        Press(KeyCode.End);
        var end = label.Value;
        Assert.EndsWith("xyz", end);
        Assert.InRange(label.PreferredWidth, 60, 100);
        Press(KeyCode.Left);
        Assert.Equal(end, label.Value);

        // The click must find the first visible letter of the scrolled text, not of the whole
        // text, so Delete removes the first letter of what the label shows.
        Click(1, 20);
        Press(KeyCode.Delete);
        Assert.Equal(Letters[1..].Replace(end, end[1..]), field.Text);

        Press(KeyCode.Escape);
        Assert.Equal(beginning, label.Value);
    }

    [Fact]
    public void One_toggle_of_a_group_is_on()
    {
        var group = Widget<ToggleGroup>("group", 0, 500);
        var toggles = Enumerable.Range(0, 3).Select(i => Widget<Toggle>(i.ToString(), 0, i * 50)).ToList();
        foreach (var toggle in toggles)
        {
            toggle.Group = group;
            toggle.Changed += on => heard.Add(toggle.Name + (on ? "+" : "-"));
        }
        Click(50, 20);
        Click(50, 120);
        // A click on the toggle that is on must not switch it off, or the group would have none.
        Click(50, 120);
        // This also switches off the third toggle, and neither of the two reports it.
        toggles[1].SetQuietly(true);
        Assert.Equal("0+ 0- 2+", string.Join(' ', heard));
        Assert.Equal("False True False", string.Join(' ', toggles.Select(toggle => toggle.IsOn)));
    }

    [Fact]
    public void A_slider_follows_the_finger_within_its_limits()
    {
        var slider = Widget<Slider>("slider", 100, 0, 200);
        (slider.Min, slider.Max, slider.WholeNumbers) = (10, 20, true);
        slider.Changed += value => heard.Add(value.ToString());
        // The press is at (140 - 100) / 200 = 0.2 of the range, which gives 12, and the move far
        // beyond the end stops at 20. Setting 20 again reports nothing.
        Drag(140, 20, 900, 20);
        slider.Value = 20;
        slider.Value = 12.4f;
        Assert.Equal("12 20 12", string.Join(' ', heard));
    }

    [Fact]
    public void A_scrollbar_is_held_where_it_was_touched()
    {
        var bar = Widget<Scrollbar>("bar", 0, 0);
        (bar.Size, bar.Value) = (0.5f, 0.5f);
        // The handle is 50 wide and has 50 to travel, so it covers 25 to 75 and the press at 30
        // grabs it. Moving by 20 adds 20 / 50 = 0.4 to the value.
        Drag(30, 20, 50, 20);
        Assert.Equal(0.9f, bar.Value, 0.01f);
        // A press beside the handle brings its middle there.
        Click(20, 20);
        Assert.Equal(0, bar.Value);
    }

    [Fact]
    public void A_button_that_sleeps_while_it_is_held_wakes_as_usual()
    {
        var button = Widget<Button>("button", 0, 0);
        button.PressedDepth = 3;
        var label = stage.Add("label", 5, 5, 20, 20, button.Node);
        Input.Inject(new(InputKind.PointerDown) { Position = new(50, 700) });
        stage.Step();
        Assert.Equal("5 8 20 20", UIStage.PlaceOf(label));
        // No frame runs between these calls and the check, so the label must return from its
        // pressed depth at once.
        button.Node.SetActive(false);
        button.Node.SetActive(true);
        Assert.Equal("5 5 20 20", UIStage.PlaceOf(label));
    }
}
