/*
 * Plays the game inside the test process and checks its developers' tools, first that a game
 * without the developers' variant has none of them, then how menu, console, commands and recorder
 * behave. Most tests take a logged-in game from Start, act through Run or clicks, and let frames
 * pass before they look, because the interface changes over frames. What depends on the server
 * goes through Await, which waits in real time. Much of the state is read from statics such as
 * GameSystem, SyncResources and AniGifOptions, so each test creates its RunningGame before it
 * touches them.
 */
using System.Net;
using System.Net.Sockets;
using static Tessaly.Tests.DevelopersGame;
using State = Varnok.AppStateModule.State;

namespace Tessaly.Tests;

public class DeveloperGameTests
{
    /// <summary>
    /// The second case sets switches for developers' tools without Variant=Dev. They must have no
    /// more effect than an empty configuration.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_players_game_has_nothing_of_it(bool hasStraySwitches)
    {
        using var chat = new Receiver();
        var address = DrawAddress();
        // The stray switches name this listener and the receiver as their targets. A game that
        // obeyed them would leave a pending connection here or a request there, which the last two
        // assertions look for.
        using var editor = new TcpListener(IPAddress.Parse(address), EditorCommandProtocol.DEFAULT_PORT);
        editor.Start();
        string[] stray = ["EnableEditorCommandClient=True", "BuildHostIP=" + address, "EnableSlackLog=True", "SlackHookUrl=" + chat.Address, "BuildDeveloperName=Alpha"];
        using var game = new RunningGame(config: hasStraySwitches ? stray : []);
        game.StartUp();

        game.Press(KeyCode.F8);
        // The coins are noted before the request, so a server that granted the 5 coins would show
        // up as a difference below, even if it reported a failure.
        var (coins, gift) = (SyncResources.Coin, new Varnok.Protocol.DevAddItemReq { Item = new() { Type = Varnok.Protocol.ServerItemType.Coin, Count = 5 } });
        var isAnswered = false;
        GameSystem.Request(gift, _ => isAnswered = true);
        game.Await(() => isAnswered, "the server's answer");
        game.Problems.Allow("DevAddItemReq");

        Assert.Equal((false, coins), (gift.Success, SyncResources.Coin));
        Assert.Empty(GameSystem.CommandManager.Commands);
        Assert.Empty(GameSystem.Watcher.DevVariables);
        Assert.DoesNotContain((string[])["DebugMenuCanvas", "DifficultyDebugCanvas", "LogConsole"], RunningGame.Shows);
        Assert.DoesNotContain(GameSystem.ModuleManager.ModuleInfos.Keys, module => module is AniGifModule or AlphaDevModule or EditorCommandClient);
        Assert.False(editor.Pending());
        Assert.Empty(chat.Requests);
    }

    [Theory]
    [InlineData("BuildDeveloperName=Alpha", "AlphaDevModule")]
    [InlineData("BuildHost=beta-laptop", "BetaDevModule")]
    [InlineData("BuildHost=x", "")]
    public void Each_developer_gets_their_own_scratch_module(string who, string module)
    {
        using var game = new RunningGame(config: ["PersonalDev=True", who]);
        game.Frames(2);

        game.Problems.Expect("VariantConfig_PersonalDev");
        // The names are joined without a separator, so the one comparison also covers the empty
        // case: a second scratch module would lengthen the string, and an unknown host must give
        // "".
        Assert.Equal(module, string.Concat(GameSystem.ModuleManager.ModuleInfos.Keys.Select(found => found.GetType().Name).Where(name => name.EndsWith("DevModule"))));
        // Without a BetaDevModule the gizmo is expected to be null, and the conditional assignment
        // then does nothing. So the count below is 1 for the beta host and 0 for the others.
        BetaDevModule.GetGizmo<BetaDevModule.Sphere>("spot")?.Radius = 2;
        Assert.Equal(module == "BetaDevModule" ? 1 : 0, Gizmos.Collect().Count);
    }

    [Fact]
    public void The_menu_has_rows_for_the_marked_variables_of_thirteen_groups_and_configuration_sets_them()
    {
        using var game = Start("UIOptions.ShowFps=True");
        game.Click("DebugMenuCanvas/TitleMenuButton");
        game.Click("DebugMenuCanvas/Heads/Variable");
        GameSystem.Watcher.EditVariable("AniGifOptions.Quality", 77);

        Assert.Equal(13, GameSystem.Watcher.Groups.Count);
        Assert.Equal(8, PlayTarget.Find("DebugMenuCanvas/VariableTab/Content")!.Transform.ChildCount);
        Assert.True(RunningGame.Shows("DebugMenuCanvas/FpsText"));
        // The slider ends at 30. Showing it must not change a higher value.
        Assert.Equal(("77", 77), (RunningGame.TextOf("AniGifOptions.Quality/ValueLabel"), AniGifOptions.Quality));
    }

    [Fact]
    public void A_dialog_turns_back_a_window_that_is_still_opening()
    {
        using var game = Start();
        // Both halves interrupt the opening after 5 frames and judge after 60. A close click that
        // comes so early is ignored and the menu ends up open, whereas the command in the second
        // half must leave the tabs hidden.
        var menu = GameSystem.FindModule<DebugMenuCanvasController>()!;
        new InputAssistant.Clicked().Dispatch("DebugMenuCanvas/TitleMenuButton");
        game.Frames(5);
        new InputAssistant.Clicked().Dispatch("DebugMenuCanvas/CloseButton");
        game.Frames(60);
        Assert.True(menu.IsMenuOpened());

        game.Click("DebugMenuCanvas/CloseButton");
        new InputAssistant.Clicked().Dispatch("DebugMenuCanvas/TitleMenuButton");
        game.Frames(5);
        Run("ChangeUseCoin");
        game.Frames(60);
        Assert.False(RunningGame.Shows("DebugMenuCanvas/Tabs"));
    }

