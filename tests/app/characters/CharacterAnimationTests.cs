/*
 * Plays animations on a character and checks their order, their end and the random choice of idle
 * clips. The constructor binds the player to the character and registers the test for messages, so
 * that completions are counted. Time passes only through Seconds, and the track of the skeleton
 * then tells what is playing.
 */
using Varnok;
using static Varnok.CharacterAnimation;

namespace Tessaly.Tests;

public sealed class CharacterAnimationTests : RunningCharacters
{
    readonly CompositeRigCharacter vudivu;
    readonly CharacterAnimation player = new();
    int completed;

    public CharacterAnimationTests()
    {
        vudivu = Create("vudivu");
        player.Initialize(vudivu);
        Quorin.GameSystem.Dispatcher.RegisterMethods(this);
    }

    TrackEntry Current => vudivu.GetRigCharacter().GetRigSkeleton().State.Current!;

    [Quorin.Handler]
    void Handle(AnimationCompleted msg) => completed++;

    [Fact]
    public void Single_animations_tell_their_end_and_loops_do_not()
    {
        Assert.True(player.Play(AnimType.Clapping_Loop, true));
        Seconds(3);
        Assert.Equal(0, completed);
        player.Play(AnimType.Yes, false);
        // The clip ends between 1.5 and 1.7 seconds: there is no message yet here, and exactly one
        // after the next step.
        Seconds(1.5f);
        Assert.Equal(0, completed);
        Seconds(0.2f);
        Assert.Equal(1, completed);
    }

    /// <summary>An animation that the animal doesn't have would make it freeze, and be logged.</summary>
    [Fact]
    public void An_animal_only_does_what_it_knows()
    {
        var cat = new CharacterAnimation();
        cat.Initialize(Create("thimble"));
        // The choice within a group is random, so each group is tried 40 times to reach its rarer
        // animations too.
        foreach (var group in Enum.GetValues<AnimGroup>())
            for (var i = 0; i < 40; i++)
                Assert.True(cat.PlayRandom(group, queueAtTail: false));
        for (var i = 0; i < 10; i++) cat.PlayIdle(IdleAnimType.DressRoom, queueAtTail: false);
    }

    [Fact]
    public void Idling_never_ends_and_lets_a_single_animation_finish_first()
    {
        player.Play(AnimType.Yes, false);
        // Queued at the tail, so it must wait for the yes clip, which still plays after 1 second
        // and is over after 2.
        player.PlayIdle(IdleAnimType.Talking, true);
        Seconds(1);
        Assert.Equal("yes", Current.Clip.Name);
        Seconds(1);
        Assert.Equal("standing2", Current.Clip.Name);
        // Six clips take 21.6 seconds, so the seventh is playing now.
        Seconds(22);
        Assert.Equal("standing2", Current.Clip.Name);
        // The clip must be in progress; one that stood still at its end would have reached its
        // full duration.
        Assert.False(Current.Time >= Current.Clip.Duration);

        player.Stop();
        Seconds(1);
        Assert.Null(Current);
    }

    [Fact]
    public void Poses_and_gestures_alternate()
    {
        for (var i = 0; i < 20; i++)
        {
            var queue = player.MakeRandomIdleAnimationQueue(IdleAnimType.DressRoom);
            Assert.Equal(SIZE_OF_IDLE_ANIMATION_QUEUE, queue.Count);
            // Even places hold the standing pose and odd ones something else, so no two gestures
            // follow each other directly.
            for (var place = 0; place < queue.Count; place++) Assert.Equal(place % 2 == 0, queue[place] == AnimType.Standing);
        }
    }
}
