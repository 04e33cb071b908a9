/*
 * Checks how messages are sent to one registered object instead of to general listeners. An agency
 * makes an agent for the object, which can then be reached by name, by id or through the object
 * itself until the agent is unregistered. The dump test registers the same kind of object with a
 * plain dispatcher and compares the text that lists its handlers.
 */
using System.Collections;

namespace Quorin.Tests;

public class AgencyTests : RunningFramework
{
    readonly DispatchAgency agency = new();
    readonly Door door = new();

    /// <summary>
    /// DispatchTo returns true if the agent has handlers for the message type, even when the filter
    /// lets none run: Ring is handled only under "front". Shout gives false, because its handlers
    /// return a bool or an iterator.
    /// </summary>
    [Theory]
    [InlineData(null, "anybody")]
    [InlineData("back", "back anybody")]
    [InlineData("cellar", "anybody")]
    public void An_agent_runs_the_plain_handlers_of_its_object(string? filter, string expected)
    {
        var agent = agency.Register(door, "Door")!;
        Assert.True(agency.DispatchTo("Door", new Knock(), filter) && agency.DispatchTo(agent.Id, new Ring()));
        Assert.Equal(expected, string.Join(' ', door.Heard));
        Assert.Equal((false, true), (agent.IsHandleable(new Ring()), agent.IsHandleable(new Ring(), "front")));
        Assert.False(agency.DispatchTo(door, new Shout()));
        Assert.Contains("Handler duplicated", Assert.Single(Lines));
    }

    [Fact]
    public void Names_and_objects_are_taken_until_their_own_agent_leaves()
    {
        var agent = agency.Register(door, "Door")!;
        Assert.Null(agency.Register(door));
        Assert.Null(agency.Register(new object(), "Door"));
        // An agent of another agency must not remove ours, although it bears the same name.
        Assert.False(agency.Unregister(new DispatchAgency().Register(new object(), "Door")!));
        Assert.Same(agent, agency.Find("Door"));

        Assert.True(agency.Unregister(agent));
        Assert.False(agent.IsValid || agency.Unregister(agent) || agency.DispatchTo(door, new Knock()));
        Assert.Equal(new IdKey(2), agency.Register(door, "Door")!.Id);
    }

    /// <summary>
    /// Anybody is declared first but listed last, since it has no filter. A dispatcher also takes
    /// handlers that return something, so Shout makes the third type.
    /// </summary>
    [Fact]
    public void A_dump_lists_handlers_by_filter_with_the_general_ones_last()
    {
        var dispatcher = new Dispatcher();
        dispatcher.RegisterMethods(door);
        Assert.Matches(
            @"^.*TypeCount: 3\nType: Knock\n  FilterCount: 3\n  Filter: back, HandlerCount: 1\n    .*Back.* / 3000\n"
            + @"  Filter: .*Door, HandlerCount: 1\n.*\n  Filter: null, HandlerCount: 1\n    .*Anybody.*\nType: Ring\n",
            DispatcherDump.DumpHandler(dispatcher));
        Assert.EndsWith("Ring\n  Filter: side, HandlerCount: 0\n", DispatcherDump.DumpHandler(dispatcher, typeof(Ring), "side"));
        Assert.EndsWith("\n  No Handlers at all\n", DispatcherDump.DumpHandler(dispatcher, typeof(Rumour)));
    }

    sealed class Knock : MessageBase;
    sealed class Ring : MessageBase;
    sealed class Shout : MessageBase;

    sealed class Door
    {
        public List<string> Heard { get; } = [];

        [Handler] void Anybody(Knock msg) => Heard.Add("anybody");
        [Handler("back")] void Back(Knock msg) => Heard.Add("back");
        [Handler(Filter.This)] void Own(Knock msg) => Heard.Add("own");
        [Handler("front")] void Front(Ring msg) => Heard.Add("front");
        [Handler] bool Chain(Shout msg) => true;
        [Handler] IEnumerator Routine(Shout msg) => Heard.GetEnumerator();
    }
}
