/*
 * Starts a GameServer on a real port and lets RawClients connect, log in, repair sessions and
 * misbehave. The first Connect starts the server with the limits of that moment, so a test that
 * needs others must set them before. Server and clients share one cipher and a folder with new
 * accounts. Most tests end by showing that the server still serves a well-behaved client or that
 * the coins on the disk are right. Dispose then searches the log of every test for stack traces,
 * tokens and the key.
 */
using System.Collections.Concurrent;
using System.Net.Sockets;
using TindralServerEngine;

namespace Services.Tests;

/// <summary>Tests the real server through its port, with good and bad clients.</summary>
public sealed class SessionTests : IDisposable
{
    const string ME = "1001", OTHER = "1002";

    readonly string folder = Directory.CreateTempSubdirectory("sessions").FullName;
    readonly FrameCipher cipher = FrameCipher.Draw();
    /// <summary>
    /// The server can write lines from several threads at once.
    /// </summary>
    readonly ConcurrentQueue<string> lines = [];
    readonly List<RawClient> clients = [];
    /// <summary>
    /// Null until the first Connect.
    /// </summary>
    GameServer? server;
    ServerLimits limits = new();

    /// <summary>
    /// Built anew at each use, so it takes the limits as they are then. Changing them later doesn't
    /// reach a running server.
    /// </summary>
    ServerSettings Settings => new(new(folder, "Test", new(), () => DateTime.UnixEpoch, lines.Enqueue), cipher) { Limits = limits };

    public void Dispose()
    {
        // Clients and server are closed before the folder is deleted, since the server has its
        // accounts there, and the log is read once nothing more can be written to it.
        clients.ForEach(client => client.Dispose());
        server?.Dispose();
        Directory.Delete(folder, recursive: true);
        // A stack trace in the log means that something happened for which the server isn't prepared.
        Assert.DoesNotContain(lines, line => line.Contains("   at ") || line.Contains("token-") || line.Contains(cipher.Export()));
    }

    /// <summary>
    /// A wrong transport version is refused without a detail, the rest with a Result. The parts of
    /// a version are compared as numbers: 0.99.20 is lower than 0.100.01, although it would come
    /// later as text. One that can't be read counts as low.
    /// </summary>
    [Theory]
    [InlineData(0x20000002, "Varnok", "0.100.01", KickReason.ProtocolMismatch, null)]
    [InlineData(0x20000001, "Chess", "0.100.01", KickReason.ByLogic, "GameTypeInvalid")]
    [InlineData(0x20000001, "Varnok", "0.99.20", KickReason.ByLogic, "ProtocolVersionLow")]
    [InlineData(0x20000001, "Varnok", "soon", KickReason.ByLogic, "ProtocolVersionLow")]
    [InlineData(0x20000001, "Varnok", "0.100.02", KickReason.ByLogic, "ProtocolVersionHigh")]
    public void Another_game_or_version_is_told_why_not(int transport, string game, string version, KickReason reason, string? result)
    {
        var client = Connect();
        client.Send(RawClient.Greeting(version) with { ProtocolVersion = transport, GameName = game });
        var kick = client.Next<SC_YouAreKicked>();
        Assert.Equal((reason, result), (kick.Reason, kick.Detail.GetValueOrDefault("Result")));
    }

    /// <summary>
    /// The lower 24 bits, 0x400007, come back as they were sent. The top byte 0xCD is replaced, and
    /// the two expected values differ only in the highest bit, which is set after a login.
    /// </summary>
    [Theory]
    [InlineData(false, 0x21400007u)]
    [InlineData(true, 0xA1400007u)]
    public void A_reply_keeps_the_ids_of_its_request_and_none_of_its_old_verdicts(bool isLoggedIn, uint expected)
    {
        var client = isLoggedIn ? Connect().LogIn(ME) : Connect().Open();
        Assert.Equal(expected, (uint)client.Ask(new SyncReqV3 { FlagValue = (MessageCore.Flag)0xCD400007 }).FlagValue);
    }

