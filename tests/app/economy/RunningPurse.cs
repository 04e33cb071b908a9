namespace Tessaly.Tests;

/// <summary>Base of tests that begin in the town of the whole game, with nothing open.</summary>
public abstract class RunningPurse : IDisposable
{
    private protected readonly RunningGame game = new();

    protected RunningPurse()
    {
        game.StartUp();
        QuestsLine.SeeScenesUpTo("q013005");
        game.GoTo(AppStateModule.State.Town, new AppStateModule.StartTownCall());
        game.Until(TownPopupSequenceModule.IsSequenceEnd, "waiting for the arrival to end");
        game.Frames(60);
    }

    protected static SyncReportModule Reports => GameSystem.FindModule<SyncReportModule>()!;
    protected static PlayerStatus Bar => GameSystem.FindModule<PlayerStatus>()!;
    protected static CoinStatus Coins => EntitySystem.Get<CoinStatus>()!;
    protected static RectTransform DialogCanvas => (RectTransform)TransformEx.Find("UIRoot/DialogCanvas")!;

    public void Dispose()
    {
        game.Dispose();
        GC.SuppressFinalize(this);
    }

    protected void Finish(Chore chore) => game.Until(() => !chore.IsExecuting, $"waiting for {chore.InternalName}");

    protected T Opened<T>() where T : Dialog
    {
        game.Until(() => DialogModule.FocusedDialog is T { IsOpened: true }, $"waiting for {typeof(T).Name}");
        return (T)DialogModule.FocusedDialog!;
    }
}
