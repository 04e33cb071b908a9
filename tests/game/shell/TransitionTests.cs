/*
 * Checks screen transitions on two levels: TransitionModule, which animates a material on a
 * full-screen image, and TransitionManager, which joins cover, action and uncover into one
 * sequence. Each test starts a transition, lets frames pass, and compares the trace of Started,
 * Switched and Ended messages, the canvas or the material. State Out means that the screen is
 * covered, In that it is free.
 */
namespace Varnok.Tests;

public sealed class TransitionTests : RunningShell
{
    readonly TransitionModule module;

    /// <summary>
    /// The four materials share one stub shader, because the tests read the values that are set on
    /// a material and not the pixels.
    /// </summary>
    public TransitionTests() : base(
        ("Scenes/Shell", """
            <Scene><Node name="UIRoot" rect="true" size="1920 1080"><Canvas/>
              <Node name="TransitionCanvas" stretch="true" active="false"><UIEventPrefix/>
                <Node name="FullScreenImage" stretch="true"><Image/></Node>
                <Node name="NoticeText" active="false"><Text/></Node>
                <Node name="IllustrationBoard" stretch="true" active="false"><Node name="IllustrationNotice"/></Node>
              </Node>
              <Node name="InputBlockCanvas" active="false"><UIEventPrefix/><CanvasGroup/>
                <Node name="RaycastTarget"><Image/></Node> <Node name="Background"><Image color="#00000080"/></Node>
                <Node name="WaitingIcons" pos="0 40"><Node name="1"><Image/></Node></Node>
                <Node name="MessageText" pos="0 -40"><Text/></Node> <Node name="Button"><Node name="Text"><Text/></Node></Node>
              </Node>
            </Node></Scene>
            """),
        ("Shaders/FX/Any.frag", """
            //! color _Color 0 0 0 0
            //! float _Period 0.4
            vec4 Pixel() { return _Color; }
            """),
        ("FX/Transition/Mat_Fade", "<Material shader=\"FX/Any\"/>"), ("FX/Transition/Mat_FocusCurtain", "<Material shader=\"FX/Any\"/>"),
        ("FX/Transition/Mat_PointCurtain", "<Material shader=\"FX/Any\"/>"), ("FX/Transition/Mat_PatternSwipe", "<Material shader=\"FX/Any\"/>"))
    {
        module = Register<TransitionModule>();
        GameSystem.Dispatcher.RegisterHandler<TransitionModule.Started>(Note);
        GameSystem.Dispatcher.RegisterHandler<TransitionModule.Switched>(Note);
        GameSystem.Dispatcher.RegisterHandler<TransitionModule.Ended>(Note);
    }

    static SceneNode Canvas => TransformEx.Find("UIRoot/TransitionCanvas")!.Node;
    /// <summary>
    /// Looked up at each use, since another transition may put another material on the image. It
    /// needs a transition to have begun.
    /// </summary>
    static Material Shown => TransformEx.Find("UIRoot/TransitionCanvas/FullScreenImage")!.GetComponent<Image>()!.Material!;

    /// <summary>
    /// The line holds the state at the moment of the message. Started still shows the state that
    /// the transition leaves, so a fade that covers gives "Started Fade In"; Ended shows the new
    /// state, with None as the transition.
    /// </summary>
    void Note(TransitionModule.TransitionMessageBase msg) => Trace.Add($"{msg.GetType().Name} {msg.Transition} {msg.State}");

    [Fact]
    public void A_fade_covers_the_screen_until_another_one_uncovers_it()
    {
        TransitionModule.FadeOut(0.6f);
        Seconds(0.3f);
        // Halfway through 0.6 seconds the cover is about half opaque.
        Assert.InRange(Shown.Color.a, 0.4f, 0.6f);
        Seconds(0.4f);
        Assert.Equal(("Started Fade In, Ended None Out", true), (Told(), Canvas.ActiveSelf));
        TransitionModule.FadeIn(0.6f);
        Seconds(0.7f);
        // The canvas is switched off once the screen is free, while a finished cover keeps it on.
        Assert.Equal(("Started Fade Out, Ended None In", false), (Told(), Canvas.ActiveSelf));
    }

    [Fact]
    public void Out_and_in_again_tells_of_the_moment_between()
    {
        TransitionModule.Focus(TransitionDirection.OutIn, 1, Vector2.Zero);
        Seconds(1.2f);
        Assert.Equal("Started Focus In, Switched Focus Out, Ended None In", Told());
    }

