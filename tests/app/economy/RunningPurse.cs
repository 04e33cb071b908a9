/*
 * Starts the whole game for each test, brings it to the town and waits until the arrival is over,
 * so that no popup of the arrival takes the focus from what a test opens. xUnit builds the class
 * anew for each test, and this constructor runs before that of a derived class. Dispose ends the
 * game after the test.
 */
namespace Tessaly.Tests;

/// <summary>Base class of tests that begin in the town of the whole game, with no dialog open.</summary>
public abstract class RunningPurse : IDisposable
{
    private protected readonly RunningGame game = new();

    protected RunningPurse()
    {
        game.StartUp();
        QuestsLine.ClearQuestsUpTo("q013005");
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

    /// <summary>
    /// Asks only whether the chore still runs, so a chore that failed passes as well.
    /// </summary>
    protected void Finish(Chore chore) => game.Until(() => !chore.IsExecuting, $"waiting for {chore.InternalName}");

    /// <summary>Closes the connection, lets a flow end and logs in again. Returns the dialog that came up; null if none.</summary>
    protected Dialog? LoseLinkAfter(int frames, Func<bool> hasEnded)
    {
        game.Frames(frames);
        GameSystem.FindModule<ServerModule>()!.Close();
        // Any open dialog in focus ends this wait, so a test should have none open when it cuts a
        // flow.
        game.Until(() => hasEnded() || DialogModule.FocusedDialog is { IsOpened: true }, "waiting for the flow");
        // If the flow has ended, a dialog in focus is neither confirmed nor returned.
        var dialog = hasEnded() ? null : DialogModule.FocusedDialog;
        dialog?.Confirm(DialogConfirmType.Ok);
        game.Until(() => hasEnded() && RunningGame.IsAt(AppStateModule.State.Town) && PurseValues.Bar() == "rest", "waiting for input and bar");
        Finish(Chore.Execute(ConnectionModule.AssureLogin));
        return dialog;
    }

    protected T Opened<T>() where T : Dialog
    {
        game.Until(() => DialogModule.FocusedDialog is T { IsOpened: true }, $"waiting for {typeof(T).Name}");
        return (T)DialogModule.FocusedDialog!;
    }
}
