/*
 * Plays on a connection whose incoming frames pass through a Meddler, and checks that the game
 * repairs the link, gives it up or fails a single request, as the fault demands. A test sets
 * meddler.Change or ChangeMessages, sends a request, often through Ask, and compares the repairs
 * and closings gathered in events. Until waits at normal speed for replies, while Hurry runs the
 * clock fast to reach timeouts. The meddler's functions may run on another thread than the game,
 * so what they share with a test needs care.
 */
using System.Collections;
using System.Reflection;
using TindralServerEngine;
using Varnok.Protocol;

namespace Tessaly.Tests;

/// <summary>Tests the game on a connection that breaks or changes messages.</summary>
public sealed class LinkTests : IDisposable
{
    /// <summary>
    /// Reaches a private method by name, so renaming Pace or Reset breaks every test here at run
    /// time and not when compiling.
    /// </summary>
    static readonly Action releaseClock = typeof(Time).GetNestedType("Pace", BindingFlags.NonPublic)!.GetMethod("Reset")!.CreateDelegate<Action>();

    readonly RunningGame game = new();
    readonly Meddler meddler;
    readonly List<string> events = [];

    public LinkTests()
    {
        // The first start logs in over a sound link. Only the connection opened by Reopen runs
        // through the meddler, so a second start is needed. The handlers come last, which keeps
        // the closing in between out of events.
        game.StartUp();
        meddler = new Meddler();
        Reopen();
        game.StartUp();
        GameSystem.Dispatcher.RegisterHandler((TSEModule.Repaired msg) => events.Add("repaired " + msg.Success));
        GameSystem.Dispatcher.RegisterHandler((TSEModule.Closed msg) => events.Add(msg.Reason.ToString()));
    }

    static TSEModule Link => GameSystem.FindModule<TSEModule>()!;
    static ServerModule Server => GameSystem.FindModule<ServerModule>()!;

    public void Dispose()
    {
        meddler.Dispose();
        game.Dispose();
    }

    [Theory]
    [InlineData("hangs up", null)]
    [InlineData("is cut short", "is no SC_GameLogicMessage")]
    [InlineData("skips an id", "messageId = ")]
    [InlineData("never ends", null)]
    public void A_lost_reply_comes_with_the_repair_and_is_paid_once(string fault, string? warning)
    {
        var isSpoiled = false;
        // Byte 3 of a frame is the message type, and the three before it hold the length, lowest
        // byte first. So one fault announces 2 bytes and brings 2, and another announces
        // 16,777,215 that never come. Null hangs up. The change replaces itself after one reply,
        // so that the repair can succeed.
        meddler.Change = frame =>
        {
            if (frame[3] != (byte)MessageTypeSC.GameLogicMessage) return frame;
            Volatile.Write(ref isSpoiled, true);
            meddler.Change = sound => sound;
            return fault switch
            {
                "is cut short" => [2, 0, 0, frame[3], 1, 1],
                "skips an id" => [.. frame[..5], 1, .. frame[6..]],
                "never ends" => [0xFF, 0xFF, 0xFF, frame[3]],
                _ => null,
            };
        };
        var purchase = new PurchaseReq { Kind = PurchaseKind.HeartFull };
        var isAnswered = false;
        GameSystem.Dispatcher.Request(purchase, (PurchaseReq _) => isAnswered = true);
        // Time may run fast only from here: on a busy machine, the server's few milliseconds would count as many seconds.
        game.Until(() => Volatile.Read(ref isSpoiled), "waiting for the server");
        game.Frames(10);
        // Nothing tells the game that the rest of this frame will not come, so it has to run into
        // its timeout before a repair begins.
        if (fault == "never ends") Hurry(() => Link.IsRepairing);
        // Game time has to run at normal speed again while the server replies.
        using var pace = Time.RealPace();
        game.Until(() => isAnswered, "waiting for the reply");

        Assert.Equal(["repaired True"], events);
        Assert.Equal(1100, purchase.TotalItems!.Single(item => item.Type == ServerItemType.Coin).Count);
        if (warning != null) game.Problems.Expect(warning);
    }

    [Fact]
    public void The_server_hears_of_nothing_before_it_is_saved()
    {
        using var disk = new ManualResetEventSlim();
        // Not for ever, as a failed test would then never end.
        _ = WriteQueue.Add(() => disk.Wait(TimeSpan.FromSeconds(5)));
        var isAnswered = false;
        GameSystem.Dispatcher.Request(new SyncReqV3(), (SyncReqV3 _) => isAnswered = true);
        // Fifty rounds of 2 ms give the server at least a tenth of a second to answer too early,
        // while the queue is still held up.
        for (var i = 0; i < 50; i++)
        {
            GameSystem.ModuleManager.Update();
            Thread.Sleep(2);
        }
        Assert.False(isAnswered);

        disk.Set();
        game.Until(() => isAnswered, "waiting for the reply");
    }