    [Fact]
    public void A_new_one_takes_the_place_of_one_that_runs()
    {
        TransitionModule.FadeOut(1);
        Seconds(0.2f);
        // The fade is cut off after 0.2 of its 1 second. It sends no Ended, and the swipe's
        // Started shows On, the state of a transition under way.
        TransitionModule.PatternSwipe(TransitionDirection.Out, 0.2f);
        Seconds(2);
        Assert.Equal("Started Fade In, Started PatternSwipe On, Ended None Out", Told());
    }

    /// <summary>
    /// The corners lie at -1 and 1 on both axes. From the middle each is sqrt(1 + 1) = 1.414 away;
    /// from (1, 1) the farthest is (-1, -1), at sqrt(4 + 4) = 2.828.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 1.414f)]
    [InlineData(1, 1, 2.828f)]
    public void The_circle_begins_at_the_farthest_corner(float x, float y, float radius) =>
        Assert.Equal(radius, TransitionModule.CalculateMaxRadius(new(x, y)), 0.001f);

    [Theory]
    [InlineData(TransitionDirection.Out, "<0, 1, 1, -1>")]
    [InlineData(TransitionDirection.In, "<1, -1, 0, 1>")]
    public void Patches_come_to_cover_and_go_to_uncover(TransitionDirection direction, string expected)
    {
        TransitionModule.PatternSwipe(direction, 0.5f);
        // Read before any frame has run, so the direction must be on the material as soon as the
        // call returns.
        Assert.Equal(expected, $"{Shown.GetVector("_InOutArg")}");
    }

    [Fact]
    public void No_time_at_all_still_ends()
    {
        TransitionModule.Focus(TransitionDirection.Out, 0, Vector2.Zero);
        Frames(3);
        Assert.Equal(TransitionState.Out, module.State);
        // A division by the duration of zero would leave infinity or NaN in the material, which
        // IsFinite rejects.
        Assert.True(float.IsFinite(Shown.GetVector("_RadiusSqr").Z));
    }

    [Fact]
    public void The_manager_covers_acts_in_the_dark_and_uncovers()
    {
        // The lambda reads the state when it is called, so "act Out" in the trace proves that the
        // action ran under full cover.
        var whole = Chore.Execute(TransitionManager.PlayTransition(TransitionType.Point, () => Trace.Add($"act {module.State}"), true, 0.5f));
        Seconds(0.5f);
        // The screen is not yet fully covered, and until then the dark time is 0.
        Assert.Equal(0, TransitionManager.GetDarkElapsedTime());
        Seconds(0.5f);
        // One second after the call, 0.2 to 0.4 seconds of dark mean that the cover was complete
        // after 0.6 to 0.8 seconds.
        Assert.InRange(TransitionManager.GetDarkElapsedTime(), 0.2f, 0.4f);
        Seconds(1);
        Assert.Equal("Started Point In, Ended None Out, act Out, Started Point Out, Ended None In", Told());
        Assert.True(whole.IsDone && !TransitionManager.OnTransition);
    }

    [Fact]
    public void Nobody_waits_for_a_cover_that_does_not_move()
    {
        var cover = Chore.Execute(TransitionManager.TransitionOn(TransitionType.None, false));
        Frames(3);
        // With type None the chore is done within three frames, but the transition counts as on
        // until TransitionOff.
        Assert.True(cover.IsDone && TransitionManager.OnTransition);
        TransitionManager.TransitionOff();
        Seconds(1);
        Assert.Equal(TransitionState.In, module.State);
    }

    [Fact]
    public void Uncovering_lifts_the_block_that_came_with_the_cover_and_no_other()
    {
        var block = Register<InputBlockModule>();
        Chore.Execute(TransitionManager.TransitionOnWithInputBlock(null, TransitionType.Fade, false));
        Seconds(1);
        Assert.True(block.IsBlocked);
        TransitionManager.TransitionOff();
        // No frame runs after TransitionOff, so the block is lifted in the call itself.
        Assert.False(block.IsBlocked);

        // This block is set apart from the cover, so TransitionOff at the same point of the
        // sequence has to leave it alone.
        InputBlockModule.Block(null, InputBlockModule.Style.None, false);
        Chore.Execute(TransitionManager.TransitionOn(TransitionType.Fade, false));
        Seconds(1);
        TransitionManager.TransitionOff();
        Assert.True(block.IsBlocked);
    }
}
