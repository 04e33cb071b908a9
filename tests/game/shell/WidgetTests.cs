namespace Varnok.Tests;

/// <summary>Tests what buttons and toggles look like after they were hidden.</summary>
public sealed class WidgetTests() : RunningShell(("Scenes/Shell", """
    <Scene><Node name="UIRoot" rect="true"><Canvas/>
      <Node name="Play"><Button/><PressBounce/></Node>
      <Node name="Music"><Toggle/><ToggleKnob knob="./Knob" travel="48"/><Node name="Knob"/></Node>
    </Node></Scene>
    """))
{
    /// <summary>A dialog may close before the press has ended, or long after the button has become small.</summary>
    [Theory]
    [InlineData(0.04f)]
    [InlineData(0.3f)]
    public void A_button_that_is_hidden_while_it_is_held_comes_back_in_its_own_size(float seconds)
    {
        var button = TransformEx.Find("UIRoot/Play")!;
        Frames(1);
        button.GetComponent<PressBounce>()!.OnPointerDown(new PointerEvent());
        Seconds(seconds);
        Assert.InRange(button.LocalScale.X, 0.9f, 0.99f);
        button.SetActive(false);
        button.SetActive(true);
        Seconds(0.3f);
        Assert.Equal(1, button.LocalScale.X, 0.001f);
    }

    /// <summary>A tap on a touchpad is over before the button has become any smaller.</summary>
    [Theory]
    [InlineData(0), InlineData(1), InlineData(2)]
    public void A_button_comes_back_to_its_own_size_however_short_the_click_was(int frames)
    {
        var button = TransformEx.Find("UIRoot/Play")!;
        Frames(1);
        var bounce = button.GetComponent<PressBounce>()!;
        bounce.OnPointerDown(new PointerEvent());
        Frames(frames);
        bounce.OnPointerUp(new PointerEvent());
        Seconds(0.5f);
        Assert.Equal(1, button.LocalScale.X, 0.001f);
    }

    [Fact]
    public void A_toggle_that_was_set_while_it_was_hidden_shows_it()
    {
        var toggle = TransformEx.Find("UIRoot/Music")!.GetComponent<Toggle>()!;
        toggle.SetQuietly(false);
        Frames(1);
        toggle.SetActive(false);
        toggle.SetQuietly(true);
        toggle.SetActive(true);
        Assert.Equal(48, TransformEx.Find("UIRoot/Music/Knob")!.GetComponent<RectTransform>()!.AnchoredPosition.X);
    }
}
