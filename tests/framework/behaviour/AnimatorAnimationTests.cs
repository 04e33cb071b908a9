/*
 * Plays clips through AnimatorAnimation on the node Box and reads the result as the height of its
 * child Lid. Frames steps the host and returns the rounded height after each frame as one string,
 * so that blends, delays and fades can be compared frame by frame. Names of completed clips gather
 * in heard through OnPlayCompleted and, in one test, also through messages to an Ear.
 */
namespace Quorin.Tests;

/// <summary>Tests with two clips of half a second that put a node at the heights 10 and 30. A frame lasts an eighth of a clip.</summary>
public sealed class AnimatorAnimationTests : RunningFramework
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("clips");
    readonly EngineHost host;
    readonly Transform lid;
    readonly AnimatorAnimation player;
    readonly AnimationClip low, high;
    readonly List<string> heard = [];

    public AnimatorAnimationTests()
    {
        File.WriteAllText(Path.Combine(folder.FullName, "Box.xml"), """
            <Controller default="Low">
              <State name="Low" length="0.5"><Curve path="Lid" member="pos.y" keys="0:10 0.5:10"/></State>
              <State name="High" length="0.5"><Curve path="Lid" member="pos.y" keys="0:30 0.5:30"/></State>
              <State name="Once" length="0.5"><Event time="0" function="OnEvent" text="up"/><Event time="0.25" function="OnEvent" text="down"/></State>
              <State name="Round" length="0.5" loop="true"><Event time="0" function="OnEvent" text="up"/><Event time="0.25" function="OnEvent" text="down"/></State>
            </Controller>
            """);
        // The clips have to be on disk before they are loaded below, where their order follows
        // that of the State elements: Low is 0, High is 1.
        host = new(new HostOptions { Headless = true, ContentFolders = { folder.FullName } });
        var clips = Resources.Load<AnimatorController>("Box")!.Clips;
        low = clips[0];
        high = clips[1];
        var box = new SceneNode("Box");
        lid = new SceneNode("Lid").Transform;
        lid.SetParent(box.Transform, false);
        box.AddComponent<Animator>();
        player = box.AddComponent<AnimatorAnimation>();
        player.OnPlayCompleted = info => heard.Add(info.Clip.Name);
    }

    public override void Dispose()
    {
        base.Dispose();
        host.Dispose();
        folder.Delete(recursive: true);
    }

    sealed class Ear(List<string> heard)
    {
        [Handler] void Handle(AnimatorAnimation.PlayCompleted msg) => heard.Add($"{msg.ClipInfo.Clip.Name} for {msg.Filter}");
    }

    /// <summary>Runs frames, and returns the node's height after each.</summary>
    string Frames(int count)
    {
        List<float> heights = [];
        for (var i = 0; i < count; i++)
        {
            // A sixteenth of a second, so a clip of half a second fills eight frames.
            host.Step(0.0625f);
            heights.Add(MathF.Round(lid.LocalPosition.Y));
        }
        return string.Join(' ', heights);
    }

    [Theory]
    [InlineData("Once", false, "up down")]
    [InlineData("Once", true, "up down up down")]
    [InlineData("Round", true, "up down up down")]
    public void A_clip_raises_its_events_once_in_each_round(string name, bool loop, string expected)
    {
        var events = new List<string>();
        player.Node.AddComponent<AnimEventAssistant>().DispatchingAlways = true;
        GameSystem.Dispatcher.RegisterHandler((AnimEventAssistant.Happend msg) => events.Add(msg.Event.Text));
        player.Play(Resources.Load<AnimatorController>("Box")!.Clips.First(clip => clip.Name == name), loop);
        // Fifteen frames are 0.9375 seconds, one frame short of two rounds. A looping clip thus
        // passes 0, 0.25, 0.5 and 0.75 seconds, and the "up" of a third round stays out.
        Frames(15);
        Assert.Equal(expected, string.Join(' ', events));
    }

    /// <summary>
    /// Weights 1 and 3 give (1 * 10 + 3 * 30) / 4 = 25. With both at 0 there is nothing to share,
    /// and the node stays at 0.
    /// </summary>
    [Theory]
    [InlineData(1, 3, "25")]
    [InlineData(0, 0, "0")]
    public void Clips_blend_by_their_share_of_the_weights(float lowWeight, float highWeight, string expected)
    {
        player.Play(low, weight: lowWeight);
        player.Play(high, weight: highWeight);
        Assert.Equal(expected, Frames(1));
    }

    /// <summary>
    /// A range of 0.1875 seconds is three frames. The first frame shows the clip at time 0, so the
    /// seventh is one frame into the fade: the high clip's share goes 1/3, 2/3, 1, and the heights
    /// are 16.7, 23.3 and 30, rounded.
    /// </summary>
    [Theory]
    [InlineData(0, "10 10 10 10 10 10 10 10 30 30")]
    [InlineData(0.1875f, "10 10 10 10 10 10 17 23 30 30")]
    public void A_queued_clip_takes_over_at_the_tail(float range, string expected)
    {
        player.Play(low);
        Frames(1);
        player.QueueCrossFaded(high, range);
        // The leading "10" stands for the frame that ran before the clip was queued.
        Assert.Equal(expected, "10 " + Frames(9));
        Frames(9);
        Assert.Equal(["Low", "High"], heard);
        Assert.True(player.IsStopped);
    }

    [Fact]
    public void A_paused_clip_keeps_its_share_until_another_plays_alone()
    {
        player.Play(low);
        // Play adds a clip beside those already playing. With equal weights the height is (10 +
        // 30) / 2 = 20, and pausing one doesn't change that; PlaySingle does, by dropping it.
        player.Play(high);
        player.FindClipInfo(low)!.Pause();
        Assert.Equal("20", Frames(1));
        player.PlaySingle(high);
        Assert.Equal("30", Frames(1));
    }

    [Fact]
    public void A_layer_fades_in_and_out_from_its_first_frame()
    {
        player.Play(low, loop: true);
        player.QueueAdditive(high, delay: 0, fadeInRange: 0.125f, fadeOutRange: 0.125f);
        // The layer's weight w joins the shares, (10 + 30w) / (1 + w). The fade of two frames
        // makes w 0, 0.5 and 1, which gives 10, 16.7 and 20, and the same backwards at the end.
        Assert.Equal("10 17 20 20 20 20 20 17 10", Frames(9));
    }

    [Fact]
    public void A_delay_runs_while_nothing_plays_but_not_during_a_pause()
    {
        // The delay is two frames long. One passes before the pause, the three paused ones don't
        // count, and the one after resuming completes it and already shows the clip.
        player.Queue(high, delay: 0.125f);
        Assert.Equal("0", Frames(1));
        player.Pause();
        Assert.Equal("0 0 0", Frames(3));
        Assert.True(player.ClipInfoes[0].IsStopped());
        player.Resume();
        Assert.True(player.IsDelaying);
        Assert.Equal("30", Frames(1));
    }

    [Fact]
    public void A_loop_has_no_tail_and_tells_its_rounds_when_asked()
    {
        GameSystem.RegisterObject(new Ear(heard));
        player.Play(low, loop: true);
        // A loop never reaches an end to queue behind, so the call refuses.
        Assert.False(player.QueueAtTail(high));
        Frames(10);
        Assert.Empty(heard);

        player.DispatchCompletedWhenLoop = true;
        Frames(8);
        // Up to here the finished round went to the callback alone, although an Ear is registered.
        // With a receiver set, the message is sent first and the callback follows, hence "Low for
        // me" before the last "Low".
        AnimatorAnimation.SetReceiver(player.Node, "me");
        player.StopLooping();
        Frames(16);
        Assert.Equal(["Low", "Low for me", "Low"], heard);
    }

    [Fact]
    public void A_clip_can_be_wound_to_its_end_and_is_out_of_reach_afterwards()
    {
        player.Play(low);
        var info = player.FindClipInfo(low)!;
        // Times beyond the end are cut to 1.
        info.SetCurrentNormTime(1.5f);
        Assert.Equal(1, info.GetCurrentNormTime());
        Frames(1);
        // The frame has completed the clip, so the info kept from before is invalid: Resume logs
        // the line below and returns false.
        Assert.False(info.Resume());
        Assert.Equal(["ClipInfo.CheckValid(): Accessed invalid object."], Lines);

        player.Play(low);
        // Info objects are used again, so one that is kept too long may come to stand for a later
        // play.
        Assert.Same(info, player.FindClipInfo(low));
        Assert.Equal(0.5f, player.CalculateRemainingTime());
    }
}
