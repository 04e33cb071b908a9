using Varnok;

namespace Tessaly.Tests;

/// <summary>Tests characters whose only clip is "yes", so that even the one that replaces unknown clips is missing.</summary>
public sealed class MissingClipTests : RunningCharacters
{
    const string NO_SUCH_CLIP = "animationName = ";

    public MissingClipTests() : base(("Character/RigData.xml", """
        <RigDataAsset><Items bodyType="Female" skeleton="Character/Female" clips="yes"/></RigDataAsset>
        """))
    {
        // The characters in the first scene also miss their bodies and clips, which is logged.
        Problems.Take();
    }

    [Fact]
    public void An_unknown_clip_is_one_line_and_the_pose_stays()
    {
        var ziriz = Create("ziriz");
        var pose = ziriz.PauseAt("yes", 10);
        Assert.Null(ziriz.Play("no", false));
        Assert.Single(Problems.Take());
        Assert.Null(ziriz.PauseAt("no", 5));
        Assert.Null(ziriz.QueueAtTail("no", false, 0));
        Seconds(1);
        Assert.Same(pose, ziriz.GetRigCharacter().GetRigSkeleton().State.Current);
        Assert.Equal(10 / 30f, pose!.Time);
        Problems.Expect(NO_SUCH_CLIP);
    }

    /// <summary>A caller that gets true waits for the end of the animation.</summary>
    [Fact]
    public void The_player_admits_that_nothing_plays()
    {
        var player = new CharacterAnimation();
        player.Initialize(Create("ziriz"));
        Assert.False(player.Play(CharacterAnimation.AnimType.No, false));
        Assert.True(player.Play(CharacterAnimation.AnimType.Yes, false));
        Problems.Expect(NO_SUCH_CLIP);
    }
}
