/*
 * Checks when delayed messages, calls and requests arrive, and which of them are dropped. After
 * moves the headless host forward, runs one GameSystem.Update and returns what was traced since
 * the last call, so each After is one frame. The host is created before the framework and disposed
 * after it.
 */
namespace Quorin.Tests;

public sealed class DelayedMessageTests : IDisposable
{
    readonly EngineHost host = new(new HostOptions { Headless = true });
    readonly RunningFramework framework = new();
    readonly List<string> trace = [];

    sealed class Note(string text) : MessageBase
    {
        public string Text => text;
    }

    public DelayedMessageTests() => GameSystem.Dispatcher.RegisterHandler<Note>(msg => trace.Add(msg.Text));

    public void Dispose()
    {
        framework.Dispose();
        host.Dispose();
    }

    [Fact]
    public void What_is_due_leaves_by_time_then_as_queued()
    {
        // Queued first but due last. At 0.2 s nothing is due, at 0.4 s the four at 0.25 s leave
        // before the date at 0.3 s, and at 0.6 s this one follows.
        new Note("later").DelayedDispatch(0.5f);
        foreach (var text in (string[])["a", "b", "c", "d"]) new Note(text).DelayedDispatch(0.25f);
        new Note("by date").DelayedDispatch(Time.LocalNow.AddSeconds(0.3));

        Assert.Equal("", After(0.2f));
        Assert.Equal("a b c d by date", After(0.2f));
        Assert.Equal("later", After(0.2f));
    }

    [Fact]
    public void A_call_that_renews_itself_at_once_waits_for_the_next_frame()
    {
        // With a delay of zero the renewed call is due again immediately; running it in the same
        // pass would never let the pass end.
        DPC.PeriodicReserve(0, () => trace.Add("again"));
        Assert.Equal("again", After(0.1f));
        Assert.Equal("again", After(0.1f));
    }

    [Fact]
    public void Setting_the_clock_moves_dates_only()
    {
        new Note("delay").DelayedDispatch(60);
        new Note("date").DelayedDispatch(Time.LocalNow.AddSeconds(60));
        // The jump of one hour passes the date, while the delay of 60 seconds has only the 0.1 s
        // step behind it.
        Time.UtcNow = Time.UtcNow.AddHours(1);
        Assert.Equal("date", After(0.1f));
    }

    [Fact]
    public void A_cancelled_message_stays_away_also_in_the_pass_that_would_bring_it()
    {
        var cancelled = new Note("cancelled");
        // Due at the same time as the message but reserved earlier, so it runs first and cancels
        // within the same pass. One Cancel takes away both queued entries, at 0.1 s and at 5 s,
        // which is why the test steps 6 s.
        DPC.Reserve(0.1f, () => GameSystem.DelayedMessageQueue.Cancel(cancelled));
        cancelled.DelayedDispatch(0.1f);
        cancelled.DelayedDispatch(5);
        new Note("other").DelayedDispatch(0.1f);
        Assert.Equal("other", After(6));
    }

    [Fact]
    public void Nothing_reaches_an_object_in_its_next_life()
    {
        var module = new Guest(trace);
        GameSystem.RegisterModule(module, null, ModulePriority.Default);
        GameSystem.DelayedMessageQueue.EnqueueDispatch(0.1f, module, new Hail(), null);
        new Hail().DelayedDispatch(0.1f, module);
        new Hail().EnqueueDispatchTo(module);
        module.Ask();
        module.AskLater();

        // All that was queued above belongs to the first life; registering the same instance again
        // must not revive it.
        GameSystem.UnregisterModule(module);
        GameSystem.RegisterModule(module, null, ModulePriority.Default);
        Assert.Equal("", After(0.2f));

        new Hail().DispatchTo(module);
        module.Ask();
        Assert.Equal("hail answer addressed answer", After(0.2f));
    }

    [Theory]
    [InlineData(typeof(StackModule))]
    [InlineData(typeof(StepModule))]
    public void Modules_of_every_kind_have_lives(Type type)
    {
        var module = (IModule)Activator.CreateInstance(type)!;
        GameSystem.RegisterModule(module, null, ModulePriority.Default);
        new Note("first life").DelayedDispatch(0.1f, module);
        GameSystem.UnregisterModule(module);
        GameSystem.RegisterModule(module, null, ModulePriority.Default);
        // The handler from the constructor stays registered throughout, so the first note goes
        // missing because of the module's ended life, not for want of a listener.
        new Note("second life").DelayedDispatch(0.1f, module);

        Assert.Equal("second life", After(0.2f));
    }

    string After(float seconds)
    {
        // The clock has to move before the update, which delivers what has become due by then.
        host.Step(seconds);
        GameSystem.Update();
        var text = string.Join(" ", trace);
        trace.Clear();
        return text;
    }

    sealed class Hail : MessageBase;
    sealed class Question : RequestBase;

    sealed class Guest(List<string> trace) : Module
    {
        [Handler] void Any(Hail msg) => trace.Add("hail");
        [Handler(Filter.This)] void Own(Hail msg) => trace.Add("own hail");
        [ReplyHandler(Filter.This)] void Reply(Question req) => trace.Add("addressed answer");

        public void Ask()
        {
            // Capturing this local puts the callback on a closure object instead of the module
            // itself, unlike the lambda in AskLater.
            var text = "answer";
            void Answer(Question req) => req.DelayedReply(0.1f);
            GameSystem.Dispatcher.RegisterHandler<Question>(Answer, kind: DispatchKind.Request);
            new Question().Request(_ => trace.Add(text));
            new Question().Request(this);
            // The handler is needed only while the requests are sent; the delayed replies arrive
            // without it.
            GameSystem.Dispatcher.UnregisterHandler<Question>(Answer, kind: DispatchKind.Request);
        }

        public void AskLater()
        {
            new Question().DelayedRequest(0.1f, this);
            new Question().DelayedRequest(0.1f, _ => trace.Add("late answer"));
        }
    }
}
