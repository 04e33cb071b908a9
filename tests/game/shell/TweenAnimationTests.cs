/*
 * Checks that TweenAnimation moves, fades and shakes a node as its Data says, and in which order
 * it calls back. Slide builds the common case, a move from the origin to (10, 10, 5) whose
 * callbacks write to Trace; the tests change single fields, run the tween as a chore and let
 * frames of 0.02 seconds pass. Results are read from the trace or from the node itself.
 */
namespace Varnok.Tests;

public sealed class TweenAnimationTests : RunningShell
{
    readonly Transform tr;

    public TweenAnimationTests() : base(("Scenes/Shell", "<Scene><Node name='Thing'/></Scene>")) => tr = SceneNode.Find("Thing")!.Transform;

    TweenAnimation.Data Slide(float duration, float delay = 0) => new()
    {
        AnimType = TweenAnimation.AnimationType.Position,
        Tr = tr,
        PositionTo = new Vector3(10, 10, 5),
        Duration = duration,
        Delay = delay,
        FuncOnStart = () => Trace.Add("start"),
        UpdateFunc = () => Trace.Add($"{tr.LocalPosition.X:0.#}"),
        FuncOnEnd = () => Trace.Add("end"),
    };

    /// <summary>
    /// In the last case a frame is a quarter of the duration, so X would grow by 2.5 each time. The
    /// values 0, 5, 7.5 and 10 show that the missed step is 2.5 and that the tween catches up
    /// instead of ending later.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, "start, 10, end")]                             // all in the first step
    [InlineData(0, 0.1f, 0.08f, "")]
    [InlineData(0, 0.1f, 0.16f, "start, 10, end")]
    [InlineData(0.08f, 0, 0.2f, "start, 0, 5, 7.5, 10, end")]        // it begins between two frames and misses one
    public void It_runs_from_start_to_end(float duration, float delay, float after, string expected)
    {
        Chore.Execute(TweenAnimation.Play(Slide(duration, delay)));
        Seconds(after);
        Assert.Equal(expected, Told());
    }

    [Fact]
    public void Places_overshoot_and_opacity_does_not()
    {
        var group = tr.Node.AddComponent<CanvasGroup>();
        var (farthest, most) = (0f, 0f);
        var tween = Slide(0.4f);
        tween.AnimType |= TweenAnimation.AnimationType.Alpha;
        (tween.CanvasGroup, tween.AlphaTo, tween.EasingFunc) = (group, 0.5f, Easing.BackOut);
        // Replaces the callback that writes to the trace and keeps the highest value of each,
        // since the overshoot is gone again by the end.
        tween.UpdateFunc = () => (farthest, most) = (Math.Max(farthest, tr.LocalPosition.X), Math.Max(most, group.Alpha));
        Chore.Execute(TweenAnimation.Play(tween));
        Seconds(0.5f);
        // BackOut runs past its target before it settles, so X must go beyond 10, while the
        // opacity with the same curve must stop at 0.5.
        Assert.InRange(farthest, 10.5f, 12);
        Assert.Equal(0.5f, most);
        Assert.Equal(new Vector3(10, 10, 5), tr.LocalPosition);
    }

    /// <summary>
    /// At half time QuadOut gives 0.75 and QuadIn 0.25, hence 7.5 and 2.5; Z has no curve then and
    /// stays at 0. With X's curve alone all axes move evenly, to half of (10, 10, 5).
    /// </summary>
    [Theory]
    [InlineData(true, true, "7.5 2.5 0")]
    [InlineData(true, false, "5 5 2.5")]    // a single curve is ignored
    public void Each_axis_may_have_its_curve(bool hasX, bool hasY, string halfWay)
    {
        var tween = Slide(0.2f);
        if (hasX) tween.EasingFuncX = Easing.QuadOut;
        if (hasY) tween.EasingFuncY = Easing.QuadIn;
        tween.UpdateFunc = null;
        Chore.Execute(TweenAnimation.Play(tween));
        Seconds(0.1f);
        var place = tr.LocalPosition;
        Assert.Equal(halfWay, $"{place.X:0.#} {place.Y:0.#} {place.Z:0.#}");
    }

    [Fact]
    public void Shaking_stays_in_its_bounds_and_ends_where_it_began()
    {
        tr.LocalPosition = new Vector3(3, 4, 0);
        var tween = new TweenAnimation.Data
        {
            AnimType = TweenAnimation.AnimationType.ShakePosition | TweenAnimation.AnimationType.ShakeRotation,
            Tr = tr, ShakePositionAmount = 5, ShakeRotationAmount = 10, Duration = 0.5f,
        };
        var moved = false;
        tween.UpdateFunc = () =>
        {
            // X may go as far as twice the amount to either side: 3 - 10 = -7 and 3 + 10 = 13. Y
            // does not shake.
            Assert.InRange(tr.LocalPosition.X, -7, 13);
            Assert.Equal(4, tr.LocalPosition.Y);
            // Adding 180 keeps small negative angles in one range: -10, which may read as 350,
            // becomes 170. The limits allow 0.1 degrees for rounding.
            Assert.InRange((tr.LocalEuler.Z + 180) % 360, 169.9f, 190.1f);
            // Without this, a tween that never shakes would pass too.
            moved |= tr.LocalPosition.X != 3;
        };
        Chore.Execute(TweenAnimation.Play(tween));
        Seconds(0.6f);
        Assert.True(moved);
        Assert.Equal((new Vector3(3, 4, 0), Quaternion.Identity), (tr.LocalPosition, tr.LocalRotation));
    }

    [Fact]
    public void A_cancelled_group_stops_as_a_whole()
    {
        // The third slide waits 0.3 seconds and has not begun when the group is cancelled at 0.2,
        // so its "start" must not come either.
        var chore = TweenAnimation.CreateChore([Slide(0.4f), Slide(0.4f), Slide(0.1f, 0.3f)]);
        chore.Execute();
        Seconds(0.2f);
        // Empties the trace, so that the check below sees only what happens after the cancel.
        Told();
        chore.Cancel();
        var place = tr.LocalPosition;
        Seconds(1);
        Assert.Equal("", Told());
        Assert.Equal(place, tr.LocalPosition);
    }
}
