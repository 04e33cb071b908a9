using System.Collections;

namespace Quorin.Tests;

public class DispatchTests
{
    readonly Dispatcher dispatcher = new();
    readonly List<string> trace = [];

    sealed class Note : MessageBase;
    sealed class Ask : RequestBase;
    sealed class Find : QueryBase;

    [Fact]
    public void Filtered_and_general_handlers_run_by_priority_then_as_registered()
    {
        foreach (var (name, filter, priority) in new (string, string?, int)[]
        {
            ("general 3000", null, 3000), ("general 2000", null, 2000), ("filtered 3000", "door", 3000),
            ("filtered 1000", "door", 1000), ("again 3000", "door", 3000), ("other", "window", 0),
        })
            dispatcher.RegisterHandler<Note>(_ => trace.Add(name), filter, priority);

        dispatcher.Dispatch(null, new Note(), "door");

        Assert.Equal(["filtered 1000", "general 2000", "filtered 3000", "again 3000", "general 3000"], trace);
    }

    [Fact]
    public void A_failing_handler_takes_the_message_from_nobody()
    {
        dispatcher.RegisterHandler<Note>(_ => throw new InvalidOperationException("broken"));
        dispatcher.RegisterHandler<Note>(_ => trace.Add("later"));

        Assert.True(dispatcher.Dispatch(null, new Note()));
        Assert.Equal(["later"], trace);
    }

    [Fact]
    public void New_handlers_receive_every_dispatch_that_begins_later()
    {
        var depth = 0;
        dispatcher.RegisterHandler<Note>(msg =>
        {
            if (depth++ > 0) return;
            dispatcher.RegisterHandler<Note>(_ => trace.Add("new at depth " + depth));
            dispatcher.Dispatch(null, new Note());
            trace.Add("outer goes on");
        });

        dispatcher.Dispatch(null, new Note());

        Assert.Equal(["new at depth 2", "outer goes on"], trace);
    }

    [Fact]
    public void Removed_handlers_receive_nothing_more()
    {
        Action<Note> victim = _ => trace.Add("victim");
        dispatcher.RegisterHandler<Note>(_ => trace.Add("removed " + dispatcher.UnregisterHandler(victim)), priority: 1);
        dispatcher.RegisterHandler(victim);
        dispatcher.RegisterHandler<Note>(_ => trace.Add("last"));

        dispatcher.Dispatch(null, new Note());
        dispatcher.Dispatch(null, new Note());

        Assert.Equal(["removed True", "last", "removed False", "last"], trace);
    }

    sealed class SendsWhenGivenUp(Action send) : ChoreSignal
    {
        public override void Cancel()
        {
            base.Cancel();
            send();
        }
    }

    [Fact]
    public void A_removal_that_leads_to_the_next_dispatch_happens_once()
    {
        var chores = 0;
        IEnumerator Wait(Note msg)
        {
            chores++;
            yield return new SendsWhenGivenUp(() => dispatcher.Dispatch(null, new Note()));
        }
        dispatcher.RegisterChoreHandler<Note>(Wait);
        dispatcher.RegisterHandler<Note>(_ => trace.Add("removed " + dispatcher.UnregisterChoreHandler<Note>(Wait)));

        dispatcher.Dispatch(null, new Note());

        Assert.Equal(["removed True", "removed False"], trace);
        Assert.Equal(1, chores);
    }

    [Fact]
    public void A_one_shot_handler_runs_once_and_leaves_its_permanent_twin()
    {
        Action<Note> handler = _ =>
        {
            trace.Add("run");
            if (trace.Count == 1) dispatcher.Dispatch(null, new Note());
        };
        dispatcher.RegisterHandler(handler);
        dispatcher.RegisterHandler(handler, once: true);

        dispatcher.Dispatch(null, new Note());      // calls the permanent handler, which calls it again together with the one-shot handler
        Assert.Equal(3, trace.Count);
        dispatcher.Dispatch(null, new Note());
        Assert.Equal(4, trace.Count);
    }

    [Fact]
    public void A_handler_that_answers_ends_the_query()
    {
        dispatcher.RegisterChainHandler<Find>(_ => { trace.Add("unsure"); return false; });
        Assert.False(dispatcher.Query(null, new Find()));

        dispatcher.RegisterChainHandler<Find>(_ => { trace.Add("found"); return true; });
        dispatcher.RegisterChainHandler<Find>(_ => { trace.Add("never asked"); return true; });
        Assert.True(dispatcher.Query(null, new Find()));
        Assert.Equal(["unsure", "unsure", "found"], trace);
    }

    [Fact]
    public void Replies_come_back_once_to_whoever_asked()
    {
        var ask = new Ask();
        Assert.False(dispatcher.Request(ask, _ => trace.Add("nobody answers")));
        dispatcher.Reply(ask);
        Assert.Empty(trace);

        dispatcher.RegisterHandler<Ask>(req => dispatcher.Reply(req), kind: DispatchKind.Request);
        Assert.True(dispatcher.Request(ask, _ => trace.Add("answer")));
        dispatcher.Reply(ask);
        Assert.Equal(["answer"], trace);
    }