    [Fact]
    public void After_a_repair_a_purchase_is_answered_again_but_paid_once()
    {
        var first = Connect().LogIn(ME);
        var purchase = new PurchaseReq { Kind = PurchaseKind.HeartFull };
        first.Post(purchase);
        // Read but not acknowledged, so the server has to keep this reply and send it again after
        // the repair.
        var lost = first.Next<SC_GameLogicMessage>();

        var second = Repair(first.Session);
        second.Next<SC_RepairSessionOK>();
        // The repair moves the session to the new connection, and the server closes the old one.
        first.ExpectEnd();
        var again = second.Next<SC_GameLogicMessage>();
        // The login had id 1 and the purchase id 2. Going back to 1 makes Post send the purchase
        // as 2 again, which the server has already handled.
        second.LastSentId = first.LastSentId - 1;
        second.Post(purchase);

        Assert.Equal(first.LastSentId, second.Next<SC_Ack>().LastReceivedMessageId);
        Assert.Equal(lost.MessageId, again.MessageId);
        Assert.Equal(lost.Payload, again.Payload);
        // 2000 less one price of 900.
        Assert.Equal(1100, CoinsOf(ME));
    }

    [Fact]
    public void A_wrong_secret_neither_takes_a_session_nor_ends_it()
    {
        var owner = Connect().LogIn(ME);
        // The three attempts fail at different checks: a wrong secret for a real session, a
        // session that doesn't exist, and a wrong token for the owner's account. The owner's
        // connection must survive them all.
        Assert.Equal(KickReason.WrongSessionSecret, Repair(owner.Session with { SessionSecret = "" }).Next<SC_YouAreKicked>().Reason);
        Assert.Equal(KickReason.SessionRepairFailed, Repair(owner.Session with { SessionId = 77 }).Next<SC_YouAreKicked>().Reason);
        Assert.False(Connect().Open().Ask(new LoginReq { LoginKey = ME, QoToken = "a guess" }).Success);
        Assert.True(owner.Ask(new SyncReqV3()).Success);
    }

    [Fact]
    public void A_second_login_replaces_the_first()
    {
        var first = Connect().LogIn(ME);
        Connect().LogIn(ME);
        Assert.Equal(KickReason.ReplacedByAnotherSocket, first.Next<SC_YouAreKicked>().Reason);
    }

    [Theory]
    [InlineData("says nothing"), InlineData("trickles"), InlineData("has another key"), InlineData("begins with a ping")]
    [InlineData("announces much as a stranger"), InlineData("announces too much"), InlineData("skips an id"), InlineData("falls silent")]
    [InlineData("sends an unknown message"), InlineData("never acknowledges"), InlineData("never reads")]
    public void A_bad_peer_is_dropped_and_the_next_is_served(string manner)
    {
        // The limits are shortened before Connect starts the server, so these cases end after
        // about a second.
        if (manner is "says nothing" or "trickles") limits = new() { FirstFrameTime = TimeSpan.FromSeconds(1) };
        if (manner is "falls silent") limits = new() { IdleTime = TimeSpan.FromSeconds(1) };
        var peer = Connect();
        Misbehave(peer, manner);
        // The client's own timeout makes this fail if the server keeps the bad peer.
        peer.ExpectEnd();
        Connect().LogIn(OTHER);
    }

    [Fact]
    public void A_crowd_of_strangers_throws_no_player_out_and_is_forgotten()
    {
        // With room for four sockets and two sessions without one, 20 strangers must push each
        // other out, not the player who is logged in.
        limits = new() { SocketCount = 4, OrphanCount = 2 };
        var player = Connect().LogIn(ME);
        var crowd = Enumerable.Range(0, 20).Select(_ => Connect().Open()).ToList();

        crowd[0].ExpectEnd();
        // The first stranger's session is gone as well as its socket, so it can't be repaired.
        Assert.Equal(KickReason.SessionRepairFailed, Repair(crowd[0].Session).Next<SC_YouAreKicked>().Reason);
        Assert.True(player.Ask(new SyncReqV3()).Success);
    }

    [Theory]
    [InlineData(1), InlineData(2), InlineData(3)]
    public void Garbled_frames_change_no_other_account(int seed)
    {
        // A fixed seed, so a failure can be repeated.
        var random = new Random(seed);
        var bystander = Connect().LogIn(OTHER);
        for (var round = 0; round < 150; round++)
        {
            // A quarter of the peers send their frame without any greeting. Each peer is closed
            // here and again in Dispose, so closing twice must do no harm.
            using var peer = random.Next(4) == 0 ? Connect() : Connect().LogIn(ME);
            // Either a login to the bystander's account with a wrong token, or the use of an item.
            RequestBase request = random.Next(2) == 0 ? new LoginReq { LoginKey = OTHER, QoToken = "x" } : new ItemUsedReq { UsedItems = [ServerItem.NewStar(1)] };
            var frame = MessageEncoding.ToServer(cipher, new CS_GameLogicMessage(peer.LastSentId + 1, RawClient.PayloadOf(request)));
            // One frame in five is pure noise. Up to three bits are then flipped, and one in three
            // is cut short, perhaps to nothing. Some frames stay whole.
            if (random.Next(5) == 0) random.NextBytes(frame);
            for (var flips = random.Next(4); flips > 0; flips--) frame[random.Next(frame.Length)] ^= (byte)(1 << random.Next(8));
            peer.SendBytes(random.Next(3) == 0 ? frame.AsSpan(0, random.Next(frame.Length)) : frame);
            // Tells the server that no more bytes come, so it doesn't wait for the rest of a cut
            // frame.
            peer.Finish();
            peer.ExpectEnd();
        }
        Assert.True(bystander.Ask(new SyncReqV3()).Success);
        // Neither the bystander's connection nor its balance may have changed.
        Assert.Equal(2000, CoinsOf(OTHER));
    }

