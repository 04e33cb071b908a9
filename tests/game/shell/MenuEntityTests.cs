/*
 * Checks how a menu entity decides whether it is visible and enabled, and how it moves between
 * shown and hidden. Play is a minimal entity whose animations only wait 0.2 seconds, and Listener
 * writes its Showed and Hidden messages to Trace. Callers vote under a tag, and the entity
 * combines the votes.
 */
using System.Collections;

namespace Varnok.Tests;

public sealed class MenuEntityTests : RunningShell
{
    /// <summary>
    /// Field initializers run before the base constructor, so no scene exists yet at this point;
    /// the nodes can be bound only later, in Setup.
    /// </summary>
    readonly Play play = new();

    public MenuEntityTests() : base(("Scenes/Shell", "<Scene><Node name='UIRoot' rect='true'><Canvas/><Node name='Play'><Button/></Node></Node></Scene>"))
    {
        // Registered before Setup so that the "hidden" sent while the entity is set up is heard
        // too; one test expects it first.
        GameSystem.RegisterObject(new Listener(Trace));
        play.Setup();
    }

    sealed class Play : MenuEntity
    {
        [SceneObject("UIRoot/Play")] public override RectTransform RectTr { get; set; } = null!;
        [SceneObject("UIRoot/Play")] public override Button Button { get; set; } = null!;
        public override MenuType MenuType => MenuType.PlayStage;

        protected override IEnumerator ShowAnimation()
        {
            yield return WaitFor.GameSeconds(0.2f);
        }

        protected override IEnumerator HideAnimation() => ShowAnimation();
        protected override void Show() { }
        protected override void Hide() { }

        public bool Click() => AcceptClick();
    }

    sealed class Listener(List<string> trace)
    {
        [Handler(MenuType.PlayStage)] void Handle(MenuEntity.Showed msg) => trace.Add("showed");
        [Handler(MenuType.PlayStage)] void Handle(MenuEntity.Hidden msg) => trace.Add("hidden");
    }

    void Run(float seconds)
    {
        for (var time = 0f; time < seconds; time += 0.02f)
        {
            play.Update();
            Frames(1);
        }
    }

    [Fact]
    public void Each_caller_withdraws_only_its_own_vote()
    {
        void Vote(string tag, bool value, bool forced, bool expected)
        {
            play.SetVisible(tag, value, forced, true);
            Assert.Equal((expected, expected), (play.IsVisible, play.RectTr.Node.ActiveSelf));
        }
        Vote("story", true, false, true);
        Vote("story", false, false, false);
        Vote("dialog", false, false, false);
        Vote("story", true, false, false);      // the dialog still hides it
        Vote("tutorial", true, true, true);     // forced
        // The same tag votes again without force, which replaces its forced vote, and the dialog's
        // earlier "no" counts again.
        Vote("tutorial", true, false, false);
        Vote("dialog", true, false, true);
        play.CheckVisibleCondition = _ => false;
        // The condition stands above the votes: even a forced "yes" cannot show the entity while
        // it returns false.
        Vote("tutorial", true, true, false);    // the feature is locked
    }

    [Fact]
    public void It_finishes_showing_before_it_hides()
    {
        Assert.Equal("hidden", Told());
        play.SetVisible("town", true, false, false);
        Run(0.1f);
        // Half of the 0.2 second animation has run. The request to hide waits, so the state stays
        // Showing, "showed" is still sent, and hiding starts only then.
        play.SetVisible("town", false, false, false);
        Assert.Equal(MenuEntity.State.Showing, play.CurrentState);
        Run(0.2f);
        Assert.Equal("showed", Told());
        // A button that slides out accepts no click.
        Assert.False(play.Click());
        Run(0.4f);
        Assert.Equal("hidden", Told());
        Assert.False(play.RectTr.Node.ActiveSelf);
    }

    [Fact]
    public void A_dead_button_says_who_disabled_it()
    {
        play.SetEnable("story", false, false);
        play.SetEnable("dialog", false, false);
        // Story takes back its own "no", but the dialog's remains and keeps the button disabled
        // until the tutorial forces it on.
        play.SetEnable("story", true, false);
        Assert.False(play.Button.Enabled);
        play.SetEnable("tutorial", true, true);
        Assert.True(play.Button.Enabled);
    }
}
