namespace Varnok;

/// <summary>
/// Clears the screen after an error. A routine that has failed can't remove the transition, the block or the dialog that it has put
/// there. So from then on, whatever stands in the player's way for too long is removed. <see cref="TownRescue"/> does the same for the
/// town's menu and map.
/// </summary>
public class ScreenRescue : Module
{
    [Injection] readonly DialogModule dialogModule = null!;
    [Injection] readonly InputBlockModule inputBlockModule = null!;

    bool isNeeded;
    Obstacle obstacle;
    float since;

    enum Obstacle { Nothing, Curtain, Block, StuckDialog, OpenDialog }

    /// <summary>What stands in the player's way now. A change of the game's state isn't disturbed, as it restores itself.</summary>
    Obstacle Present =>
        GameSystem.FindModule<AppStateModule>() is null or { IsTravelling: true, IsPreparing: false } ? Obstacle.OpenDialog
        : TransitionManager.OnTransition ? Obstacle.Curtain
        : inputBlockModule.IsBlocked ? Obstacle.Block
        : dialogModule.GetDialogAt(0) == null ? Obstacle.Nothing
        : FindStuckDialog() != null ? Obstacle.StuckDialog
        : Obstacle.OpenDialog;

    public override void OnRegistered() => GameSystem.ChoreScheduler.Failed += Watch;
    public override void OnUnregistering() => GameSystem.ChoreScheduler.Failed -= Watch;

    public override void Update()
    {
        if (!isNeeded) return;
        if (Present is var present && present != obstacle) (obstacle, since) = (present, Time.UnscaledNow);
        if (Time.UnscaledNow - since < SecondsOf(obstacle)) return;
        since = Time.UnscaledNow;
        if (obstacle != Obstacle.Nothing) EngineConsole.Info($"Rescue: {obstacle}");
        if (obstacle == Obstacle.Nothing) isNeeded = false;
        else if (obstacle == Obstacle.Curtain) TransitionManager.TransitionOff();
        else if (obstacle == Obstacle.Block) InputBlockModule.Allow(applyInstantly: true);
        else if (obstacle == Obstacle.StuckDialog) FindStuckDialog()!.Close();
    }

    /// <summary>
    /// Finds a dialog that nobody will close any more: its closing broke off, it has the focus but takes no answer, or it is a background
    /// that no dialog needs.
    /// </summary>
    Dialog? FindStuckDialog()
    {
        for (var order = 0; dialogModule.GetDialogAt(order) is { } dialog; order++)
        {
            if (dialog.IsClosing || dialog.IsOpening) continue;
            if (dialog.IsClose || dialogModule.GetDialogCount() == 0) return dialog;
            if (dialog == DialogModule.FocusedDialog && (dialog.IsConfirmed || dialog.IsCanceled || !dialog.IsOpened || !dialog.IsVisible)) return dialog;
        }
        return null;
    }

    /// <summary>Returns after how many seconds an obstacle is removed. Working code is faster; a block may wait for the server.</summary>
    static float SecondsOf(Obstacle obstacle) => obstacle switch
    {
        Obstacle.Block => 10,
        Obstacle.OpenDialog => float.MaxValue,
        _ => 2,
    };

    void Watch()
    {
        isNeeded = true;
        since = Time.UnscaledNow;
    }
}
