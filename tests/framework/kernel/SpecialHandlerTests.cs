using System.Collections;

namespace Quorin.Tests;

/// <summary>Handlers that go on after the dispatch: as chores or on another thread.</summary>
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

        new Knock(1).Dispatch();
        new Knock(2).Dispatch();
        GameSystem.Dispatcher.UnregisterChoreHandler<Knock>(Answer, scheme: scheme);
        trace.Add("removed");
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
        Assert.Null(done);
        GameSystem.Update();

        Assert.NotEqual(Environment.CurrentManagedThreadId, done!.ThreadId);
    }
}
