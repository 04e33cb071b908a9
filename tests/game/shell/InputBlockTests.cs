/*
 * Checks the layer that stops input and may show a dark background, waiting icons, a message and a
 * button. Block and BlockWaiting raise it and a single Allow takes it down, all through static
 * calls that act on the module registered in the constructor. Input is blocked at once, while the
 * visible parts fade over time, so the tests step frames or seconds between a call and its check.
 */
namespace Varnok.Tests;

public sealed class InputBlockTests : RunningShell
{
    readonly InputBlockModule module;

    public InputBlockTests() : base(("Scenes/Shell", """
        <Scene><Node name="UIRoot" rect="true"><Canvas/>
          <Node name="InputBlockCanvas" active="false"><UIEventPrefix/><CanvasGroup/>
            <Node name="RaycastTarget"><Image/></Node> <Node name="Background"><Image color="#00000080"/></Node>
            <Node name="WaitingIcons" pos="0 40"><Node name="1"><Image/></Node><Node name="2"><Image/></Node></Node>
            <Node name="MessageText" pos="0 -40"><Text/></Node> <Node name="Button"><Node name="Text"><Text/></Node></Node>
          </Node>
        </Node></Scene>
        """)) => module = Register<InputBlockModule>();

    static RectTransform Part(string name) => (RectTransform)TransformEx.Find("UIRoot/InputBlockCanvas/" + name)!;
    /// <summary>
    /// The canvas starts inactive, so a part counts as shown only if its parents are active too.
    /// </summary>
    static bool IsShown(string name) => Part(name).Node.ActiveInHierarchy;

    [Fact]
    public void One_allow_lifts_any_number_of_blocks()
    {
        // Two blocks are raised and one Allow follows, so blocks are not counted. Style.None stops
        // input without showing anything.
        InputBlockModule.Block(null, InputBlockModule.Style.None, false);
        InputBlockModule.Block(null, InputBlockModule.Style.None, false);
        Assert.True(module.IsBlocked && IsShown("RaycastTarget") && !IsShown("Background") && !IsShown("WaitingIcons"));
        InputBlockModule.Allow(false);
        Assert.False(module.IsBlocked || IsShown("RaycastTarget"));
    }

    [Fact]
    public void A_button_goes_with_its_block_and_with_the_next_that_has_none()
    {
        InputBlockModule.BlockWaiting("slow", "Cancel");
        Seconds(0.4f);
        Assert.True(IsShown("Button"));
        InputBlockModule.Allow(false);
        Assert.False(IsShown("Button"));
        // The screen is still dark, so the next wait shows at once.
        InputBlockModule.BlockWaiting("slow", "Cancel");
        Assert.True(IsShown("Button"));
        // No Allow comes in between: the new wait replaces the old one, and having no button of
        // its own it removes the one on screen.
        InputBlockModule.BlockWaiting("slow");
        Assert.False(IsShown("Button"));
    }

    [Theory]
    [InlineData(0.2f, false)]
    [InlineData(0.4f, true)]
    public void A_wait_blocks_at_once_and_is_seen_only_if_it_is_long(float seconds, bool isSeen)
    {
        InputBlockModule.BlockWaiting();
        Assert.True(module.IsBlocked && IsShown("RaycastTarget"));
        Seconds(seconds);
        Assert.Equal((isSeen, isSeen, true), (IsShown("Background"), IsShown("WaitingIcons"), IsShown("RaycastTarget")));
        InputBlockModule.Allow(false);
        // Matters most for the 0.2 second case: 0.7 seconds after the start the wait would long be
        // visible, so Allow must also cancel a display that is still pending.
        Seconds(0.5f);
        Assert.False(module.IsBlocked || IsShown("Background") || IsShown("WaitingIcons") || IsShown("RaycastTarget"));
    }

    [Fact]
    public void Background_and_icons_come_and_go_softly()
    {
        InputBlockModule.Block(null, InputBlockModule.Style.Background | InputBlockModule.Style.Waiting, false);
        Frames(2);
        // The scene gives the background alpha 0x80, which is 128/255 or about 0.5. After two
        // frames it must lie between nothing and that value, and after 0.4 seconds it must have
        // reached it.
        Assert.InRange(Part("Background").GetComponent<Image>()!.Color.a, 0.05f, 0.49f);
        Seconds(0.4f);
        Assert.Equal(0.5f, Part("Background").GetComponent<Image>()!.Color.a, 0.01f);
        Assert.InRange(Part("WaitingIcons/1").LocalScale.X, 0.1f, 1.2f);
        InputBlockModule.Allow(false);
        // The background outlives the Allow call because it fades out first; within 0.2 seconds it
        // is gone.
        Assert.True(IsShown("Background"));
        Seconds(0.2f);
        Assert.False(IsShown("Background") || IsShown("WaitingIcons"));
    }

    [Fact]
    public void A_message_moves_the_icons_out_of_its_way_and_another_takes_its_place()
    {
        InputBlockModule.Block(null, InputBlockModule.Style.Waiting, false);
        Frames(1);
        // The scene places the icons at y 40, but without a message they move to the middle. A
        // message brings them back to 40, with the text below at -40.
        Assert.Equal(0, Part("WaitingIcons").AnchoredPosition.Y);
        InputBlockModule.Block("first", InputBlockModule.Style.Waiting, false);
        Seconds(0.2f);
        Assert.Equal((40, -40, "first"), (Part("WaitingIcons").AnchoredPosition.Y, Part("MessageText").AnchoredPosition.Y, Shown()));
        InputBlockModule.Block("second", InputBlockModule.Style.Waiting, false);
        Frames(1);
        // The old text stays while it fades, and the new one is set only after that, so one frame
        // later "first" is still there.
        Assert.Equal("first", Shown());
        Seconds(0.3f);
        Assert.Equal("second", Shown());
        InputBlockModule.Allow(false);
        Seconds(0.2f);
        Assert.False(IsShown("MessageText"));

        static string Shown() => Part("MessageText").GetComponent<Text>()!.Value;
    }
}
