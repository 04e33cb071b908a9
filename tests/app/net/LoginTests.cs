/*
 * Drives the login of a running game and checks the order of its steps, the dialogs after a
 * failure and the fate of requests that depend on it. Each test case gets a game of its own and a
 * registered Helper, whose handlers take part in the login's tasks and can make the sync task
 * fail. Failures come from a MoodyPlatform that refuses or stays silent, from Helper.Syncs, or
 * from messages about a closed connection that a test dispatches or alters. A test that provokes a
 * logged error names it with game.Problems.Expect.
 */
using System.Collections;
using System.Net;
using System.Net.Sockets;

namespace Tessaly.Tests;

/// <summary>Tests the login, and what the player is told when it fails.</summary>
public sealed class LoginTests : IDisposable
{
    /// <summary>
    /// The title shows the first button after a login and the second after a failure, so the tests
    /// read the outcome from which one is visible.
    /// </summary>
    const string START = "TitleCanvas/TownButton", LOGIN = "TitleCanvas/LoginButton";

    readonly RunningGame game = new();
    readonly Helper helper = new();

    public LoginTests() => GameSystem.RegisterModule(helper, null, ModulePriority.Default);

    static ServerModule Server => GameSystem.FindModule<ServerModule>()!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_login_goes_through_the_steps_in_their_order()
    {
        var connection = GameSystem.FindModule<ConnectionModule>()!;
        // Registered before StartUp, or the first step would be missing. The trace then mixes two
        // sources: step names from here, "sync" and "backup" from Helper. Their places in the
        // expected text show that the tasks run between LuskLogined and ServerOpened.
        GameSystem.Dispatcher.RegisterHandler<ConnectionModule.Updated>(_ => helper.Trace.Add(connection.CurrentStep.ToString()));
        game.StartUp();
        Assert.Equal("Begin LuskAuthFinished LuskLogined sync backup ServerOpened", string.Join(' ', helper.Trace));
        Assert.True(RunningGame.Shows(START) && GameSystem.FindModule<TimeModule>()!.IsInitialized);
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void A_platform_that_refuses_keeps_the_town_shut_until_another_try_succeeds()
    {
        // The platform answers each request with nothing but this error code, and the same 10009
        // has to come back inside the brackets of the dialog's text.
        var platform = new MoodyPlatform { Refusal = 10009 };
        game.Click(LOGIN);
        Assert.EndsWith("(CODE:1001[10009|1])", RunningGame.TextOf("DialogCanvas/DescText"));
        Assert.Contains("ConnectionFailed\tReason=LuskLoginFailed", File.ReadAllText(Services.TrackingLog.PathIn(game.Folder)));
        Assert.False(RunningGame.Shows(START));
        game.Click("DialogCanvas/OkButton");
        platform.Refusal = 0;
        game.Click(LOGIN);
        Assert.Equal((true, false), (RunningGame.Shows(START), RunningGame.Shows(LOGIN)));
    }

    [Fact]
    public void A_platform_that_never_answers_gives_the_screen_back()
    {
        // The refusal comes first because it brings up the login button that the test has to
        // click. Once IsSilent is set it wins over Refusal, so the 10009 is not sent again.
        var platform = new MoodyPlatform { Refusal = 10009 };
        game.Until(() => RunningGame.Shows(LOGIN), "waiting for the refusal");
        platform.IsSilent = true;
        game.Click(LOGIN);
        // No answer came, so this dialog can only be there because the login stopped waiting by
        // itself.
        game.Click("DialogCanvas/OkButton");
        Assert.Equal("[-1]", ConnectionModule.LastLuskCode);
        Assert.True(RunningGame.Shows(LOGIN));
    }

    [Fact]
    public void A_task_that_fails_closes_the_session_before_the_next_one()
    {
        helper.Syncs = false;
        game.Click(LOGIN);
        Assert.EndsWith("(CODE:1002)", RunningGame.TextOf("DialogCanvas/DescText"));
        // The sync task was reached twice and "backup" not once, so a failed task keeps the next
        // one from running.
        Assert.Equal(["sync", "sync"], helper.Trace);
        game.Problems.Expect("LoginTaskSyncReq FAILED!");
    }

    /// <summary>The dialog waits for the login, which waits until the player has read the message. So that must be on top.</summary>
    [Fact]
    public void Maintenance_is_told_on_top_of_the_dialog_that_asked()
    {
        var platform = new MoodyPlatform();
        game.StartUp();
        // Set only after StartUp, so that the game is logged in and running before the platform
        // begins to refuse.
        platform.Refusal = HvPResult.MAINTENANCE;
        var shop = BasicDialog.Show("Buy?", "Yes", DialogOptions.None);
        var login = Chore.Execute(ConnectionModule.WaitForLoginReturn(true));
        game.Frames(90);
        Assert.Equal(I18N.GetText("desc_maintenance"), RunningGame.TextOf("DialogCanvas/DescText"));
        // Two dialogs are open now. The path is built from the current one, so the click reaches
        // the message and not the shop's question beneath it.
        game.Click(Dialog.CurrentDialog!.Tr.Name + "/OkButton");
        Assert.True(login.IsDone && shop.IsFocused);
    }

    /// <summary>
    /// A block that ends in 1.5 days is told as 2 days left, together with the text for its reason.
    /// With 0 days the test uses an end in 2050, which is told as closed for good, and the reason
    /// "7" is not mentioned.
    /// </summary>
    [Theory]
    [InlineData(1.5, "2", "This account is blocked for now. Days left: 2\nReason: exploiting an error in the game")]
    [InlineData(0, "7", "This account has been closed for good.")]
    public void A_blocked_player_learns_why_and_is_led_to_the_title(double days, string reason, string expected)
    {
        game.StartUp();
        I18N.ChangeLanguage(LangCode.EN);
        game.GoTo(AppStateModule.State.Town, new AppStateModule.StartTownCall());
        // The first login has succeeded by now. Closing the server makes a new one necessary, and
        // that one fails at the sync task.
        helper.Syncs = false;
        Server.Close();
        // The server reports the block at the end of each attempt to log in.
        var end = days > 0 ? TimeModule.UtcNow().AddDays(days) : new DateTime(2050, 1, 1);
        // Writes the block into the message itself, so it needs the Initial priority to come
        // before the handlers that read these values.
        GameSystem.Dispatcher.RegisterHandler<ServerModule.Closed>(
            msg => (msg.IsBlocked, msg.BlockEndDateUtc, msg.BlockReason) = (true, end, reason), null, (int)HandlerPriority.Initial);
        Chore.Execute(ConnectionModule.WaitForLoginReturn(true));
        game.Frames(60);
        Assert.Equal(expected, RunningGame.TextOf("DialogCanvas/ContentText"));
        game.Click("DialogCanvas/OkButton");
        game.Until(() => RunningGame.IsAt(AppStateModule.State.Title), "on the way to the title");
        game.Problems.Expect("LoginTaskSyncReq FAILED!");
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void A_request_that_needs_the_server_runs_only_with_it(bool isReachable)
    {
        game.StartUp();
        // With the server closed, the request has to wait for a new login, and Syncs decides
        // whether that succeeds. If it doesn't, the reply still arrives, but with Success false
        // and without "bought" in the trace.
        Server.Close();
        helper.Syncs = isReachable;
        var request = new Helper.BuyReq();
        var asking = Chore.Execute(Ask);
        game.Until(() => asking.IsDone, "waiting for the reply");
        Assert.Equal((isReachable, isReachable), (request.Success, helper.Trace.Contains("bought")));
        if (!isReachable) game.Problems.Expect("LoginTaskSyncReq FAILED!");

        IEnumerator Ask()
        {
            yield return WaitFor.Reply(request);
        }
    }

    /// <summary>
    /// The messages are empty, not a date, and long.MaxValue, which parses as a number but lies
    /// beyond the last date that a DateTime can hold.
    /// </summary>
    [Theory]
    [InlineData(""), InlineData("BlockEndDate=soon,BlockReason=3"), InlineData("BlockEndDate=9223372036854775807")]
    public void A_block_without_a_readable_end_is_still_a_block(string message)
    {
        game.StartUp();
        ServerModule.Closed? closed = null;
        GameSystem.Dispatcher.RegisterHandler<ServerModule.Closed>(msg => closed = msg);
        // The handler above has to be registered first, as no frame runs between this dispatch and
        // the check: ServerModule must pass the news on at once.
        new TSEModule.Closed { Details = { ["LoginResult"] = "Blocked", ["LoginMessage"] = message } }.Dispatch();
        Assert.True(closed is { IsBlocked: true } && Server.IsClosed);
        game.Problems.Expect("LoginFailed: Blocked");
    }

    [Fact]
    public void The_signpost_names_the_server_at_the_second_try()
    {
        // Port 0 lets the system choose a free port, which LocalEndpoint tells after Start.
        using var web = new TcpListener(IPAddress.Loopback, 0);
        web.Start();
        AppKey.ServerSignPostUrl = $"http://{web.LocalEndpoint}/signs";
        // The space at the end belongs to the request line, as in "GET /signs/1.0.txt HTTP/1.1",
        // so a longer file name does not match.
        var file = $"/signs/{GameSystem.Config["Version"]}.txt ";
        // Runs beside the test because accepting blocks, while the test's own thread has to keep
        // the frames going.
        _ = Task.Run(() =>
        {
            Serve(isDown: true);
            Serve(isDown: false);
        }, TestContext.Current.CancellationToken);
        var resolving = Chore.Execute(ConnectionModule.ResolveServerChore());
        game.Until(() => resolving.IsDone, "waiting for the signpost");
        Assert.Equal("ios", GameSystem.Config["ServerName"]);

        void Serve(bool isDown)
        {
            using var call = web.AcceptTcpClient();
            using var reader = new StreamReader(call.GetStream());
            var request = reader.ReadLine()!;
            // Reads the headers up to the blank line, since closing a connection with unread input
            // can reset it before the answer arrives.
            while (reader.ReadLine() is { Length: > 0 }) { }
            var status = isDown || !request.Contains(file) ? "404 Not Found" : "200 OK";
            // Both answers carry the same three bytes, so the status alone tells the game whether
            // to believe the name.
            call.GetStream().Write(System.Text.Encoding.ASCII.GetBytes($"HTTP/1.1 {status}\r\nContent-Length: 3\r\nConnection: close\r\n\r\nios"));
        }
    }

    /// <summary>Records two of the login's three tasks, can make the first one fail, and has a request that needs the server.</summary>
    sealed class Helper : Module
    {
        public bool Syncs = true;

        public class BuyReq : SuccessRequestBase;

        public List<string> Trace { get; } = [];

        /// <summary>
        /// The &amp;= can only turn a success into a failure, so a failure that is already set
        /// stays even when Syncs is true.
        /// </summary>
        [ReplyHandler(HandlerPriority.Initial)]
        void Handler(ServerModule.LoginTaskSyncReq reply)
        {
            Trace.Add("sync");
            reply.Success &= Syncs;
        }

        [ReplyHandler(HandlerPriority.Initial)] void Handler(ServerModule.LoginTaskBackupReq reply) => Trace.Add("backup");

        /// <summary>
        /// Runs on to "bought" only after a login; otherwise AssureLoginOrExit ends the handler
        /// here.
        /// </summary>
        [RequestHandler]
        IEnumerator Handler(BuyReq req)
        {
            yield return ConnectionModule.AssureLoginOrExit(req);
            Trace.Add("bought");
            req.ReplyResult(true);
        }
    }
}
