using Varnok;

namespace Tessaly.Tests;

/// <summary>A body that can only say yes, and so lacks even the clip that stands in for unknown ones.</summary>
public sealed class MissingClipTests : RunningCharacters
{
    const string NO_SUCH_CLIP = "animationName = ";

    public MissingClipTests() : base(("Character/RigData.xml", """
        <RigDataAsset><Items bodyType="Female" skeleton="Character/Female" clips="yes"/></RigDataAsset>
        """))
    {
        // The figures that the scene begins with miss their bodies and clips too.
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

    /// <summary>Whoever is told yes waits for the end of the animation.</summary>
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
