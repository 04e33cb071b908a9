/*
 * Registers handlers under different chore schemes on the shared dispatcher, sends them messages
 * and compares what they recorded. Chores move on only while a test pumps frames by hand. Threaded
 * handlers run on the dispatcher's thread pool, and their results reach the test thread through
 * the message queue, which GameSystem.Update empties. Tests of threaded work therefore wait for
 * the queue or a concurrent collection before they assert.
 */
using System.Collections;
using System.Collections.Concurrent;

namespace Quorin.Tests;

/// <summary>Tests handlers that continue after the message was sent: as chores or on another thread.</summary>
public sealed class SpecialHandlerTests : RunningFramework
{
    sealed class Knock(int number) : MessageBase
    {
        public int Number => number;
    }

    sealed class WorkDone : MessageBase
    {
        public int ThreadId;
    }

    sealed class Question : SuccessRequestBase;

    [Theory]
    [InlineData(ChoreScheme.Single, "1 begins, removed, 1 ends")]
    [InlineData(ChoreScheme.SingleManaged, "1 begins, removed")]
    [InlineData(ChoreScheme.SingleReboot, "1 begins, 2 begins, removed, 2 ends")]
    [InlineData(ChoreScheme.SingleRebootManaged, "1 begins, 2 begins, removed")]
    [InlineData(ChoreScheme.Multiple, "1 begins, 2 begins, removed, 1 ends, 2 ends")]
    [InlineData(ChoreScheme.MultipleManaged, "1 begins, 2 begins, removed")]
    public void Two_messages_in_a_row_meet_the_chores_of_a_handler(ChoreScheme scheme, string expected)
    {
        var trace = new List<string>();
        IEnumerator Answer(Knock msg)
        {
            trace.Add(msg.Number + " begins");
            yield return null;
            yield return null;
            trace.Add(msg.Number + " ends");
        }
        GameSystem.Dispatcher.RegisterChoreHandler<Knock>(Answer, scheme: scheme);

        // Both messages are sent before a frame runs, so the second meets the first one's chore at
        // its first yield. Single then starts nothing for message 2, SingleReboot drops chore 1 in
        // favour of chore 2, and Multiple keeps both.
        new Knock(1).Dispatch();
        new Knock(2).Dispatch();
        // Removal happens while chores are suspended, which sets the managed schemes apart: their
        // chores stop here and add no "ends", while the others run on.
        GameSystem.Dispatcher.UnregisterChoreHandler<Knock>(Answer, scheme: scheme);
        trace.Add("removed");
        // Three frames outlast the two yields in Answer, so a missing "ends" means that the chore
        // was stopped, not that it was still waiting.
        for (var frame = 0; frame < 3; frame++)
        {
            GameSystem.Update();
            GameSystem.LastUpdate();
            GameSystem.EndFrame();
        }

        Assert.Equal(expected, string.Join(", ", trace));
    }

    [Fact]
    public void Threaded_work_comes_back_as_a_message()
    {
        WorkDone? done = null;
        GameSystem.Dispatcher.RegisterHandler<WorkDone>(msg => done = msg);
        GameSystem.Dispatcher.Register(typeof(Knock), (Knock _) => new WorkDone { ThreadId = Environment.CurrentManagedThreadId }.EnqueueDispatch(),
            scheme: ChoreScheme.Thread);

        Assert.True(new Knock(1).Dispatch());
        Assert.True(SpinWait.SpinUntil(() => GameSystem.Queue.Count > 0, TimeSpan.FromSeconds(10)));
        // The worker has queued its message by now, but no handler may see it before Update
        // dispatches it on this thread.
        Assert.Null(done);
        GameSystem.Update();

        Assert.NotEqual(Environment.CurrentManagedThreadId, done!.ThreadId);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_request_whose_threaded_handler_throws_gets_one_answer(bool isAnsweredByAnother)
    {
        var answers = new List<bool>();
        GameSystem.Dispatcher.RegisterHandler<Question>(_ => throw new InvalidOperationException("broken"), null,
            HandlerDesc.From(HandlerPriority.Default, ChoreScheme.Thread, DispatchKind.Request));
        if (isAnsweredByAnother) GameSystem.Dispatcher.RegisterHandler<Question>(question => question.ReplyResult(success: true), kind: DispatchKind.Request);

        new Question().Request(reply => answers.Add(reply.Success));
        Assert.True(SpinWait.SpinUntil(() => GameSystem.Queue.Count > 0, TimeSpan.FromSeconds(10)));
        GameSystem.Update();

        // One list checks both number and value: the throwing handler alone gives [false], and
        // with a second handler only its success counts, giving [true].
        Assert.Equal([isAnsweredByAnother], answers);
    }

    [Fact]
    public void Work_that_waits_for_a_worker_keeps_its_method_and_survives_the_failure_of_earlier_work()
    {
        using var gate = new ManualResetEventSlim();
        var done = new ConcurrentQueue<string>();
        var threaded = HandlerDesc.From(HandlerPriority.Default, ChoreScheme.Thread);
        void Work(Knock msg)
        {
            gate.Wait();
            if (msg.Number == 1) throw new InvalidOperationException("broken");
            done.Enqueue("its own method");
        }
        // With a single worker held at the gate by message 1, message 2 is still waiting when its
        // handler is removed and replaced.
        GameSystem.DispatcherThreadPool.SetWorkerCount(1);
        GameSystem.Dispatcher.RegisterHandler<Knock>(Work, null, threaded);
        new Knock(1).Dispatch();
        new Knock(2).Dispatch();

        // The next handler gets the object of the one that was just removed.
        GameSystem.Dispatcher.UnregisterHandler<Knock>(Work, null, threaded);
        GameSystem.Dispatcher.RegisterHandler<Knock>(_ => done.Enqueue("the successor's"), null, threaded);
        // Message 1 now throws, and the worker has to survive that to reach message 2, which must
        // still call Work and not the successor.
        gate.Set();

        Assert.True(SpinWait.SpinUntil(() => !done.IsEmpty, TimeSpan.FromSeconds(10)));
        Assert.Equal(["its own method"], done);
    }

    public override void Dispose()
    {
        base.Dispose();
        // Keeps the single worker of the test above from carrying over to later tests.
        GameSystem.DispatcherThreadPool.SetWorkerCount(0);
    }
}