    [Fact]
    public void A_reply_that_cannot_be_read_fails_its_request_and_no_other()
    {
        // Only the payload is cut, and the frame around it stays valid. So the link needs no
        // repair, and the failure stays with this request.
        meddler.ChangeMessages(message => message with { Payload = message.Payload[..10] });
        Assert.True(Ask(new SyncReqV3()).ChannelClosed);
        game.Problems.Expect("Deserializing failed");
        meddler.Change = frame => frame;
        Assert.True(Ask(new SyncReqV3()).Success);
        Assert.Empty(events);
    }

    [Fact]
    public void Empty_rows_of_a_reply_are_left_out()
    {
        meddler.ChangeMessages(message => message with { Payload = AddEmptyRows(message.Payload) });
        var sync = Ask(new SyncReqV3());
        Assert.True(sync.Success);
        Assert.All(ListsOf(sync), list => Assert.DoesNotContain(null, list.Cast<object?>()));
        // The last mail left is the one added with a single null attachment, as the null row after
        // it has been dropped. Its list must be empty too.
        Assert.Empty(sync.Mails![^1].Attachments);
    }

    [Fact]
    public void A_request_too_large_for_a_frame_fails_and_leaves_no_gap()
    {
        // A name of MAX_PAYLOAD characters leaves no room for the rest of the message. It must
        // fail before it uses up a message id, or the next request would cause a repair.
        Assert.True(Ask(new LoginReq { UserName = new string('x', MessageEncoding.MAX_PAYLOAD) }).ChannelClosed);
        game.Problems.Expect("Serializing failed");
        Assert.True(Ask(new SyncReqV3()).Success);
        Assert.Empty(events);
    }

    [Theory]
    [InlineData(true, "UnknownInHandshaking"), InlineData(false, "ConnectionTimeout")]
    public void A_server_that_never_makes_sense_is_given_up(bool skipsIds, string reason)
    {
        meddler.ChangeMessages(message => skipsIds ? message with { MessageId = 999 } : message with { Payload = [] });
        // With skipped ids the condition is true at once, so time is not hurried. With empty
        // payloads the game has to wait for a timeout, so time runs fast until the link is closed.
        Assert.True(Ask(new SyncReqV3(), hurriesUntil: () => skipsIds || Link.IsClosed).ChannelClosed);
        Assert.Equal((reason, true), (events[^1], Server.IsClosed));
        game.Problems.Take();
    }

    [Fact]
    public void A_repair_before_the_server_is_ready_goes_on_with_the_login()
    {
        var count = 0;
        // The count rises only for game messages, so just the first of them, during the login, is
        // lost.
        meddler.Change = frame => frame[3] == (byte)MessageTypeSC.GameLogicMessage && count++ == 0 ? null : frame;
        Reopen();
        game.StartUp();
        Assert.Equal(["ByClient", "repaired True"], events);
    }

    [Fact]
    public void A_closed_session_stays_closed_when_its_socket_is_lost()
    {
        Server.Close();
        Link.Cut();
        game.Frames(30);
        Assert.Equal(["ByClient"], events);
        Assert.True(Link.IsClosed);
    }

    [Fact]
    public void A_link_that_nobody_uses_stays_sound()
    {
        var end = Time.SinceStartup + 100;
        Hurry(() => Time.SinceStartup > end);
        Assert.Empty(events);
    }

