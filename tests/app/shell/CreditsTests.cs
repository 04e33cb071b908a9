/*
 * Opens the credits from the town's settings and checks that the screen can't go to sleep while
 * they show. The earlier timeout has to come back whether the player closes them or a forced
 * return to the title does.
 */
namespace Tessaly.Tests;

public sealed class CreditsTests : IDisposable
{
    readonly RunningGame game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(true), InlineData(false)]
    public void The_screen_stays_on_as_long_as_they_are_there(bool isClosedByPlayer)
    {
        game.Click("TitleCanvas/TownButton");
        game.Click("TownMenuCanvas/GameSetting");
        // Set before the credits open, so that the last assertion can tell that this very value
        // was put back.
        Screen.SleepTimeout = 30;
        game.Click("CustomDialogCanvas/CreditButton");
        game.Until(() => RunningGame.Shows("BGMPlayerCanvas/CloseButton"), "waiting for the credits");
        Assert.Equal(Screen.NeverSleep, Screen.SleepTimeout);
        if (isClosedByPlayer) game.Click("BGMPlayerCanvas/CloseButton");
        else new AppStateModule.ExitCall { ForceToReturnTitle = true }.Dispatch();
        game.Until(() => !RunningGame.Shows("BGMPlayerCanvas"), "waiting for their end");
        Assert.Equal(30, Screen.SleepTimeout);
    }
}
