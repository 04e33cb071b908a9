/*
 * Runs TCP listeners as modules of Far and connects to them from the main loop over the loopback
 * address. The constructor has Far open a gate for each channel it accepts, so it must come before
 * a connection is made. Listen and Connect each wait until their side is ready, and OpenGate joins
 * them and waits for the outcome of the handshake.
 */
using System.Net;
using System.Net.Sockets;

namespace Quorin.Tests;

/// <summary>Tests a listener on another thread and a connector in the main loop, with a gate on each side.</summary>
public class ListenerTests : RunningCords
{
    readonly ChannelGate gate = new();
    readonly List<TcpChannelConnector.Connected> connected = Heard<TcpChannelConnector.Connected>();
    readonly List<ChannelGate.Activated> activated = Heard<ChannelGate.Activated>();
    /// <summary>
    /// Written on Far's thread when it accepts, and read here only after the gate was activated.
    /// </summary>
    string acceptedName = "";

    public ListenerTests()
    {
        GameSystem.MessageSerializer.Parse(typeof(Trading.Routine));
        // Registered from within Far, whose dispatcher receives the listener's messages. The gates
        // face opposite ways: ToServer there, ToClient here.
        There(() => Far.Dispatcher.RegisterHandler((TcpChannelListener.Connected msg) =>
        {
            acceptedName = msg.Channel.Name;
            var farGate = new ChannelGate();
            farGate.Initialize(new Trading(), MessageDirection.ToServer);
            farGate.Activate(msg.Channel);
        }));
    }

    [Theory]
    [InlineData(7)]
    [InlineData(ANSWERED_LATER)]
    public void A_request_is_answered_over_the_wire(int price)
    {
        OpenGate(new Trading());
        var trade = new Trade { Price = price };
        Until(Ask(trade));
        Assert.Equal((true, price * 2), (trade.Success, trade.Price));
        Assert.Empty(Said);
    }

    [Fact]
    public void Another_protocol_is_refused()
    {
        OpenGate(new Haggling());
        // The refusal arrives as an Activated message with Success false, and the gate lets go of
        // its channel.
        Until(() => gate.Channel == null);
        Assert.False(activated[0].Success);
    }

    /// <summary>The other side says when it closes a connection, so nobody has to wait for missing heartbeats.</summary>
    [Theory]
    [InlineData(true, "")]
    [InlineData(false, "Peer Closed")]
    public void A_kick_or_the_end_of_the_peer_answers_an_open_request(bool isKicked, string reason)
    {
        OpenGate(new Trading());
        var channel = (TcpChannel)gate.Channel!;
        var trade = new Trade { Price = NEVER_ANSWERED };
        var isAnswered = Ask(trade);
        // A kick names the channel as the listener's side knows it, hence acceptedName. The stop
        // ends the whole cord instead, which this side reports as "Peer Closed".
        Cord.DispatchTo(Far, isKicked ? new TcpChannelListener.KickCall { ChannelId = acceptedName } : new Cord.StopCall());
        Until(isAnswered);
        Assert.Equal((true, reason), (trade.ChannelClosed, channel.ClosingReason));
        Assert.Empty(Said);
    }

    [Fact]
    public void A_listener_disconnects_only_its_own_channels()
    {
        TcpChannelListener dev = Listen("Dev"), dev2 = Listen("Dev2");
        TcpChannel own = Connect(dev)!, other = Connect(dev2)!;
        // Both listeners share Far's channel master, so disconnecting everything found there would
        // also hit the other one's channel.
        Until(() => Far.ChannelMaster.AllChannels.Count == 2);
        There(dev.DisconnectAll);
        Until(() => !own.IsConnected);
        // Gives a wrongly closed second channel time to show itself.
        Frames(3);
        Assert.True(other.IsConnected);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void A_connect_that_fails_is_reported(int port)
    {
        var connector = new TcpChannelConnector();
        Assert.True(connector.InitiateConnect("127.0.0.1", port, "Nobody", useHeartBeat: true));
        // A connector takes no second attempt while the first is under way. Even port -1, which is
        // outside the valid range, is reported later by message and not thrown here.
        Assert.False(connector.InitiateConnect());
        Until(() => connected.Count == 1);
        Assert.True(connected[0] is { Success: false, Channel: null, ErrorMessage.Length: > 0, Filter: "Nobody" });
        Assert.False(connector.IsConnecting);
    }

    [Fact]
    public void A_connect_that_was_cancelled_says_nothing_more()
    {
        var listener = Listen("Dev");
        var connector = new TcpChannelConnector();
        connector.InitiateConnect("127.0.0.1", listener.Port, "Nobody", useHeartBeat: true);
        connector.Cancel();
        Assert.False(connector.IsConnecting);

        var second = Connect(listener);
        // The single Connected message belongs to the second attempt, so the cancelled one sent
        // none.
        Assert.Same(second, Assert.Single(connected).Channel);
    }

    [Fact]
    public void A_listener_that_leaves_its_cord_takes_no_more_calls()
    {
        var listener = Listen("Dev");
        There(() => Far.UnregisterModule(listener));
        Assert.Null(Connect(listener));
    }

    void OpenGate(MessageProtocol protocol)
    {
        gate.Initialize(protocol, MessageDirection.ToClient);
        gate.Activate(Connect(Listen("Dev"))!);
        // Either outcome ends this wait, so callers have to check whether the gate was accepted.
        Until(() => activated.Count == 1);
    }

    /// <summary>
    /// Registers the listener and starts it on Far's thread, then returns once it accepts
    /// connections and its port can be used.
    /// </summary>
    TcpChannelListener Listen(string name)
    {
        var listener = new TcpChannelListener();
        There(() =>
        {
            Far.RegisterModule(listener, groupId: null, ModulePriority.Default);
            listener.Listen(name, FreePort(), useHeartBeat: true);
        });
        Until(() => listener.IsListening);
        return listener;
    }

    /// <summary>
    /// Gives null if the attempt failed, since it waits only for the attempt to end.
    /// </summary>
    TcpChannel? Connect(TcpChannelListener listener)
    {
        var connector = new TcpChannelConnector();
        connector.InitiateConnect("127.0.0.1", listener.Port, listener.ListenerName, useHeartBeat: true);
        Until(() => !connector.IsConnecting);
        return connector.Channel;
    }

    static int FreePort()
    {
        // Port 0 lets the system pick a free port; disposing the probe on return releases it for
        // the listener.
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }

    /// <summary>
    /// Inherits everything from Trading, so being a different protocol type is all that gets it
    /// refused.
    /// </summary>
    sealed class Haggling : Trading;
}
