using System.Collections;

namespace Quorin;

public sealed partial class FSM<TState>
{
    // An event is with its handler.
    bool routing;

    // Runs the state's updating routine; stays when that has ended, so the routine runs once in each stay.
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
        // The routine of a state that is being left is over; a new one would run on in the next state.
        if (isInEndState) return;
        routing = true;
        try
        {
            if (updatingChore == null) StartUpdating(current.UpdatingFactory!(Updating.Single));
            // One that has asked for another state goes no further.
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

    /// <summary>A switch that the routine asked for while a signal had woken it, outside of any update, is due now.</summary>
    void UpdatingChoreFinished(Chore chore)
    {
        if (!routing) CheckNextState();
    }
}
