using System.Collections;

namespace Varnok;

// The part of the game's states that handles requests to go to another state.
public partial class AppStateModule
{
    const float SECOND_TRY_DELAY = 0.2f;

    [Managed] Chore? travelChore;
    [Managed] Chore? stageStartChore;

    /// <summary>The dialog that is open before a stage starts; null when there is none.</summary>
    Dialog? startDialog;

    [Handler]
    void Handler(StartStageCall call)
    {
        if (IsTravelling) return;
        // The dialog needs modules that town and stage share. They are missing when a developer starts a stage from the title.
        var isPrepared = call.SkipPrepareDialog || StageOptions.NoPrepareDialog || Scouter.IsActive() || !VarnokModuleGroup.GamePlay.IsActivated();
        travelChore = Chore.Execute(isPrepared ? StartStage(call.PlayInfo) : PrepareStage(call.PlayInfo));
    }

    [Handler]
    void Handler(StartTownCall call)
    {
        if (!IsTravelling) ReserveSwitchTo(State.Town, false);
    }

    [Handler]
    void Handler(ExitCall call)
    {
        if (startDialog is { IsConfirmed: false, IsCanceled: false }) AbandonTravel();
        if (IsTravelling)
        {
            // The request is sent again later, so that the player goes to the title after the current change.
            if (call.ForceToReturnTitle) call.DelayedDispatch(SECOND_TRY_DELAY);
        }
        else if (CurrentState is State.Town or State.Stage) travelChore = Chore.Execute(Leave, call.ForceToReturnTitle);
    }

    /// <summary>Goes to the title when the account was removed, whatever is going on.</summary>
    [Handler]
    void Handler(LogoutModule.AccountCleared msg)
    {
        if (CurrentState is State.Loading or State.Title) return;
        AbandonTravel();
        InputBlockModule.Allow(true);
        ReserveSwitchTo(State.Title, false);
    }

    void AbandonTravel()
    {
        travelChore.SafeCancel();
        CloseStartDialog();
    }

    void CloseStartDialog()
    {
        if (startDialog is { IsInitialized: true }) startDialog.Close();
        startDialog = null;
    }

    /// <summary>Lets the player prepare for the stage, which starts once they have confirmed that, even if the wait for it fails.</summary>
    IEnumerator PrepareStage(StagePlayInfo info)
    {
        info = StagePlayInfo.CreateWithOther(info, withExtra: false);
        var prepare = StagePrepareDialog.Show(info);
        startDialog = prepare;
        yield return AtEnd.GoOn(() =>
        {
            startDialog = null;
            if (!prepare.IsConfirmed)
            {
                PlayRepeatStageMenu.TellNothingStarts(info.Group);
                return;
            }
            new TownMenu.SetVisibleCall { Tag = nameof(AppStateModule), VisibleStatus = MenuType.None }.Dispatch();
            prepare.CopyBoostersTo(info);
            travelChore = Chore.Execute(StartStage(info));
        });
        yield return prepare.WaitForClose();
    }

    IEnumerator StartStage(StagePlayInfo info)
    {
        yield return AtEnd.GoOn(() =>
        {
            playInfo = info;
            playInfo.UpdatePartnerCharacter();
            ReserveSwitchTo(State.Stage, true);
        });
        if (!Scouter.IsActive()) yield return RevealBonusAndCloseCurtain();
    }

    IEnumerator RevealBonusAndCloseCurtain()
    {
        startDialog = BasicStorage.UseStageBonus ? RandomBonusDialog.Show(BasicStorage.StageBonusType, DialogOptions.None) : null;
        yield return AtEnd.GoOn(CloseStartDialog);
        if (startDialog != null) yield return startDialog.WaitForInput();
        yield return CloseCurtain(TransitionType.PatternSwipe);
        if (startDialog == null) yield break;
        startDialog.Close();
        yield return startDialog.WaitForClose();
    }

    IEnumerator Leave(bool toTitle)
    {
        var target = toTitle || CurrentState == State.Town ? State.Title : State.Town;
        yield return AtEnd.GoOn(() =>
        {
            ReserveSwitchTo(target, false);
            InputBlockModule.Allow(true);
        });
        yield return CloseCurtain(CurrentState == State.Town ? TransitionType.Focus : TransitionType.PatternSwipe);
    }

    static IEnumerator CloseCurtain(TransitionType type)
    {
        yield return TransitionManager.TransitionOn(type, true);
        InputBlockModule.Block(null, InputBlockModule.Style.None, false);
    }
}
