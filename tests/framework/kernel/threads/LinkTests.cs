/*
 * Links the main thread to Far with a message bridge and checks what crosses, and what happens to
 * open requests when the link ends. Tests call Open first, except the one whose link must fail,
 * and the merchant on Far answers the trades. Messages about opening and closing are collected in
 * lists, which Until polls.
 */
namespace Quorin.Tests;

public class LinkTests : RunningCords
{
    /// <summary>
    /// Field initialisers run before the base constructors, so both handlers are registered before
    /// Far starts.
    /// </summary>
    readonly List<MessageBridge.Opened> opened = Heard<MessageBridge.Opened>();
    readonly List<MessageBridge.Closing> closings = Heard<MessageBridge.Closing>();

    /// <summary>
    /// Builds a new link at each use, so the bridge has to recognise a connection by its contents,
    /// not by the instance.
    /// </summary>
    MessageBridge.Link Link => new() { Server = Far, Protocol = new Trading() };

    [Theory]
    [InlineData(7)]
    [InlineData(ANSWERED_LATER)]
    public void A_request_crosses_and_comes_back_answered(int price)
    {
        Open();
        var trade = new Trade { Price = price };
        Until(Ask(trade));
        Settle();
        // The merchant doubles the price, so 7 comes back as 14, and the late case 1 as 2.
        Assert.Equal((true, price * 2, 0), (trade.Success, trade.Price, trade.FlagTrackerId));
        Assert.Empty(Said);
    }

    [Fact]
    public void A_notification_crosses_once_and_only_when_its_dispatch_here_has_ended()
    {
        Open();
        int heardThere = 0, heardThereMeanwhile = -1;
        There(() => Far.Dispatcher.RegisterHandler((Rumour _) => heardThere++));
        var heardHere = Heard<Rumour>();
        GameSystem.Dispatcher.RegisterHandler((Rumour _) =>
        {
            // Holds the dispatch open long enough for a premature crossing to show up as 1. The
            // start value of -1 proves that this handler ran.
            Thread.Sleep(50);
            heardThereMeanwhile = heardThere;
        }, priority: 9000);

        new Rumour().Dispatch();
        Settle();
        Assert.Equal((0, 1, 1), (heardThereMeanwhile, heardThere, heardHere.Count));
    }

    [Theory]
    [InlineData("here", true)]
    [InlineData("there", true)]
    [InlineData("there", false)]
    [InlineData("stop", true)]
    [InlineData("stop", false)]
    public void A_link_that_ends_answers_what_is_open_and_complains_of_nothing(string ending, bool hasArrived)
    {
        Open();
        // Success starts as true, so the false asserted below must come from the closing link.
        var trade = new Trade { Price = NEVER_ANSWERED, Success = true };
        var isAnswered = hasArrived ? Ask(trade) : null;
        if (ending == "stop") Far.Stop();
        else (ending == "here" ? GameSystem.Bridge : Far.Bridge).Disconnect(Link);
        // Without hasArrived, the trade is sent only now, when the link is already being ended,
        // and must be answered all the same.
        Until(isAnswered ?? Ask(trade));
        Until(() => closings.Count == 2);

        Assert.Equal((true, false), (trade.ChannelClosed, trade.Success));
        Assert.False(new Trade().Request());
        Assert.Empty(Said);
    }

    [Fact]
    public void A_link_to_a_cord_that_has_ended_closes_without_opening()
    {
        Far.Stop();
        Far.Join(PATIENCE_MS);
        GameSystem.Bridge.Connect(Link);
        Until(() => closings.Count > 0);
        Assert.Empty(opened);
        Assert.False(new Trade().Request());
    }

    [Fact]
    public void A_link_is_not_made_twice()
    {
        Open();
        GameSystem.Bridge.Connect(Link);
        Settle();
        Assert.Single(opened);
        Assert.StartsWith("MessageBridge.DoConnect(): Connection already exist: ", Assert.Single(Said));
    }

    void Open()
    {
        GameSystem.Bridge.Connect(Link);
        Until(() => opened.Count == 1);
    }

    /// <summary>Waits until everything that was under way between the threads has arrived.</summary>
    void Settle()
    {
        // The empty action runs behind everything queued on Far; one more frame then takes in what
        // Far has sent back.
        There(() => { });
        Frames(1);
    }
}