    [Fact]
    public void A_login_without_an_answer_ends()
    {
        // An empty array swallows the reply but keeps the connection, unlike null, so only the
        // time limit can end the login.
        meddler.Change = frame => frame[3] == (byte)MessageTypeSC.GameLogicMessage ? [] : frame;
        Reopen();
        Hurry(() => Server.IsClosed);
        game.Problems.Expect("No answer in time");
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void Whoever_needs_the_server_waits_for_the_repair_and_for_the_journal(bool isAfterMaintenance)
    {
        if (isAfterMaintenance)
        {
            Server.Close();
            new ServerModule.Closed { IsVersionHigh = true }.Dispatch();
            Server.Open();
            game.StartUp();
        }
        var reports = GameSystem.FindModule<SyncReportModule>()!;
        // The star is earned while the link is down, so its report waits in the journal. The chore
        // may end only when the link is open again and the report has been delivered.
        Link.Cut();
        reports.GainStoryReward("Test", [ServerItem.NewStar(1)]);
        var waiting = Chore.Execute(ConnectionModule.AssureLogin());
        game.Until(() => waiting.IsDone, "waiting for the login");
        Assert.True(Link.IsOpened && reports.IsJournalEmpty);
    }

    [Theory]
    [InlineData(1), InlineData(2), InlineData(3)]
    public void Garbled_frames_never_leave_the_screen_blocked(int seed)
    {
        var random = new Random(seed);
        meddler.Change = frame =>
        {
            lock (random) return Garble(frame, random);
        };
        for (var round = 0; round < 12; round++)
        {
            // Rounds 0, 3, 6 and 9 start from a closed session, so that garbled frames hit the
            // login as well as the purchase.
            if (round % 3 == 0) Server.Close();
            var buying = Chore.Execute(Buy);
            Hurry(() => buying.IsDone || Dialog.CurrentDialog != null);
            while (Dialog.CurrentDialog != null) game.Click("DialogCanvas/OkButton");
            Hurry(() => buying.IsDone);
            Assert.False(GameSystem.FindModule<InputBlockModule>()!.IsBlocked);
        }
        meddler.Change = frame => frame;
        Reopen();
        game.StartUp();
        // Three spaces and "at" begin a line of a .NET stack trace, so garbled frames may cause
        // complaints but no logged exception with its trace.
        Assert.DoesNotContain(game.Problems.Take(), line => line.Contains("   at "));

        static IEnumerator Buy()
        {
            // A successful login leaves the input blocked here for the purchase, so it is allowed
            // again at the end, whether or not the purchase worked.
            var login = ConnectionModule.WaitForLoginReturn(allowInputIfSuccess: false);
            yield return login;
            if (login.Value) yield return WaitFor.Reply(new PurchaseReq { Kind = PurchaseKind.HeartFull });
            if (login.Value) InputBlockModule.Allow(true);
        }
    }

    /// <summary>
    /// Of 24 equally likely draws, one hangs up, one cuts the frame short, one fills it with noise
    /// and two flip a single bit. The other 19 let it pass, so that some rounds get beyond the
    /// login.
    /// </summary>
    static byte[]? Garble(byte[] frame, Random random)
    {
        switch (random.Next(24))
        {
            case 0: return null;
            case 1: return frame[..random.Next(frame.Length)];
            case 2: random.NextBytes(frame); break;
            case 3 or 4: frame[random.Next(frame.Length)] ^= (byte)(1 << random.Next(8)); break;
        }
        return frame;
    }

    /// <summary>
    /// Looks at public fields only, and OfType leaves out those that are null or no lists.
    /// </summary>
    static IEnumerable<IList> ListsOf(SyncReqV3 sync) => typeof(SyncReqV3).GetFields().Select(field => field.GetValue(sync)).OfType<IList>();

    static byte[] AddEmptyRows(byte[] payload)
    {
        using var reader = new BinaryReader(new MemoryStream(payload));
        // A payload begins with a four-byte number for its type. Replies of other types go through
        // untouched, and for this one the number is copied back in front of the changed content.
        if (new VarnokProtocol().ToType(reader.ReadInt32()) != typeof(SyncReqV3)) return payload;
        var sync = VarnokSerializeRoutine.DeserializeRep<SyncReqV3>(reader);
        sync.Mails!.Add(new() { Attachments = [null!] });
        foreach (var list in ListsOf(sync)) list.Add(null);
        using var changed = new MemoryStream();
        using var writer = new BinaryWriter(changed);
        writer.Write(payload.AsSpan(0, sizeof(int)));
        VarnokSerializeRoutine.SerializeRep(writer, sync);
        return changed.ToArray();
    }

    static void Reopen()
    {
        Server.Close();
        Server.Open();
    }

    /// <summary>
    /// The reply is written into the request object itself, so the same object is returned once it
    /// has been answered.
    /// </summary>
    T Ask<T>(T request, Func<bool>? hurriesUntil = null) where T : RequestBase
    {
        var isAnswered = false;
        GameSystem.Dispatcher.Request(request, (T _) => isAnswered = true);
        if (hurriesUntil != null) Hurry(hurriesUntil);
        game.Until(() => isAnswered, "waiting for the reply");
        return request;
    }

    /// <summary>Lets time run fast, a minute in about a second, although the game waits for the server.</summary>
    void Hurry(Func<bool> condition)
    {
        // Counts 60 frames as a second and gives up after 600 of them. The clock is released
        // before each frame, and the sleep in every third gives the server some real time, about
        // 20 ms per game second.
        for (var second = 0; !condition(); second++)
        {
            Assert.True(second < 600, $"The game waits for ever.\n{game.Problems}");
            for (var frame = 0; frame < 60 && !condition(); frame++)
            {
                releaseClock();
                game.Frames(1);
                if (frame % 3 == 0) Thread.Sleep(1);
            }
        }
    }
}
