/*
 * Checks when the town menu's buttons can be pressed and how they leave and return. The scene
 * holds a small copy of the menu's nodes, TownMenu drives them, and the tests send it messages and
 * read the state of the GameSetting button.
 */
namespace Varnok.Tests;

public sealed class TownMenuTests : RunningShell
{
    readonly TownMenu menu;

    public TownMenuTests() : base(("Scenes/Shell", """
        <Scene><Node name="UIRoot" rect="true"><Canvas/><Node name="TownMenuCanvas" active="false"><UIEventPrefix/>
          <Node name="GameSetting"><Button/><InputAssistant/></Node>
          <Node name="PlayStage"><Button/><InputAssistant/><Node name="StageText"><Text/></Node></Node>
        </Node></Node></Scene>
        """))
    {
        Register<TownModule>();
        menu = Register<TownMenu>();
    }

    static RectTransform Gear => (RectTransform)TransformEx.Find("TownMenuCanvas/GameSetting")!;

    [Fact]
    public void No_button_answers_before_the_tutorial_has_decided()
    {
        // The button is disabled in itself, so being visible is not enough to make it answer.
        Assert.False(Gear.GetComponent<Button>()!.Enabled);
        new TownTutorial.Begin().Dispatch();
        Assert.True(Gear.GetComponent<Button>()!.Enabled);
    }

    [Fact]
    public void It_makes_room_for_dialogs_and_comes_back()
    {
        Assert.Equal(MenuEntity.State.Show, menu.GetMenuState(MenuType.GameSetting));
        new TownMenu.SetVisibleCall { Tag = "dialog", VisibleStatus = MenuType.None }.Dispatch();
        Seconds(0.3f);
        // After 15 frames the button has slid out to 140, and its node is switched off as well.
        Assert.Equal((140, false), (Gear.AnchoredPosition.X, Gear.Node.ActiveSelf));
        // The same tag with VisibleStatus left at its default takes the request back, and the
        // button returns to -52.
        new TownMenu.SetVisibleCall { Tag = "dialog" }.Dispatch();
        Seconds(0.4f);
        Assert.Equal((-52, true), (Gear.AnchoredPosition.X, Gear.Node.ActiveSelf));
    }
}
