/*
 * Drives a foldable group of three menu entries through a small scene and checks which entry sits
 * in which slot. The constructor loads the scene and sets the group up; the tests advance time
 * with Run and read the outcome through Places, which gives one word per entry in the order A, B,
 * C. Priorities 1, 3 and 2 make B the face of the folded group, followed by C and then A.
 */
using Varnok.Model;

namespace Varnok.Tests;

public sealed class ExpandableMenuTests : RunningShell
{
    readonly Group group;

    public ExpandableMenuTests() : base(("Scenes/Shell", """
        <Scene><Node name="UIRoot" rect="true"><Canvas/><Node name="TownMenuCanvas"><UIEventPrefix/>
          <Node name="Offers"><Node name="MainSlot"/><Node name="Hide"/>
            <Node name="Slots"><Node name="1" pos="100 0"/><Node name="2" pos="200 0"/></Node>
            <Node name="ButtonParent"><Node name="ExpandButton"><Button/><InputAssistant/><Node name="Expanded"/><Node name="Folded"/></Node></Node>
          </Node>
          <Node name="A"><Button/></Node><Node name="B"><Button/></Node><Node name="C"><Button/></Node>
        </Node></Node></Scene>
        """))
    {
        // Built here and not in a field initializer, because the entries look up their nodes on
        // construction and the scene exists only once the base constructor has run.
        group = new Group();
        group.Setup();
    }

    sealed class Entry(string name, float priority) : MenuSlotEntity
    {
        public bool HasSomething = true;

        /// <summary>
        /// Looked up once by its starting path, so the reference still holds after the group has
        /// moved the node into a slot.
        /// </summary>
        public override RectTransform RectTr { get; set; } = (RectTransform)TransformEx.Find("TownMenuCanvas/" + name)!;
        public override Button Button { get => RectTr.GetComponent<Button>()!; set { } }
        public override float GetPriority() => priority;
        public override bool IsDisplayable() => HasSomething;

        protected override bool OnSetup()
        {
            CheckVisibleCondition = requested => requested && HasSomething;
            return base.OnSetup();
        }
    }

    sealed class Group : ExpandableMenuEntity
    {
        const string PATH = "UIRoot/TownMenuCanvas/Offers";

        [SceneObject(PATH)] public override RectTransform RectTr { get; set; } = null!;
        [SceneObject(PATH + "/ButtonParent/ExpandButton")] public override Button Button { get; set; } = null!;
        [SceneObject(PATH + "/ButtonParent/ExpandButton/Expanded")] public override RectTransform ExpandedImage { get; set; } = null!;
        [SceneObject(PATH + "/ButtonParent/ExpandButton/Folded")] public override RectTransform FoldedImage { get; set; } = null!;
        public override MenuType MenuType => MenuType.OfferGroup;
        public override float ShowX => 0;
        public override float HideX => 300;
        public Entry[] Entries { get; } = [new("A", 1), new("B", 3), new("C", 2)];

        protected override void AddSlotsOnSetup() => AddSlotEntities(Entries);
    }

    void Run(float seconds)
    {
        // The group is updated by hand before each frame, in steps of 0.02 seconds; 0.5 seconds
        // take about 25 rounds.
        for (var time = 0f; time < seconds; time += 0.02f)
        {
            group.Update();
            Frames(1);
        }
    }

    /// <summary>Returns the slot in which each entry is, or "-" for a hidden one.</summary>
    string Places() => string.Join(' ', group.Entries.Select(entry => entry.RectTr.Node.ActiveSelf ? entry.RectTr.Parent!.Name : "-"));

    void TapArrow() => group.Button.GetComponent<InputAssistant>()!.OnPointerDown(new PointerEvent());

    [Fact]
    public void It_shows_one_entry_after_the_other()
    {
        Run(0.5f);
        Assert.Equal("- MainSlot -", Places());
        // The swap time plus 0.8 seconds have now passed in all, enough for one change: C, with
        // priority 2, follows B.
        Run(TownOptions.GroupMenuSwapTime + 0.3f);
        Assert.Equal("- - MainSlot", Places());
        Run(TownOptions.GroupMenuSwapTime + 0.4f);
        Assert.Equal("MainSlot - -", Places());
        Run(TownOptions.GroupMenuSwapTime + 0.4f);
        Assert.Equal("- MainSlot -", Places());
    }

    [Fact]
    public void It_keeps_its_face_while_the_tutorial_points_at_it()
    {
        Register<StorageModule<BasicStorage>>();
        Register<TownTutorial>().Play(TownTutorial.Kind.ReceiveTicket);
        Problems.Allow("TownTutorial.");
        // In the test above C has taken over by the swap time plus 0.8 seconds, so B still showing
        // here means the rotation is held.
        Run(TownOptions.GroupMenuSwapTime + 1);
        Assert.Equal("- MainSlot -", Places());
    }

    [Fact]
    public void It_unfolds_and_folds_and_its_buttons_work_again()
    {
        Run(0.5f);
        TapArrow();
        Assert.False(group.Button.Enabled);
        Run(0.5f);
        // B keeps the main slot and the others follow by falling priority: C (2) in slot 1, A (1)
        // in slot 2.
        Assert.Equal("2 MainSlot 1", Places());
        // Slot 2 lies at x 200, and the group ends just as far to the left of its ShowX of 0.
        Assert.Equal((-200, true), (group.RectTr.AnchoredPosition.X, group.IsExpanded));
        Assert.All(group.Entries, entry => Assert.True(entry.Button.Enabled));
        TapArrow();
        Run(0.5f);
        Assert.Equal("- MainSlot -", Places());
        Assert.True(group.Button.Enabled);
    }

    [Fact]
    public void Hiding_it_while_it_unfolds_leaves_it_folded_and_working()
    {
        Run(0.5f);
        TapArrow();
        // No frame runs between the tap and this call, so unfolding has only begun. The last
        // argument applies the change at once, which lets IsExpanded be checked right away.
        group.SetVisible("town", false, false, true);
        Assert.False(group.IsExpanded);
        group.SetVisible("town", true, false, true);
        Run(0.5f);
        Assert.True(group.Button.Enabled);
        Assert.Equal(("- MainSlot -", group.ShowX), (Places(), group.RectTr.AnchoredPosition.X));
    }

    [Fact]
    public void It_goes_when_there_is_nothing_to_show()
    {
        Run(0.5f);
        foreach (var entry in group.Entries[1..]) entry.HasSomething = false;
        // Only B is refreshed although C is empty too, yet A takes the main slot, so one entry's
        // refresh updates the whole group. With a single entry left the arrow goes as well.
        group.Entries[1].RefreshVisible();
        Assert.Equal(("MainSlot - -", false), (Places(), group.Button.Node.ActiveSelf));
        group.Entries[0].HasSomething = false;
        group.Entries[0].RefreshVisible();
        Run(0.5f);
        Assert.False(group.IsVisible || group.RectTr.Node.ActiveSelf);
    }
}
