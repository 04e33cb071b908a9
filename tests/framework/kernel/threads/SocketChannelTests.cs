/*
 * Plays the peer of a channel over a loopback connection and checks the raw bytes in both
 * directions. Each test calls Open, which connects the peer, gives the accepted client to a TCP or
 * pipe channel and collects the data of arriving packets. The tests then wait for an effect, such
 * as the message that the channel is unregistered. A frame is a little-endian 32-bit length
 * followed by its content; a length of -1 closes the channel and, on TCP, -2 is a heartbeat.
 */
using System.Net;
using System.Net.Sockets;

namespace Quorin.Tests;

/// <summary>Tests a channel of the main loop whose other side is a plain socket.</summary>
public class SocketChannelTests : RunningCords
{
    readonly List<byte[]> received = [];
    readonly List<ChannelMaster.Unregistered> gone = Heard<ChannelMaster.Unregistered>();
    /// <summary>
    /// Without NoDelay the system could join small sends, and the pieces would no longer leave as
    /// they were cut. The timeout makes a blocking read fail instead of hanging.
    /// </summary>
    readonly Socket peer = new(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true, ReceiveTimeout = PATIENCE_MS };

    public override void Dispose()
    {
        base.Dispose();
        peer.Dispose();
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(false, 100)]
    [InlineData(true, 1)]
    public void Frames_arrive_whole_however_they_are_cut(bool isPipe, int bytesAtOnce)
    {
        var channel = Open(isPipe);
        // The 19 bytes hold a frame of two bytes, an empty one, one of a single byte and the close
        // signal. Pieces of 1 split even the lengths; 100 sends everything at once.
        foreach (var piece in Convert.FromHexString("020000000A0B" + "00000000" + "010000000C" + "FFFFFFFF").Chunk(bytesAtOnce))
        {
            peer.Send(piece);
            Frames(1);
        }
        Until(() => gone.Count == 1);

        Assert.Equal(["0A0B", "", "0C"], received.Select(Convert.ToHexString));
        Assert.Equal(("", 0), (channel.ClosingReason, GameSystem.PacketPool.UsedCount));
        Assert.Empty(Said);
    }

    /// <summary>
    /// 01000001 reads as 0x01000001, one more than MAX_FRAME_SIZE. In the last case the heartbeat
    /// is accepted, but the next frame promises five bytes and brings one before the peer stops
    /// sending.
    /// </summary>
    [Theory]
    [InlineData(false, "01000001", "length 16777217")]
    [InlineData(false, "FDFFFFFF", "length -3")]
    [InlineData(true, "FEFFFFFF", "length -2")]
    [InlineData(false, "FEFFFFFF" + "050000000A", "Peer Closed")]
    public void What_is_no_frame_ends_the_channel(bool isPipe, string bytes, string reason)
    {
        var channel = Open(isPipe);
        peer.Send(Convert.FromHexString(bytes));
        peer.Shutdown(SocketShutdown.Send);
        Until(() => gone.Count == 1);

        Assert.Contains(reason, channel.ClosingReason);
        Assert.Equal((0, 0), (received.Count, GameSystem.PacketPool.UsedCount));
    }

    [Fact]
    public void More_than_the_socket_takes_at_once_leaves_in_order_and_the_close_signal_last()
    {
        var channel = Open(isPipe: false);
        var large = new byte[SocketChannel.MAX_FRAME_SIZE];
        new Random(1).NextBytes(large);
        var small = GameSystem.PacketPool.Spawn();
        small.Writer.Write((byte)7);
        // The peer isn't reading yet, so what the socket doesn't take has to wait while the
        // channel is already told to close.
        Assert.True(channel.Send(new Packet(large)) && channel.Send(small));
        channel.Close(gracefully: true);
        Assert.False(channel.Send(new Packet()));

        var arrived = new MemoryStream();
        var reading = Task.Run(() => new NetworkStream(peer).CopyTo(arrived), TestContext.Current.CancellationToken);
        Until(() => reading.IsCompleted);
        // The bytes 0, 0, 0, 1 are the length 16777216 of the large frame.
        byte[] expected = [0, 0, 0, 1, .. large, 1, 0, 0, 0, 7, 255, 255, 255, 255];
        Assert.True(expected.AsSpan().SequenceEqual(arrived.ToArray()));
    }

    [Fact]
    public void Heartbeats_keep_an_idle_channel_open_and_silence_ends_it()
    {
        var channel = (TcpChannel)Open(isPipe: false, useHeartBeat: true);
        channel.HeartBeatPeriod = 0.1f;
        channel.HeartBeatThreshold = 0.4f;
        var beat = new byte[4];
        // Six beats at a period of 0.1 outlast the threshold of 0.4, so the channel survives only
        // because each beat is echoed.
        for (var i = 0; i < 6; i++)
        {
            Until(() => peer.Available >= beat.Length);
            peer.Receive(beat);
            Assert.Equal("FEFFFFFF", Convert.ToHexString(beat));
            peer.Send(beat);
        }
        Assert.True(channel.IsConnected);

        Until(() => gone.Count == 1);
        Assert.Equal("No Heartbeat", channel.ClosingReason);
    }

    SocketChannel Open(bool isPipe, bool useHeartBeat = false)
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        // The started listener queues the connection, so Connect returns before AcceptTcpClient is
        // called and one thread can do both.
        peer.Connect(listener.LocalEndpoint);
        SocketChannel channel = isPipe ? new PipeChannel() : new TcpChannel();
        channel.Received = packet => received.Add(packet.Data);
        Assert.True(channel.Initialize("Line", listener.AcceptTcpClient(), useHeartBeat));
        return channel;
    }
}
