/*
 * Checks which of two town menu buttons are present and which react. The tests send messages that
 * change the menu and compare the scene with a short text from Buttons, in which brackets mark a
 * button that is shown but disabled. The constructor starts the game, and Enter has to run before
 * the menu is read.
 */
namespace Tessaly.Tests;

public sealed class TownMenuTests : IDisposable
{
    readonly RunningGame game = new();

    public TownMenuTests() => game.StartUp();

    public void Dispose() => game.Dispose();

    [Fact]
    public void No_button_answers_before_the_tutorial_has_had_its_say()
    {
        var before = "";
        // Registered before Enter, because Begin is dispatched during the arrival and the handler
        // must catch the buttons at that moment.
        GameSystem.Dispatcher.RegisterHandler<TownTutorial.Begin>(_ => before = Buttons(), null, (int)HandlerPriority.Initial);
        Enter();
        Assert.Equal(("(GameSetting) (PlayStage)", "GameSetting PlayStage"), (before, Buttons()));
    }

    [Fact]
    public void Masks_and_regions_decide_which_buttons_there_are()
    {
        Enter();
        // The steps build on each other, since a mask stays under its Tag until that tag sends
        // another. "hint" allows nothing but forces PlayStage, so clearing "story" changes nothing
        // until "hint" is cleared too.
        After(new TownMenu.SetVisibleCall { Tag = "story", VisibleStatus = ~MenuType.Bottom }, "GameSetting");
        After(new TownMenu.SetVisibleCall { Tag = "hint", VisibleStatus = MenuType.None, ForcedVisibleStatus = MenuType.PlayStage }, "PlayStage");
        After(new TownMenu.SetVisibleCall { Tag = "story" }, "PlayStage");
        After(new TownMenu.SetVisibleCall { Tag = "hint" }, "GameSetting PlayStage");
        After(new TownMenu.SetEnableCall { Tag = "story", EnableStatus = MenuType.Bottom }, "(GameSetting) PlayStage");
        After(new WorldMapModule.RegionUpdating { Before = "ZirizHouse", After = "DizadaRiruva" }, "(GameSetting)");
        After(new WorldMapModule.RegionUpdating { Before = "DizadaRiruva", After = "ZirizHouse" }, "(GameSetting) PlayStage");

        void After(MessageBase call, string expected)
        {
            call.Dispatch();
            game.Frames(30);
            Assert.Equal(expected, Buttons());
        }
    }

    /// <summary>Returns the buttons that are visible, with those that don't react in brackets.</summary>
    static string Buttons() => string.Join(' ', ((string[])["GameSetting", "PlayStage"])
        .Select(name => PlayTarget.Find("TownMenuCanvas/" + name)).OfType<SceneNode>()
        .Select(node => node.GetComponent<Button>()!.Enabled ? node.Name : $"({node.Name})"));

    void Enter()
    {
        game.GoTo(AppStateModule.State.Town, new AppStateModule.StartTownCall());
        game.Until(TownPopupSequenceModule.IsSequenceEnd, "waiting for the end of the arrival");
        game.Frames(30);
    }
}
