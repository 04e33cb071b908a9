using System.Collections;

namespace Varnok;

/// <summary>Ways between the states.</summary>
public partial class AppStateModule
{
    const float SECOND_TRY_DELAY = 0.2f;

    [Managed] Chore? travelChore;
    [Managed] Chore? stageStartChore;

    [Handler]
    void Handler(StartStageCall call)
    {
        if (!IsTravelling) travelChore = Chore.Execute(StartStage, call.PlayInfo);
    }

    [Handler]
    void Handler(StartTownCall call)
    {
        if (!IsTravelling) ReserveSwitchTo(State.Town, false);
    }

    [Handler]
    void Handler(ExitCall call)
    {
        if (IsTravelling)
        {
            // Whoever must go to the title goes there from wherever this way ends.
            if (call.ForceToReturnTitle) call.DelayedDispatch(SECOND_TRY_DELAY);
        }
        else if (CurrentState is State.Town or State.Stage) travelChore = Chore.Execute(Leave, call.ForceToReturnTitle);
    }

    /// <summary>Wherever the player was is gone.</summary>
    [Handler]
    void Handler(LogoutModule.AccountCleared msg)
    {
        if (CurrentState == State.Title) return;
        travelChore.SafeCancel();
        InputBlockModule.Allow(true);
        ReserveSwitchTo(State.Title, false);
    }

    IEnumerator StartStage(StagePlayInfo info)
    {
        playInfo = info;
        playInfo.UpdatePartnerCharacter();
        if (!Scouter.IsActive()) yield return CloseCurtain(TransitionType.PatternSwipe);
        ReserveSwitchTo(State.Stage, true);
    }

    IEnumerator Leave(bool toTitle)
    {
        var target = toTitle || CurrentState == State.Town ? State.Title : State.Town;
        yield return CloseCurtain(CurrentState == State.Town ? TransitionType.Focus : TransitionType.PatternSwipe);
        ReserveSwitchTo(target, false);
        yield return WaitFor.Update();
        InputBlockModule.Allow(true);
    }

    static IEnumerator CloseCurtain(TransitionType type)
    {
        yield return TransitionManager.TransitionOn(type, true);
        InputBlockModule.Block(null, InputBlockModule.Style.None, false);
    }
}
