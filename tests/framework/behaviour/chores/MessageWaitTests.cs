/*
 * Checks how chores wait for messages and for replies to requests, and that a wait which is over
 * leaves no handler behind. Waits made by WaitFor wake their chore inside the dispatch, while
 * WaitForMessage and WaitForMessages objects are looked at again in a later update. The tests
 * dispatch by hand between frames and read the outcome from a shared trace or from the wait
 * itself.
 */
using System.Collections;

namespace Quorin.Tests;

public sealed class MessageWaitTests : RunningFrames
{
    readonly List<string> trace = [];

    string Trace => string.Join(", ", trace);

    sealed class Knock : MessageBase;
    sealed class Ring : MessageBase;

    sealed class Price : RequestBase
    {
        public int Coins;
    }

    [Fact]
    public void A_message_wakes_its_chore_at_the_handlers_place_in_the_dispatch()
    {
        GameSystem.Dispatcher.RegisterHandler(Tell("early"), priority: 2000);
        GameSystem.Dispatcher.RegisterHandler(Tell("late"), priority: 4000);
        // Filtered by "door", so the dispatch to "window" passes it by. It wakes between the
        // handlers of 2000 and 4000, at its own place in the order and before Dispatch returns.
        Chore.Execute(Wait(WaitFor.Message<Knock>("door"), "signal"));
        // The dispatch only marks this wait as finished. Its chore goes on in the frames below,
        // hence "polled" after "door".
        Chore.Execute(Wait(new WaitForMessage<Knock>(), "polled"));

        new Knock().Dispatch("window");
        trace.Add("window");
        new Knock().Dispatch("door");
        trace.Add("door");
        Frames(2);

        Assert.Equal("early, late, window, early, signal, late, door, polled", Trace);
    }

    Action<Knock> Tell(string name) => _ => trace.Add(name);

    IEnumerator Wait(object wait, string name)
    {
        yield return wait;
        trace.Add(name);
    }

    [Theory]
    [InlineData("knock", "Knock, not expired")]
    [InlineData("ring", "Ring, not expired")]
    [InlineData("", "Expired, expired")]
    [InlineData("cancel", "")]
    public void The_first_of_several_messages_or_the_time_out_ends_the_wait(string comes, string expected)
    {
        var signal = WaitFor.Messages<Knock, Ring>();
        signal.Expire(0.05f);
        var chore = Chore.Execute(Tell);
        // 0.02 seconds, well within the time-out of 0.05. The five frames further down go beyond
        // it, so a time-out that was still armed after a message would show.
        Frames(1);
        if (comes == "knock") new Knock().Dispatch();
        if (comes == "ring") new Ring().Dispatch();
        if (comes == "cancel") chore.Cancel();
        Frames(5);

        Assert.Equal(expected, Trace);
        // Neither kind may still have a handler, whichever of them came, and also after a time-out
        // or a cancel.
        Assert.False(new Knock().Dispatch() || new Ring().Dispatch());
        Assert.Empty(Lines);

        IEnumerator Tell()
        {
            yield return signal;
            // After a time-out the signal carries a message too, of a type named Expired, so
            // Message can be read in each case that gets here. A cancelled chore does not get
            // here, and its trace stays empty.
            trace.Add(signal.Message!.GetType().Name);
            trace.Add(signal.IsExpired ? "expired" : "not expired");
        }
    }

    [Theory]
    [InlineData(0.05f, false, true)]
    [InlineData(0.05f, true, false)]
    [InlineData(0, true, false)]
    public void A_polled_wait_ends_by_its_message_or_its_time_out(float timeOut, bool comes, bool isExpired)
    {
        var wait = new WaitForMessages();
        wait.Kind<Knock>();
        wait.Kind<Ring>();
        wait.Expire(timeOut);
        var chore = Chore.Execute(Wait(wait, "over"));
        // A time-out of 0 sets no limit: after ten frames, 0.2 seconds, the chore must still be
        // waiting.
        Frames(timeOut == 0 ? 10 : 1);
        var ring = comes ? new Ring() : null;
        ring?.Dispatch();
        // Directly after the dispatch the wait is finished, but its chore still executes, because
        // no update has looked at it yet.
        Assert.Equal((comes, true), (wait.Finished, chore.IsExecuting));
        Frames(5);

        // When the time runs out, ring is null and so is the message, unlike the signal above with
        // its Expired.
        Assert.Equal((true, isExpired, ring), (chore.IsDone, wait.IsExpired, wait.Message));
        Assert.False(new Knock().Dispatch() || new Ring().Dispatch());
    }

    [Fact]
    public void A_reply_comes_at_once_or_later_or_never()
    {
        // No handler is registered yet, so the reply is cancelled at once instead of keeping the
        // chore waiting.
        Chore.Execute(Ask, "nobody");
        GameSystem.Dispatcher.Register(typeof(Price), (Price price) =>
        {
            price.Coins = 5;
            if (price.Filter is "now") price.Reply();
            else if (price.Filter is "later") price.DelayedReply(0.01f);
        }, kind: DispatchKind.Request);
        Chore.Execute(Ask, "now");
        Chore.Execute(Ask, "later");
        var unanswered = new Price();
        // The handler takes this filter in neither branch, so the request stays open until its
        // chore is cancelled. Reply then returns false, as nobody waits for it.
        var waiting = Chore.Execute(Wait(WaitFor.Reply(unanswered, "never"), "answered"));
        Frames(2);
        Assert.Equal("nobody: cancelled, now: 5, later: 5", Trace);

        waiting.Cancel();
        Assert.False(unanswered.Reply());

        IEnumerator Ask(string filter)
        {
            var reply = WaitFor.Reply(new Price(), filter);
            yield return reply;
            trace.Add($"{filter}: {(reply.IsCanceled ? "cancelled" : reply.Req.Coins)}");
        }
    }

    [Theory]
    [InlineData("at once"), InlineData("in its first step"), InlineData("later")]
    public void A_handler_that_breaks_down_keeps_nobody_waiting(string when)
    {
        // Fails inside the dispatch itself. The chore handler fails in its first step or one frame
        // later, when the request has already been left waiting. In each case the waiting chore
        // must go on.
        if (when == "at once") GameSystem.Dispatcher.RegisterHandler<Price>(Fail, kind: DispatchKind.Request);
        else GameSystem.Dispatcher.RegisterChoreHandler<Price>(FailInSteps, kind: DispatchKind.Request);
        Chore.Execute(Wait(WaitFor.Reply(new Price { FlagSuccess = true }), "over"));
        Frames(3);
        Assert.Equal("over", Trace);

        void Fail(Price price) => throw new InvalidOperationException();

        IEnumerator FailInSteps(Price price)
        {
            if (when == "later") yield return null;
            Fail(price);
        }
    }

    [Fact]
    public void The_reply_to_a_request_sent_elsewhere_keeps_its_priority()
    {
        var price = new Price();
        Chore.Execute(Wait(WaitFor.OnlyReply(price), "second"));
        var cancelled = Chore.Execute(Wait(WaitFor.OnlyReply(price, 2000), "cancelled"));
        // Started last but woken first, because lower numbers come first. The cancelled wait
        // between the two must drop out without disturbing them.
        Chore.Execute(Wait(WaitFor.OnlyReply(price, 1000), "first"));
        cancelled.Cancel();
        price.Reply();
        Assert.Equal("first, second", Trace);
    }
}
