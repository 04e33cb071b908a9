/*
 * Plays small controllers, clips and tweens on a headless engine and compares poses and callbacks
 * with values worked out by hand. Place builds a node with two children, a NoteTaker and an
 * Animator that runs the Box controller. Events and state behaviours add texts to the static
 * Notes, which Lines joins into rows for comparison. Time moves through host.Step, or through
 * Update and Sample where a test wants a pose without a running frame.
 */
using System.Text;

namespace Engine.Tests;

public sealed class AnimatorTests : IDisposable
{
    /// <summary>
    /// Keys are written as time:value, in seconds. The paths Lid and Glow must match the children
    /// that Place creates, the function Note is a method of NoteTaker, and the tag attribute fills
    /// the Tag field of StateNotes.
    /// </summary>
    const string Box = """
        <Controller default="Closed">
          <State name="Closed"/>
          <State name="Open" length="0.4" next="Opened">
            <Curve path="Lid" member="rot" keys="0:0 0.4:-40" linear="true"/>
            <Curve path="Glow" member="scale" keys="0:1 0.4:3" linear="true"/>
            <Event time="0" function="Note" text="creak"/>
            <Event time="0.25" function="Note" text="shine"/>
            <StateNotes tag="open"/>
          </State>
          <State name="Opened" loop="true" length="0.2">
            <Curve path="Lid" member="pos.y" keys="0:5 0.1:6 0.2:5"/>
            <Event time="0.1" function="Note" text="tick"/>
          </State>
        </Controller>
        """;

    /// <summary>
    /// The test assembly is handed over because the controller text names StateNotes, a class of
    /// this file. xUnit creates the class anew for each test case, so each gets its own host, and
    /// Dispose must end it before the next begins.
    /// </summary>
    readonly EngineHost host = new(new() { Headless = true, PersistentFolder = Path.GetTempPath(), Assemblies = { typeof(AnimatorTests).Assembly } });

    /// <summary>
    /// Static, because the engine creates the components and behaviours that write here, and they
    /// have no reference to the test. It therefore outlives a test and is emptied in the
    /// constructor.
    /// </summary>
    static readonly List<string> Notes = [];

    public AnimatorTests() => Notes.Clear();

    public void Dispose() => host.Dispose();

    [Fact]
    public void States_follow_each_other_with_their_events_and_behaviours()
    {
        var (_, animator) = Place();
        animator.Play("Open");
        // Open lasts 0.4 s, so a step of 0.1 adds 0.25 and four steps end it. The other four run
        // the 0.2 s loop of Opened twice.
        for (var i = 0; i < 8; i++)
        {
            host.Step(0.1f);
            Notes.Add($"{animator.GetState().NormalizedTime:0.00}");
        }
        // An event fires in the step that reaches or passes its time: shine at 0.25 s is 0.625 of
        // Open and so comes between 0.50 and 0.75. A looping state counts on past 1, and tick
        // returns at 1.50. Opened has no behaviour, hence no enter or update notes. The line
        // endings are evened out, since a raw string takes those of the source file.
        Assert.Equal(
            """
            enter open 0.00
            update open 0.25, creak, 0.25
            update open 0.50, 0.50
            update open 0.75, shine, 0.75
            update open 1.00
            leave open 1.00, 0.00
            tick, 0.50
            1.00
            tick, 1.50
            2.00
            """.ReplaceLineEndings("\n"), string.Join("\n", Lines()));
    }

    [Fact]
    public void What_a_new_state_leaves_alone_returns_to_its_first_place()
    {
        var (box, animator) = Place();
        animator.Play("Open", normalizedTime: 0.5f);
        // Play alone doesn't move anything yet; the pose comes with the next update, even one of
        // zero seconds. Half of Open is 0.2 s, where Glow has grown from 1 to 2.
        Assert.Equal(1, Child(box, "Glow").LocalScale.X);
        animator.Update(0);
        Assert.Equal(2, Child(box, "Glow").LocalScale.X, 3);

        animator.Play("Opened");
        animator.Update(0);
        // Opened has no curve for Glow's scale or Lid's rotation, so both fall back to what they
        // were before Open moved them. Its own curve puts Lid at 5 from time 0.
        Assert.Equal((1, 0, 5), (Child(box, "Glow").LocalScale.X, Child(box, "Lid").LocalEuler.Z, Child(box, "Lid").LocalPosition.Y));
    }

    [Fact]
    public void Activating_starts_anew_and_switching_off_leaves_the_pose()
    {
        var (box, animator) = Place();
        animator.Play("Open");
        host.Step(0.1f);
        // A disabled animator keeps its state and time: the second step adds nothing, and Glow
        // stays at 1 + 2 * 0.25 = 1.5. Deactivating the node is different, as the controller then
        // starts again in its default state and the scale is back at 1.
        animator.Enabled = false;
        host.Step(0.1f);
        animator.Enabled = true;
        Assert.Equal(0.25f, animator.GetState().NormalizedTime, 3);
        Assert.Equal(1.5f, Child(box, "Glow").LocalScale.X, 3);

        box.SetActive(false);
        box.SetActive(true);
        Assert.Equal(Animator.Hash("Closed"), animator.GetState().Hash);
        Assert.Equal(1, Child(box, "Glow").LocalScale.X);
    }

