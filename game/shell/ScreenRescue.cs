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

    enum Obstacle { Nothing, Curtain, Block, AnsweredDialog, OpenDialog }

    /// <summary>What stands in the player's way now. A change of the game's state isn't disturbed, as it restores itself.</summary>
    Obstacle Present =>
        GameSystem.FindModule<AppStateModule>() is not { IsTravelling: false } ? Obstacle.OpenDialog
        : TransitionManager.OnTransition ? Obstacle.Curtain
        : inputBlockModule.IsBlocked ? Obstacle.Block
        : dialogModule.GetDialogCount() == 0 ? Obstacle.Nothing
        : DialogModule.FocusedDialog is { IsClosing: false, IsOpening: false } dialog && (dialog.IsConfirmed || dialog.IsCanceled) ? Obstacle.AnsweredDialog
        : Obstacle.OpenDialog;

    public override void OnRegistered() => GameSystem.ChoreScheduler.Failed += Watch;
    public override void OnUnregistering() => GameSystem.ChoreScheduler.Failed -= Watch;

    public override void Update()
    {
        if (!isNeeded) return;
        if (Present is var present && present != obstacle) (obstacle, since) = (present, Time.UnscaledNow);
        if (Time.UnscaledNow - since < SecondsOf(obstacle)) return;
        since = Time.UnscaledNow;
        if (obstacle == Obstacle.Nothing) isNeeded = false;
        else if (obstacle == Obstacle.Curtain) TransitionManager.TransitionOff();
        else if (obstacle == Obstacle.Block) InputBlockModule.Allow(applyInstantly: true);
        else if (obstacle == Obstacle.AnsweredDialog) DialogModule.FocusedDialog!.Close();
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
