using System.Collections;

namespace Quorin;

public sealed partial class FSM<TState>
{
    // True while a handler of this machine is running.
    bool routing;

    // Runs the state's updating routine. Kept after the routine has ended, so that it runs only once per visit to the state.
    Chore? updatingChore;
    Action<Chore>? updatingChoreFinished;

    void Route(object evt)
    {
        routing = true;
        try
        {
            current.Dispatch(evt);
        }
        catch (Exception e)
        {
            EngineConsole.Exception(e);
        }
        routing = false;
    }

    void RouteUpdating()
    {
        if (updatingChore == null && current.UpdatingFactory == null)
        {
            Route(Updating.Single);
            return;
        }
        // The state is being left: its routine has ended, and a new one would run on in the next state.
        if (isInEndState) return;
        routing = true;
        try
        {
            if (updatingChore == null) StartUpdating(current.UpdatingFactory!(Updating.Single));
            // Once the routine has asked for another state, it must not go on.
            else if (!IsSwitchDue) updatingChore.CustomUpdate();
        }
        finally
        {
            routing = false;
        }
    }

    void StartUpdating(IEnumerator routine)
    {
        updatingChore = Chore.Create(routine);
        updatingChore.OnFinished = updatingChoreFinished ??= UpdatingChoreFinished;
        updatingChore.CustomExecute();
    }

    void CancelUpdating()
    {
        var chore = updatingChore;
        updatingChore = null;
        chore.SafeCancel();
    }

    /// <summary>Switches states if the routine asked for that after a signal had woken it, outside of any update.</summary>
    void UpdatingChoreFinished(Chore chore)
    {
        if (!routing) CheckNextState();
    }
}
