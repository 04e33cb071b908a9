namespace Quorin.Tests;

/// <summary>Base class of tests with the main loop and a second thread, on which a merchant answers requests.</summary>
public abstract class RunningCords : RunningFrames
{
    protected const int PATIENCE_MS = 30_000;

    /// <summary>Prices that the merchant answers late or never; any other is doubled at once.</summary>
    protected const int ANSWERED_LATER = 1, NEVER_ANSWERED = 2;

    protected RunningCords()
    {
        Far.Run("Far");
        Cord.DispatchTo(Far, new CordManageModule.RegisterModuleCall { Module = new Merchant() });
    }

    protected Cord Far { get; } = new() { SleepInterval = 1 };

    protected string[] Said
    {
        get { lock (Lines) return [.. Lines]; }
    }

    public override void Dispose()
    {
        if (Far.IsRunning) Far.Stop();
        Far.Join(PATIENCE_MS);
        base.Dispose();
    }

    protected static List<T> Heard<T>() where T : MessageBase
    {
        var heard = new List<T>();
        GameSystem.Dispatcher.RegisterHandler<T>(heard.Add);
        return heard;
    }

    protected void Until(Func<bool> condition)
    {
        var end = Environment.TickCount64 + PATIENCE_MS;
        while (!condition())
        {
            Assert.True(Environment.TickCount64 < end, "Waited in vain. Said:\n" + string.Join('\n', Said));
            Thread.Sleep(1);
            Frames(1);
        }
    }

    /// <summary>Runs an action on the other thread after everything that is queued there, and waits for it.</summary>
    protected void There(Action action)
    {
        var done = new TaskCompletionSource();
        Cord.DispatchTo(Far, new DPCModule.Dpc_Internal { Procedure = action + done.SetResult });
        Until(() => done.Task.IsCompleted);
    }

    /// <summary>Sends a request from here, and returns a function that tells whether it has been answered.</summary>
    private protected static Func<bool> Ask(Trade trade)
    {
        var isAnswered = false;
        Cord.Request(trade, (Trade _) => isAnswered = true);
        return () => isAnswered;
    }

    sealed class Merchant : Module
    {
        [RequestHandler]
        System.Collections.IEnumerator Handler(Trade trade)
        {
            if (trade.Price == NEVER_ANSWERED) yield break;
            if (trade.Price == ANSWERED_LATER) yield return WaitFor.Seconds(0.05f);
            trade.Price *= 2;
            trade.Success = true;
            Cord.Reply(trade);
        }
    }
}
