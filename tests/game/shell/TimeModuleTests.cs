/*
 * Checks where the game takes its time from: the device before the first login, the server after
 * it. The nested Server module answers each LoginReq with its Now, which a test can change between
 * two logins, and the trace notes each TimeModule.Initialized.
 */
using Varnok.Model;

namespace Varnok.Tests;

public sealed class TimeModuleTests : RunningShell
{
    static readonly DateTime serverTime = new(2030, 5, 1, 12, 0, 0, DateTimeKind.Utc);

    readonly Server server;

    public TimeModuleTests() : base(("Scenes/Shell", "<Scene/>"))
    {
        Register<StorageModule<BasicStorage>>();
        Register<TimeModule>();
        server = Register<Server>();
        GameSystem.Dispatcher.RegisterHandler<TimeModule.Initialized>(_ => Trace.Add("set"));
    }

    [Fact]
    public void It_follows_the_server_whatever_the_player_does_to_the_clock()
    {
        new LoginReq().Request();
        // Setting the device's clock must not matter after the login; only the 100 frames that
        // follow count.
        Time.UtcNow = Time.UtcNow.AddDays(3);
        Seconds(2);
        Assert.Equal(serverTime.AddSeconds(2), TimeModule.UtcNow(), TimeSpan.FromMilliseconds(50));
        server.Now = serverTime.AddHours(1);
        new LoginReq().Request();
        Seconds(1);
        Assert.Equal(serverTime.AddHours(1).AddSeconds(1), TimeModule.UtcNow(), TimeSpan.FromMilliseconds(50));
        // The second login corrected the time but did not announce it again.
        Assert.Equal("set", Told());
    }

    [Fact]
    public void The_players_clock_knows_summer_time_that_begins_while_the_game_runs()
    {
        Time.UseZone("Europe/Berlin");
        server.Now = new(2030, 3, 30, 20, 0, 0, DateTimeKind.Utc);
        new LoginReq().Request();
        Assert.Equal(21, TimeModule.Now().Hour);
        Time.Skip(TimeSpan.FromHours(12));
        // 20:00 UTC is 21:00 in Berlin in winter. Twelve hours later, at 08:00 UTC on March 31,
        // summer time has begun, so it is 10:00; an offset kept from the login would give 9:00.
        Assert.Equal(10, TimeModule.Now().Hour);
    }

    [Fact]
    public void Before_the_first_login_it_is_the_devices_time()
    {
        Assert.Equal(Time.UtcNow, TimeModule.UtcNow(), TimeSpan.FromMilliseconds(50));
        Assert.Equal("TimeModule not initialized!!!", Complained());
    }

    sealed class Server : Module
    {
        public DateTime Now { get; set; } = serverTime;

        [RequestHandler]
        void Handler(LoginReq req)
        {
            // The time goes in before the reply, because a test may read the new time right after
            // Request, with no frame between.
            req.ServerTime = Now;
            req.ReplyResult(true);
        }
    }
}
