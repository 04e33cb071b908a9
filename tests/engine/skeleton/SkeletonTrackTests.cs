/*
 * Checks how a track plays, queues and blends clips on the doll. Step advances the track and then
 * poses the skeleton, while a test that sets an entry's Time calls Pose alone to show that moment.
 * Ends of clips and the events inside them are collected in one list in the order they are raised,
 * which lets the tests check both together.
 */
namespace Engine.Tests;

public class SkeletonTrackTests
{
    readonly Skeleton doll = Doll.Dressed(Doll.Bare);
    readonly SkeletonTrack track;
    readonly List<string> told = [];

    public SkeletonTrackTests()
    {
        track = new(doll);
        track.Completed += entry => told.Add(entry.Clip.Name + " ended");
        track.Happened += (_, moment) => told.Add(moment.Text);
    }

    float Arm => doll.FindBone("arm")!.Rotation;
    string? Hand => doll.FindSlot("hand")!.Attachment?.Name;

    void Step(float seconds)
    {
        track.Advance(seconds);
        track.Pose();
    }

    [Fact]
    public void A_queued_clip_begins_where_the_last_one_ends_even_if_that_is_cut()
    {
        track.Play(Doll.Wave, false).ClipEnd = 0.5f;
        var bow = track.Queue(Doll.Bow, false);
        Step(0.75f);
        Assert.Same(bow, track.Current);
        // The first clip is cut at 0.5, so 0.25 of the 0.75 seconds is left over and goes to the
        // next clip.
        Assert.Equal(0.25f, bow.Time, 4);
        Step(2);
        // "Clap" is missing because its time of 0.75 lies behind the cut.
        Assert.Equal(["Swish", "wave ended", "bow ended"], told);
    }

    [Fact]
    public void Loops_never_end_sound_in_their_first_round_only_and_let_others_in_after_a_round()
    {
        track.Play(Doll.Wave, true);
        // Nine steps make 2.25 rounds, yet each sound is told once.
        for (var i = 0; i < 9; i++) Step(0.25f);
        Assert.Equal(["Swish", "Clap"], told);
        track.Queue(Doll.Bow, false);
        // The loop is at 2.25 and its round ends at 3. At 2.75 it still plays, and at 3.25 the
        // queued clip is 0.25 in.
        Step(0.5f);
        Assert.Equal("wave", track.Current!.Clip.Name);
        Step(0.5f);
        Assert.Equal((Doll.Bow, 0.25f), (track.Current!.Clip, track.Current.Time));
    }

    /// <summary>Otherwise hands would lose their colour, and a paused character would keep the hand of its old clothes.</summary>
    [Fact]
    public void A_clip_owns_what_slots_show_but_not_their_colours()
    {
        // With a time scale of 0 the entry stays at 0.6, just after the hand has become a fist.
        var frozen = track.Play(Doll.Wave, false);
        (frozen.TimeScale, frozen.Time) = (0, 0.6f);
        track.Pose();
        Assert.Equal("hand-fist", Hand);

        doll.Skin = Doll.Gloves;
        doll.SetSlotsToSetupPose(true);
        doll.FindSlot("hand")!.Color = Color.Red;
        // The setup pose has put the open hand back. Posing again must find the fist in the new
        // skin, although the clip hasn't moved.
        track.Pose();
        Assert.Same(Doll.Gloves.Find(doll.FindSlot("hand")!.Index, "hand-fist"), doll.FindSlot("hand")!.Attachment);

        track.Play(Doll.Bow, false);
        track.Pose();
        // Bow has no keys for the hand, so its attachment returns to the setup pose, but the
        // colour set from outside stays.
        Assert.Equal(("hand", Color.Red), (Hand, doll.FindSlot("hand")!.Color));
    }

    [Fact]
    public void Only_what_clips_move_glides_into_the_next_pose()
    {
        track.Play(Doll.Wave, false).Time = 0.5f;
        track.Pose();
        Assert.Equal(90, Arm);

        track.Play(Doll.Bow, false);
        doll.FindBone("head-control")!.Scale = new(2);
        Step(PoseBlend.Duration / 2);
        // Half way, the arm is between 90 and 0 and the root between 0 and -30. No clip moves the
        // control bone, so its scale stays as set.
        Assert.Equal((45, new Vector2(2)), (Arm, doll.FindBone("head-control")!.Scale));
        Assert.Equal(-15, doll.FindBone("root")!.Rotation, 3);
        Step(1);
        Assert.Equal((0, -30), (Arm, doll.FindBone("root")!.Rotation));
    }

    /// <summary>Screens often start one clip and replace it in the same frame.</summary>
    [Fact]
    public void A_clip_that_was_never_seen_leaves_no_trace()
    {
        track.Play(Doll.Wave, false).Time = 0.5f;
        track.Pose();
        track.Play(Doll.Bow, false);
        track.Play(Doll.Wave, false).Time = 0.5f;
        Step(PoseBlend.Duration / 2);
        // Bow was replaced before a call of Pose, so the blend starts from the pose last shown,
        // with the arm at 90 and the root upright.
        Assert.Equal((90, 0), (Arm, doll.FindBone("root")!.Rotation));
    }

    [Fact]
    public void Baked_pictures_show_the_pose_at_once_and_stopping_brings_rest()
    {
        track.Play(Doll.Bow, false);
        track.Pose();
        track.Play(Doll.Wave, false).Time = 0.5f;
        // Without this, the next pose would still be the start of the blend from Bow.
        track.EndBlend();
        track.Pose();
        Assert.Equal((90, 0), (Arm, doll.FindBone("root")!.Rotation));
        track.Clear();
        track.Pose();
        Assert.Equal((0, "hand"), (Arm, Hand));
    }

    [Fact]
    public void Whoever_hears_of_an_end_may_play_something_else()
    {
        track.Completed += entry => { if (entry.Clip == Doll.Wave) track.Play(Doll.Bow, false); };
        track.Play(Doll.Wave, false);
        track.Queue(Doll.Wave, false);
        Step(1.5f);
        // Play inside the listener also discards the queue. Otherwise the second Wave would be
        // current.
        Assert.Same(Doll.Bow, track.Current!.Clip);
        Step(1);
        Assert.Equal(1, told.Count(line => line == "bow ended"));
    }
}