    [Fact]
    public void A_port_in_use_is_refused_but_one_just_left_is_not()
    {
        Connect().LogIn(ME);
        // Asks for the port that the running server was given.
        var same = Settings with { Port = server!.Endpoint.Port };
        Assert.Throws<SocketException>(() => new GameServer(same));
        server.Dispose();
        server = new GameServer(same);
        // Connect finds a server in place and uses it instead of starting another.
        Connect().LogIn(ME);
    }

    /// <summary>
    /// "says nothing" has no case, because doing nothing is its whole behaviour. Results of sending
    /// are mostly ignored, since the server may hang up in the middle.
    /// </summary>
    void Misbehave(RawClient peer, string manner)
    {
        switch (manner)
        {
            case "trickles":
                // Ten bytes take the whole second allowed for the first frame, so steady progress
                // must not extend the time. The loop ends when a byte can't be sent.
                foreach (var one in MessageEncoding.ToServer(cipher, RawClient.Greeting()).TakeWhile(one => peer.SendBytes([one]))) Thread.Sleep(100);
                break;
            case "has another key": peer.SendBytes(MessageEncoding.ToServer(FrameCipher.Draw(), RawClient.Greeting())); break;
            case "begins with a ping": peer.Send(new CS_Ping()); break;
            // Only these four bytes are sent, here and in the next case, so the server must refuse
            // them without waiting for more.
            case "announces much as a stranger": peer.Open().SendBytes([0, 0, 1, 3]); break;
            case "announces too much": peer.LogIn(ME).SendBytes([0xFF, 0xFF, 0xFF, 3]); break;
            // The login was 1, so 3 leaves out 2.
            case "skips an id": peer.LogIn(ME).Send(new CS_GameLogicMessage(3, RawClient.PayloadOf(new SyncReqV3()))); break;
            case "falls silent": peer.Open(); break;
            // The id is the right one, so only the payload can be the reason for the end.
            case "sends an unknown message": peer.LogIn(ME).Send(new CS_GameLogicMessage(2, [1, 2, 3, 4, 5])); break;
            case "never acknowledges":
                peer.Open();
                // Post doesn't read or acknowledge, unlike Ask. This is one request more than the
                // limit.
                for (var i = 0; i <= limits.UnacknowledgedCount; i++) peer.Post(new SyncReqV3());
                break;
            case "never reads":
                var pings = Enumerable.Repeat(MessageEncoding.ToServer(cipher, new CS_Ping()), 4096).SelectMany(ping => ping).ToArray();
                peer.Open();
                // Sends 4096 pings at a time without reading an answer, until sending fails. The
                // count ends the test if the server takes them all.
                for (var i = 0; peer.SendBytes(pings); i++) Assert.True(i < 10_000, "The server piles up answers without end.");
                break;
        }
    }

    /// <summary>
    /// Keeps every client in the list, so Dispose closes those that a test leaves open.
    /// </summary>
    RawClient Connect()
    {
        server ??= new GameServer(Settings);
        clients.Add(new RawClient(server.Endpoint, cipher));
        return clients[^1];
    }

    /// <summary>
    /// Sends the repair in place of a greeting and leaves the answer unread, because callers expect
    /// either a success or a kick.
    /// </summary>
    RawClient Repair(SC_LoginOK session)
    {
        var client = Connect();
        client.Send(new CS_RepairSession(session.SessionId, session.SessionSecret, SessionKey: null));
        return client;
    }

    /// <summary>
    /// Reads the account from the disk, not through the server.
    /// </summary>
    int CoinsOf(string key) => AccountFile.Read(folder, key)![ServerItemType.Coin];
}