    [Fact]
    public void The_console_keeps_the_last_thousand_lines()
    {
        using var game = Start();
        Run("ToggleLog");
        for (var i = 0; i < 1200; i++) LogSystem.Info($"<b>{i}");
        game.Frames(2);

        var console = PlayTarget.Find("LogConsole")!.GetComponent<LogConsole>()!;
        Assert.Equal((1000, 999), (console.Data.Count, console.LastShown));
        Assert.Contains(console.Shown, row => row.Label is { Value: "<b>1199", RichText: false });
    }

    [Fact]
    public void Each_call_of_the_summary_shows_it_with_the_window_and_every_other_one_lets_it_stay()
    {
        using var game = Start();
        // The order matters, because the command's effect depends on how often it has run: after
        // the first call the popup outlasts the closed window, after the second it goes with it.
        foreach (var stays in (bool[])[true, false])
        {
            Run("ToggleLogPopup");
            game.Frames(2);
            Assert.True(RunningGame.Shows("LogConsole/Window") && RunningGame.Shows("LogConsole/Popup"));
            game.Click("LogConsole/CloseButton");
            Assert.Equal((false, stays), (RunningGame.Shows("LogConsole/Window"), RunningGame.Shows("LogConsole/Popup")));
        }
    }

    [Theory]
    [InlineData("ToggleLog", "LogConsole")]
    [InlineData("SelectStage", "StageSelectionCanvas")]
    public void A_canvas_that_is_made_on_demand_fills_the_window(string command, string canvas)
    {
        using var game = Start();
        Run(command);
        game.Frames(2);

        var (made, root) = ((RectTransform)PlayTarget.Find(canvas)!.Transform, (RectTransform)PlayTarget.Find("UIRoot")!.Transform);
        // A canvas made at run time could keep a scale or size of its own. Comparing it with
        // UIRoot, not with fixed numbers, keeps the test independent of the window's size.
        Assert.Equal((Vector3.One, root.Rect.Size), (made.LocalScale, made.Rect.Size));
    }

    [Fact]
    public void The_servers_console_answers()
    {
        using var game = Start();
        Run("UserCount");
        Run("ReloadServerData");
        game.Await(() => HasLogged("Accounts: 1") && HasLogged("Nothing was reloaded"), "both answers");
    }

    [Theory]
    [InlineData("DevLogout"), InlineData("DevUnregisterService"), InlineData("ToggleServerConnection")]
    public void After_a_command_that_ends_the_session_the_next_request_logs_in_again(string command)
    {
        using var game = Start();
        Run(command);
        game.Frames(60);
        // The session has ended by now and nothing here logs in again, so the gift can only
        // succeed if the request itself brings about a new login.
        var gift = new ServerDevModule.DevAddItemReq { Item = Varnok.Protocol.ServerItem.NewFreeCoin(5) };
        gift.Request();
        game.Await(() => gift.Success, "the gift");
    }

    [Fact]
    public void A_reset_without_a_server_says_so_and_frees_the_input()
    {
        using var game = Start();
        // The server goes first and the game's connection after it, so the reset finds neither an
        // open connection nor a server to dial.
        GameSystem.FindModule<ServerLink>()!.Server!.Dispose();
        GameSystem.FindModule<ServerModule>()!.Close();

        Run("InitializeGame");
        game.Await(() => HasLogged("초기화에 실패하였습니다."), "the reset's line");

        game.Until(() => RunningGame.IsAt(State.Title), "the input must be free");
        game.Problems.Take();
    }

    /// <summary>
    /// A single given side sets the other by the window's shape: 320 wide gives 320 * 1080 / 1920 =
    /// 180, and 240 high gives 426.67, cut to 426. Margins count on both sides: a ratio of 0.25
    /// leaves 1000 * 0.5 = 500, and 10 pixels leave 980. Two margins of 0.6 take more than the
    /// whole width, so the recording is refused although a size is given.
    /// </summary>
    [Theory]
    [InlineData(GifCaptureMode.Ratio, 0, 320, 0, 1920, 1080, "320 x 180")]
    [InlineData(GifCaptureMode.Ratio, 0, 0, 240, 1920, 1080, "426 x 240")]
    [InlineData(GifCaptureMode.Ratio, 0.25f, 0, 0, 1000, 800, "500 x 800")]
    [InlineData(GifCaptureMode.Pixel, 10, 0, 0, 1000, 800, "980 x 800")]
    [InlineData(GifCaptureMode.Ratio, 0.6f, 320, 180, 1000, 800, null)]
    public void A_recording_has_the_size_that_the_variables_give_or_is_refused(GifCaptureMode mode, float margin, int width, int height, int across, int down, string? size)
    {
        using var game = new RunningGame(config: ["Variant=Dev"]);
        (AniGifOptions.CaptureMode, AniGifOptions.MarginLeft, AniGifOptions.MarginRight) = (mode, margin, margin);
        (AniGifOptions.ImageWidth, AniGifOptions.ImageHeight) = (width, height);
        game.Resize(across, down);
        game.Frames(2);

        Run("ToggleRecord");

        if (size == null) game.Problems.Expect("the picture is empty");
        // Adding a null size leaves just the message's beginning, so the refused case asserts that
        // no recording of whatever size was started.
        Assert.Equal(size != null, HasLogged("AniGif: Start Recording. " + size));
    }
}