    [Fact]
    public void A_request_is_handled_even_if_nobody_listens_to_the_reply()
    {
        dispatcher.RegisterHandler<Ask>(req => dispatcher.Reply(req), kind: DispatchKind.Request);
        Assert.True(dispatcher.Request(new Ask(), (object?)null));
    }

    [Theory]
    [InlineData(null, "general")]
    [InlineData("door", "door, general")]
    [InlineData("window", "general")]
    public void A_receiver_gets_only_what_its_own_handlers_ask_for(string? filter, string expected)
    {
        var owner = new Owner(trace);
        dispatcher.RegisterMethods(owner);
        dispatcher.RegisterMethods(new Owner([]));

        dispatcher.Dispatch(owner, new Note(), filter);

        Assert.Equal(expected, string.Join(", ", trace));
    }

    [Fact]
    public void A_receiver_that_makes_way_for_another_passes_nothing_on_to_it()
    {
        var (first, second) = (new Owner(trace), new Owner(trace));
        dispatcher.RegisterMethods(first);
        first.AtDoor = () =>
        {
            dispatcher.UnregisterMethods(first);
            dispatcher.RegisterMethods(second);
        };

        dispatcher.Dispatch(first, new Note(), "door");

        Assert.Equal(["door"], trace);
    }

    [Fact]
    public void A_requester_that_leaves_takes_only_its_own_reply_handler_along()
    {
        var (leaving, staying, ask) = (new Asker("leaving", trace), new Asker("staying", trace), new Ask());
        dispatcher.RegisterHandler<Ask>(_ => { }, kind: DispatchKind.Request);
        dispatcher.Request(ask, leaving.Hear);
        dispatcher.Request(ask, staying.Hear);

        dispatcher.UnregisterMethods(leaving);
        dispatcher.Reply(ask);

        Assert.Equal(["staying"], trace);
    }

    /// <summary>This happens when an entity sends a request in a setup that then fails: it has no handlers to unregister.</summary>
    [Fact]
    public void A_reply_does_not_reach_the_next_life_of_a_requester_that_was_never_registered()
    {
        var (asker, ask) = (new Asker("heard", trace), new Ask());
        dispatcher.RegisterHandler<Ask>(_ => { }, kind: DispatchKind.Request);
        dispatcher.Request(ask, asker.Hear);

        asker.LifeNumber++;

        Assert.False(dispatcher.Reply(ask));
        Assert.Empty(trace);
    }

    /// <summary>This happens hundreds of times on the board: pieces come and go while the message that moves them is being sent.</summary>
    [Theory]
    [InlineData(null)]
    [InlineData("door")]
    public void Once_warm_dispatches_and_the_coming_and_going_of_handlers_allocate_nothing(string? filter)
    {
        var (note, piece) = (new Note(), new Piece());
        dispatcher.RegisterMethods(piece, filter);
        dispatcher.RegisterHandler<Note>(_ =>
        {
            dispatcher.UnregisterMethods(piece, filter);
            dispatcher.RegisterMethods(piece, filter);
        }, filter, (int)HandlerPriority.Late);

        long BytesOfHundred()
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < 100; i++) dispatcher.Dispatch(null, note, filter);
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }

        BytesOfHundred();
        Assert.Equal(0, BytesOfHundred());
        Assert.Equal(200, piece.NoteCount);
    }

#if DEBUG
    [Fact]
    public void A_message_before_the_first_handler_claims_nothing_for_its_thread()
    {
        var unused = new Dispatcher();
        var other = new Thread(() => unused.Dispatch(null, new Note()));
        other.Start();
        other.Join();

        unused.RegisterHandler<Note>(_ => trace.Add("reached"));
        Assert.True(unused.Dispatch(null, new Note()));
    }

    [Fact]
    public void A_second_thread_is_turned_away()
    {
        dispatcher.RegisterHandler<Note>(_ => trace.Add("reached"));
        Exception? refusal = null;
        var other = new Thread(() => refusal = Record.Exception(() => dispatcher.Dispatch(null, new Note())));
        other.Start();
        other.Join();

        Assert.IsType<InvalidOperationException>(refusal);
        Assert.Empty(trace);
    }
#endif

    sealed class Owner(List<string> trace)
    {
        public Action? AtDoor;

        [Handler] void Any(Note msg) => trace.Add("general");

        [Handler("door")]
        void Door(Note msg)
        {
            trace.Add("door");
            AtDoor?.Invoke();
        }
    }

    sealed class Asker(string name, List<string> trace) : ILiving
    {
        public int LifeNumber { get; set; }

        public void Hear(Ask reply) => trace.Add(name);
    }

    sealed class Piece
    {
        public int NoteCount;

        [Handler(Filter.Override)] void Count(Note msg) => NoteCount++;
    }
}
