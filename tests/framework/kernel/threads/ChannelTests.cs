/*
 * Plays the far end of a connection in memory: Line stores the bytes a ChannelGate sends, and the
 * tests push packets into its Received callback. Open goes through the handshake that has to
 * precede a Trade; afterwards LastSent decodes what the gate wrote and Arrive delivers what the
 * other side would say. The pool and tracker tests need no line and use their objects directly.
 */
namespace Quorin.Tests;

public class ChannelTests : RunningFramework
{
    readonly Trading protocol = new();
    readonly ChannelGate gate = new();
    readonly Line line = new("Far");

    /// <summary>
    /// A Trade can be turned into a packet and back only with routines that the serializer knows.
    /// </summary>
    public ChannelTests() => GameSystem.MessageSerializer.Parse(typeof(Trading.Routine));

    [Theory]
    [InlineData("Trading", true)]
    [InlineData("Another", false)]
    public void A_gate_opens_only_for_its_own_protocol(string name, bool isAccepted)
    {
        gate.Initialize(protocol, MessageDirection.ToServer);
        gate.Activate(line);
        // A gate facing this way waits for the version of the other side before it speaks. Open
        // relies on the opposite: with ToClient, activation sends a version at once.
        Assert.Empty(line.Sent);

        // The hash is right in both cases, so the name alone decides.
        Arrive(new MessageProtocol.Version { Id = name, Hash = protocol.Hash });

        Assert.Equal((isAccepted, isAccepted, isAccepted), (LastSent<MessageProtocol.VersionResponse>().Accepted, gate.IsActivated, line.IsConnected));
    }

    [Fact]
    public void An_answer_reaches_the_request_that_was_sent()
    {
        Open();
        Trade request = new() { Price = 7 }, answered = new();
        GameSystem.Dispatcher.Request(request, (Trade reply) => answered = reply, "market");
        // This is a decoded copy, not the request itself. That request.Price turns from 7 to 5
        // shows that the answer was written back into the object that was sent.
        var there = LastSent<Trade>();
        there.Price = 5;
        Arrive(there);

        Assert.Same(request, answered);
        Assert.Equal(5, request.Price);
    }

    [Fact]
    public void What_arrives_does_not_go_back_but_an_answer_given_at_once_does()
    {
        Open();
        GameSystem.Dispatcher.RegisterHandler((Trade trade) => trade.ReplyResult(true), kind: DispatchKind.Request);
        Arrive(new Trade { Filter = new TokenFilter { Value = -9 } });

        // One packet means that only the answer went out and the arriving trade was not echoed.
        // Its filter has crossed the serializer both ways with its derived type and negative value
        // intact.
        Assert.Single(line.Sent);
        Assert.True(LastSent<Trade>() is { Success: true, Filter: TokenFilter { Value: -9 } });
    }

    [Fact]
    public void A_channel_that_throws_is_closed_and_its_requests_are_answered()
    {
        Open();
        var request = new Trade();
        var answers = 0;
        GameSystem.Dispatcher.Request(request, (Trade _) => answers++);
        // From here on Line.Update throws. The request must be answered once, although the main
        // loop updates twice.
        line.IsBroken = true;
        GameSystem.Update();
        GameSystem.Update();

        Assert.Equal((1, true, null), (answers, request.ChannelClosed, gate.Channel));
        Assert.Null(GameSystem.ChannelMaster.Find(line.Name));
    }

    [Fact]
    public void A_request_that_no_routine_writes_fails_at_once()
    {
        Open();
        var isAnswered = false;
        // Success starts as true, so the handler notices only an answer in which the failure has
        // set it to false. No update follows, as the answer has to come within the call.
        GameSystem.Dispatcher.Request(new Unwritten { Success = true }, (Unwritten reply) => isAnswered = !reply.Success);
        Assert.True(isAnswered);
        Assert.Empty(line.Sent);
    }

