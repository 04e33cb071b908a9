using System.Collections;

namespace Varnok;

/// <summary>Ways between the states.</summary>
public partial class AppStateModule
{
    const float SECOND_TRY_DELAY = 0.2f;

    [Managed] Chore? travelChore;
    [Managed] Chore? stageStartChore;

    /// <summary>The dialog at which the start of a stage waits for the player.</summary>
    Dialog? startDialog;

    [Handler]
    void Handler(StartStageCall call)
    {
        if (!IsTravelling) travelChore = Chore.Execute(StartStage(call.PlayInfo, call.SkipPrepareDialog));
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
        AbandonTravel();
        InputBlockModule.Allow(true);
        ReserveSwitchTo(State.Title, false);
    }

    void AbandonTravel()
    {
        travelChore.SafeCancel();
        if (startDialog is { IsInitialized: true }) startDialog.Close();
        startDialog = null;
    }

    IEnumerator StartStage(StagePlayInfo info, bool skipPrepareDialog)
    {
        // The dialog needs what town and stage share; a developer's start from the title goes without.
        var isPrepared = skipPrepareDialog || StageOptions.NoPrepareDialog || Scouter.IsActive() || !VarnokModuleGroup.GamePlay.IsActivated();
        if (!isPrepared)
        {
            info = StagePlayInfo.CreateWithOther(info, withExtra: false);
            var prepare = StagePrepareDialog.Show(info);
            startDialog = prepare;
            yield return prepare.WaitForClose();
            startDialog = null;
            if (!prepare.IsConfirmed)
            {
                PlayRepeatStageMenu.TellNothingStarts(info.Group);
                yield break;
            }
            new TownMenu.SetVisibleCall { Tag = nameof(AppStateModule), VisibleStatus = MenuType.None }.Dispatch();
            prepare.CopyBoostersTo(info);
        }
        if (!Scouter.IsActive()) yield return RevealBonusAndCloseCurtain();
        playInfo = info;
        playInfo.UpdatePartnerCharacter();
        ReserveSwitchTo(State.Stage, true);
    }

    IEnumerator RevealBonusAndCloseCurtain()
    {
        startDialog = BasicStorage.UseStageBonus ? RandomBonusDialog.Show(BasicStorage.StageBonusType, DialogOptions.None) : null;
        if (startDialog != null) yield return startDialog.WaitForInput();
        yield return CloseCurtain(TransitionType.PatternSwipe);
        if (startDialog == null) yield break;
        startDialog.Close();
        yield return startDialog.WaitForClose();
        startDialog = null;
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