    [Fact]
    public void Members_of_components_move_by_name_and_part()
    {
        var box = new SceneNode("Box", rect: true);
        var image = box.AddComponent<Image>();
        var clip = ClipFile.Read(Parse("""
            <AnimationClip>
              <Curve member="Image.color.a" keys="0:1 1:0" linear="true"/>
              <Curve member="Image.fillAmount" keys="0:0 0.6:1" step="true"/>
              <Curve member="size" keys="0:10,20 1:30,40" linear="true"/>
              <Curve member="active" keys="0:true 0.4:false"/>
            </AnimationClip>
            """)) as AnimationClip;
        // At 0.5 s the linear curves are halfway, so alpha is 0.5 and size 20,30. The stepped fill
        // still holds 0, as its next key is at 0.6, and active has already turned false at 0.4.
        // Only the alpha of the colour is touched.
        clip!.Sample(box, 0.5f);
        Assert.Equal(new Color(1, 1, 1, 0.5f), image.Color);
        Assert.Equal((0, new Vector2(20, 30), false), (image.FillAmount, ((RectTransform)box.Transform).SizeDelta, box.ActiveSelf));
    }

    [Theory]
    [InlineData(1, 0, 10)]
    [InlineData(0.25f, 0.75f, 17.5f)]
    [InlineData(0, 0.5f, 11)]           // the missing half comes from the node's own position
    [InlineData(0, 0, 2)]
    public void A_mixer_weighs_its_clips(float left, float right, float expected)
    {
        // Weights that add up to less than 1 are filled up with the position set here: 0.25 * 10 +
        // 0.75 * 20 = 17.5 needs nothing of it, while two weights of 0 leave the 2 as it is.
        var (box, animator) = Place();
        box.Transform.LocalPosition = new(2, 0, 0);
        using var mixer = new ClipMixer(animator);
        mixer.Add(Still(10)).Weight = left;
        mixer.Add(Still(20)).Weight = right;
        mixer.Play();
        host.Step();
        Assert.Equal(expected, box.Transform.LocalPosition.X);

        // A curve with a single key has the same value at every time, so the length of the step
        // doesn't matter to the result.
        static AnimationClip Still(int x) => ClipFile.Read(Parse("<AnimationClip/>"), System.Xml.Linq.XElement.Parse($"<AnimationClip><Curve member='pos.x' keys='0:{x}'/></AnimationClip>"));
    }

    [Fact]
    public void A_tween_ends_on_its_target_and_a_killed_one_says_nothing()
    {
        var (values, ended) = (new List<float>(), 0);
        var tween = Tween.Run(0, 1, 0.25f, null, values.Add);
        tween.Completed = () => ended++;
        var killed = Tween.Run(0, 1, 0.25f, null, _ => { }, delay: 0.1f);
        killed.Completed = () => ended++;
        // The tween needs three steps: 0.1 / 0.25 gives 0.4, then 0.8, and the third would
        // overshoot but is held at 1. The last two steps must report no further value. The other
        // tween is killed after the second step, when its delay is over but its end isn't reached;
        // it counts as done, yet its Completed isn't called.
        for (var i = 0; i < 5; i++)
        {
            host.Step(0.1f);
            if (i == 1) killed.Kill();
        }
        Assert.Equal([0, 0.4f, 0.8f, 1], values.Select(v => MathF.Round(v, 3)));
        Assert.Equal((1, true, true), (ended, tween.IsDone, killed.IsDone));
    }

    static (SceneNode Box, Animator Animator) Place()
    {
        var box = new SceneNode("Box");
        new SceneNode("Lid").Transform.SetParent(box.Transform, false);
        new SceneNode("Glow").Transform.SetParent(box.Transform, false);
        box.AddComponent<NoteTaker>();
        var animator = box.AddComponent<Animator>();
        animator.Controller = (AnimatorController)ControllerFile.Read(Parse(Box))!;
        return (box, animator);
    }

    /// <summary>
    /// Gathers notes into one row until a note closes it: an enter, the last update of Open, or a
    /// time that the test itself wrote, known by its leading digit. Notes after the last closing
    /// one are dropped, and an empty event text would break the look at the first character.
    /// </summary>
    static IEnumerable<string> Lines()
    {
        var line = "";
        foreach (var note in Notes)
        {
            line += line.Length == 0 ? note : ", " + note;
            if (note.Contains("enter") || note == "update open 1.00" || char.IsDigit(note[0])) { yield return line; line = ""; }
        }
    }

    static XmlFile Parse(string text) => XmlFile.Parse("Box.xml", Encoding.UTF8.GetBytes(text))!;
    static Transform Child(SceneNode node, string name) => node.Transform.FindBelow(name)!;

    /// <summary>
    /// The animation event finds the private method Note by the name in the controller text, so
    /// renaming it breaks the events without a compiler error.
    /// </summary>
    sealed class NoteTaker : ScriptComponent
    {
        void Note(AnimationEvent call) => Notes.Add(call.Text);
    }

    sealed class StateNotes : StateBehaviour
    {
        public string Tag = "";
        public override void OnEnter(Animator animator, StateInfo state, int layer) => Notes.Add($"enter {Tag} {state.NormalizedTime:0.00}");
        public override void OnUpdate(Animator animator, StateInfo state, int layer) => Notes.Add($"update {Tag} {state.NormalizedTime:0.00}");
        public override void OnExit(Animator animator, StateInfo state, int layer) => Notes.Add($"leave {Tag} {state.NormalizedTime:0.00}");
    }
}