    [Fact]
    public void A_second_channel_of_one_name_neither_enters_nor_removes_the_first()
    {
        Open();
        var twin = new Line(line.Name);
        GameSystem.ChannelMaster.Register(twin);
        // Close unregisters the twin under the name it shares with the first line, which must stay
        // in place.
        twin.Close(gracefully: false);
        GameSystem.Update();
        Assert.Same(line, GameSystem.ChannelMaster.Find(line.Name));
    }

    [Fact]
    public void The_pool_lends_the_smallest_packet_that_fits_and_forgets_one_that_grew()
    {
        var pool = new PacketPool();
        List<Packet> lent = [pool.Spawn(300), pool.Spawn(128), pool.Spawn(200)];
        var exact = lent[1];
        pool.Despawn(lent);
        // All three free packets could hold 128 bytes; the smallest has to be chosen.
        Assert.Same(exact, pool.Spawn(128));

        // Having outgrown its 128 bytes, the packet is not kept on return, which leaves 300 + 200
        // = 500 free bytes.
        exact.SetLength(9000);
        pool.Despawn(exact);
        Assert.Equal((0, 500), (pool.UsedCount, pool.FreeByteSize));
    }

    [Fact]
    public void The_sixteenth_tracker_is_refused_until_an_id_is_free()
    {
        var trackers = Enumerable.Range(0, MessageCore.TRACKER_ID_COUNT).Select(_ => new ChannelTracker()).ToList();
        Assert.Equal(15, trackers.Count(tracker => tracker.Initialize()));
        // The last tracker got no id, and in that state it must not claim a message that nobody
        // tracks. It gets one as soon as tracker 3 gives its own back.
        Assert.False(trackers[^1].IsTracking(new Trade()));
        trackers[3].Cleanup();
        Assert.True(trackers[^1].Initialize());
        trackers.ForEach(tracker => tracker.Cleanup());
    }

    [Fact]
    public void Each_lost_link_answers_only_what_was_asked_since_the_last()
    {
        var tracker = new ChannelTracker();
        tracker.Initialize();
        List<int> answered = [];
        GameSystem.Dispatcher.RegisterHandler((Trade reply) => answered.Add(reply.Price), kind: DispatchKind.Reply);
        for (var link = 1; link <= 2; link++)
        {
            // If the trade of the first round were still held in the second, price 1 would be
            // answered again and the list would have three entries.
            tracker.BeginInTracking(new Trade { Price = link });
            tracker.ReplyInRequestsByChannelClosed();
            GameSystem.Update();
        }
        tracker.Cleanup();
        Assert.Equal([1, 2], answered);
    }

    /// <summary>
    /// Brings the gate to the activated state. The line must be registered and activated before the
    /// version it sent can be answered, and Sent is cleared last so that tests count only their own
    /// packets.
    /// </summary>
    void Open()
    {
        GameSystem.ChannelMaster.Register(line);
        GameSystem.Update();
        gate.Initialize(protocol, MessageDirection.ToClient);
        gate.Activate(line);
        Arrive(protocol.GetVersionResponseMessage(LastSent<MessageProtocol.Version>()));
        line.Sent.Clear();
    }

    /// <summary>
    /// Packs the message and wraps the bytes in a new packet, so the gate has to decode it and
    /// never sees the object passed in.
    /// </summary>
    void Arrive(MessageCore msg) => line.Received!(new Packet(protocol.ToPacket(msg)!.Data));

    T LastSent<T>() where T : MessageCore => (T)protocol.ToMessage(new Packet(line.Sent[^1]))!;

    sealed class Line(string name) : IChannel
    {
        public List<byte[]> Sent { get; } = [];
        public bool IsBroken { get; set; }
        public string Name => name;
        public bool IsConnected { get; private set; } = true;
        public Action<Packet>? Received { get; set; }
        public bool UpdateRequired => true;

        public bool Send(Packet packet)
        {
            Sent.Add(packet.Data);
            return true;
        }

        public void Close(bool gracefully)
        {
            IsConnected = false;
            GameSystem.ChannelMaster.Unregister(this);
        }

        public void Update()
        {
            if (IsBroken) throw new IOException("Broken");
        }
    }
}
