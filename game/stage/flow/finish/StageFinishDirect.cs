using System.Collections;

namespace Varnok;

/// <summary>Brings a play to its end: waits for the last pieces in flight, tells the result, and asks what comes next.</summary>
public class StageFinishDirect : ResettableEntity, IBombSpawnable
{
    const float SECONDS_BETWEEN_LOOKS = 0.2f;

    /// <summary>The last goal is ticked off, or the last pieces lie still, before anybody asks.</summary>
    const float SECONDS_BEFORE_RESULT = 0.8f;

    [Injection] readonly Stage stage = null!;
    [Injection] readonly StageData stageData = null!;
    [Managed] Chore? directFinish;
    BasicDialog? dialog;
    bool isFinishing;

    /// <summary>The play is lost at once.</summary>
    public class DirectFinishCall : MessageBase
    {
        public bool FailedByStuck;
    }

    /// <summary>A won play begins to celebrate.</summary>
    public class StageClearProcessing : MessageBase;

    /// <summary>The moves that a won play had left are spent; the panels may go.</summary>
    public class RemainTurnUseStepFinished : MessageBase;

    /// <summary>The result stands.</summary>
    public class StageTotallyFinished : MessageBase
    {
        public string StageGroup = "";
        public int StageNumber;
        public FinishType FinishType;
    }

    protected override bool OnSetup() => true;

    /// <summary>A play may end while the player is already on the way out.</summary>
    protected override void OnCleanup()
    {
        if (dialog is { IsInitialized: true }) dialog.Cancel(DialogCancelType.Close);
        (dialog, isFinishing) = (null, false);
    }

    /// <param name="isStuck">No shuffle gave the board a move.</param>
    IEnumerator Finish(bool isStuck)
    {
        isFinishing = true;
        StageInputModule.IsEnabled = false;
        // What still falls or flies may win the play.
        if (!stage.IsStable) yield return WaitFor.Message<Stage.Stabled>();
        while (EntitySystem.GetSnapshotList<CollectableObjective>().Exists(objective => objective.IsCollecting())) yield return WaitFor.GameSeconds(SECONDS_BETWEEN_LOOKS);

        var (info, isCleared) = (stageData.PlayInfo, stage.Success);
        if (isCleared) new StageClearProcessing().Dispatch();
        stage.SettleReservation();
        new StageTotallyFinished { StageGroup = info.Group, StageNumber = info.StageNumber, FinishType = isCleared ? FinishType.Success : FinishType.Fail }.Dispatch();
        if (!Scouter.IsActive()) yield return AskWhatNext(info, isCleared, isStuck);
        else GameSystem.FindModule<Scouter>()?.NextTest(stage.ActionCount, isCleared);
    }

    /// <summary>The next stage or another try, or the way back to the town.</summary>
    IEnumerator AskWhatNext(StagePlayInfo info, bool isCleared, bool isStuck)
    {
        var next = isCleared ? StagePlayInfo.CreateFrom(info.Group, info.StageNumber + 1) : StagePlayInfo.CreateWithOther(info, false);
        var (template, title, content, again) = isCleared
            ? ("UI/StageWonDialog", "label_stageClear", next != null ? "label_goodJob" : "desc_levelAllClear_01", "btn_nextStage")
            : ("UI/StageLostDialog", isStuck ? "label_noMoves" : "title_outOfMoves", "desc_soClose", "btn_tryAgain");
        yield return WaitFor.GameSeconds(SECONDS_BEFORE_RESULT);
        SoundModule.PlaySound(isCleared ? "LevelComplete_jingle" : "StageFailed_Jingle");
        dialog = BasicDialog.Show(I18N.GetText(title), I18N.GetText(content), next != null ? I18N.GetText(again) : "", I18N.GetText("btn_toTown"), template, DialogOptions.AutoClose);
        yield return dialog.WaitForClose();
        if (dialog.IsConfirmed) new AppStateModule.StartStageCall { SkipPrepareDialog = true, PlayInfo = next! }.Dispatch();
        else new AppStateModule.ExitCall().Dispatch();
    }

    /// <summary>Nothing more comes after the end.</summary>
    IEnumerator FinishPlay(FlowControl.FlowControlRequest req)
    {
        if (!stage.IsFinished) yield break;
        req.Control = FlowControl.Control.Stop;
        if (!isFinishing) yield return Finish(false);
    }

    [RequestHandler(FlowControl.Step.StageFinish)]
    void Handler(FlowControl.FlowControlRequest req) => req.ReplyAfter(FinishPlay(req));

    [Handler]
    void Handler(DirectFinishCall msg)
    {
        if (isFinishing) return;
        // Before the flow hears of the end: it would finish the play a second time.
        isFinishing = true;
        stage.ForceFinish();
        directFinish = Chore.Execute(Finish, msg.FailedByStuck);
    }
}
