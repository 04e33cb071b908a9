/*
 * Plays small animations on a box with a lid and reads the lid's height to tell which state, and
 * which moment of it, is applied. One controller has a single state and the other has two, because
 * calls without a state name work only where there is no choice. Open moves the lid from 10 to 50
 * in 0.4 seconds, and Shut from -5 to 0 in one second.
 */
using System.Collections;

namespace Varnok.Tests;

public sealed class AnimatorExtensionsTests() : RunningShell(
    ("Scenes/Shell", "<Scene/>"),
    ("One.xml", $"""<Controller default="Open">{OPEN}</Controller>"""),
    ("Two.xml", $"""<Controller default="Shut">{SHUT}{OPEN}</Controller>"""))
{
    const string OPEN = """<State name="Open" length="0.4"><Curve path="Lid" member="pos.y" keys="0:10 0.4:50" linear="true"/></State>""";
    const string SHUT = """<State name="Shut" length="1"><Curve path="Lid" member="pos.y" keys="0:-5 1:0" linear="true"/></State>""";

    Transform lid = null!;

    Animator Place(string controller)
    {
        // The curves look for the path "Lid" below the animator, so the child needs this name.
        var box = new SceneNode("Box");
        lid = new SceneNode("Lid").Transform;
        lid.SetParent(box.Transform, false);
        var animator = box.AddComponent<Animator>();
        animator.Controller = Resources.Load<AnimatorController>(controller);
        return animator;
    }

    [Fact]
    public void Only_a_single_clip_plays_without_a_name()
    {
        Assert.Equal(0.4f, Place("One").Play());
        Assert.Equal(0, Place("Two").Play());
        Assert.Contains("Not supported", Complained());
    }

    [Fact]
    public void A_chore_waits_for_the_length_of_the_state()
    {
        Chore.Execute(Open(Place("Two")));
        // The first pose is applied at once, before any frame has passed.
        Assert.Equal(10, lid.LocalPosition.Y);
        // The total is 0.36 seconds, then 0.46, on either side of the length 0.4.
        Seconds(0.36f);
        Assert.Equal("", Told());
        Seconds(0.1f);
        Assert.Equal("open", Told());

        IEnumerator Open(Animator animator)
        {
            yield return animator.WaitForPlay("Open");
            Trace.Add("open");
        }
    }

    /// <summary>
    /// Open has ended at 50 in each case. An enabled animator ignores the hint and rewinds the
    /// current state to 10; a disabled one takes the named state or the only one. Without either,
    /// the pose stays and a complaint is logged.
    /// </summary>
    [Theory]
    [InlineData("Two", true, "Shut", 10, "")]
    [InlineData("One", false, null, 10, "")]
    [InlineData("Two", false, "Shut", -5, "")]
    [InlineData("Two", false, null, 50, "Not supported")]
    [InlineData("Two", false, "Ajar", 50, "Default AnimationClip not found")]
    public void A_reset_rewinds_the_state_or_takes_the_default_pose(string controller, bool enabled, string? hint, float height, string complaint)
    {
        var animator = Place(controller);
        animator.Play("Open");
        Seconds(0.5f);
        animator.Enabled = enabled;
        animator.Reset(hint);
        // An enabled animator applies the rewound pose with its next update, here one of no
        // length.
        if (enabled) animator.Update(0);
        Assert.Equal(height, lid.LocalPosition.Y);
        Assert.Equal(complaint, Complained());
    }
}
