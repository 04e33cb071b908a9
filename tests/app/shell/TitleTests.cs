/*
 * Checks what the player meets at the title: the advice to update, the change from jingle to
 * music, and a notice that closes without a click.
 */
namespace Tessaly.Tests;

public sealed class TitleTests : IDisposable
{
    const string START = "TitleCanvas/TownButton", LATER = "DialogCanvas/CancelButton";

    readonly RunningGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void An_update_is_recommended_once_a_day()
    {
        // Runs before handlers of later priority, so they see the opened connection as one whose
        // server recommends an update.
        GameSystem.Dispatcher.RegisterHandler<ServerModule.Opened>(msg => msg.IsUpdatedRecommended = true, null, (int)HandlerPriority.Initial);
        game.Click(START);
        Assert.Equal(I18N.GetText("desc_recommendUpdateClient"), RunningGame.TextOf("DialogCanvas/ContentText"));
        game.Click(LATER);
        Assert.Equal(AppStateModule.State.Title, RunningGame.State);
        game.Click(START);
        game.Until(() => RunningGame.IsAt(AppStateModule.State.Town), "on the way to the town");

        // Moves the last advice back by a day, which makes it due again. Before that, the second
        // click on the same day went straight to the town.
        BasicStorage.LastUpdateRecommendedTime = TimeModule.Now().AddDays(-1);
        new AppStateModule.ExitCall { ForceToReturnTitle = true }.Dispatch();
        game.Click(START);
        Assert.True(RunningGame.Shows(LATER));
    }

    [Fact]
    public void The_music_waits_for_the_end_of_the_jingle()
    {
        game.Until(() => RunningGame.IsAt(AppStateModule.State.Title), "on the way to the title");
        Assert.True(SoundModule.IsPlaying("LoadStart_jingle"));
        var music = SoundModule.GetPlaylistController(SoundModule.PLAYLIST_CONTROLLER_NAME)!;
        game.Until(() => music.CurrentClip != null, "waiting for the music");
        // Until stops at the first frame that has a clip, so this catches even a short overlap.
        Assert.False(SoundModule.IsPlaying("LoadStart_jingle"));
    }

    [Fact]
    public void A_notice_leaves_by_itself()
    {
        game.StartUp();
        var notice = NoticeDialog.Show("Done", autoClose: 2, DialogOptions.None);
        game.Until(() => notice.IsOpened, "waiting for the notice");
        Assert.Equal("Done", RunningGame.TextOf("DialogCanvas/ContentText"));
        game.Until(() => DialogModule.FocusedDialog == null, "waiting for its end");
    }
}
