using System.Collections;

namespace Varnok;

// This part asks whether the player likes the game. After one answer, it never asks again.
public partial class TownPopupSequenceModule
{
    static readonly int[] evaluationStages = [100, 200, 300];

    /// <param name="reason">What led to the question; empty if the answer isn't to be reported.</param>
    public static IEnumerator ShowEvaluationDialog(string reason)
    {
        var isTypeA = SyncResources.UserId % 2 == 0;
        var dialog = EvaluationDialog.Show(isTypeA, DialogOptions.AutoClose);
        yield return dialog.WaitForClose();
        SendEvaluationLog(reason, isTypeA, dialog.IsConfirmed);
    }

    public static void SendEvaluationLog(string reason, bool isTypeA, bool isConfirmed)
    {
        if (reason.Length == 0 || BasicStorage.IsEvaluated || GameSystem.FindModule<SyncReportModule>() is not { } reports) return;
        BasicStorage.IsEvaluated = true;
        StorageModule.SaveNow<BasicStorage>();
        reports.ReportReviewAskEvent(isTypeA ? ABTestType.A : ABTestType.B, reason, isConfirmed ? ReviewAskResult.Yes : ReviewAskResult.No);
    }

    IEnumerator EvaluationChore()
    {
        yield return WaitForNextSequenceReady();
        var stage = SyncResources.StageNumber - 1;
        if (!IsMainStageCleared || BasicStorage.IsEvaluated || !evaluationStages.Contains(stage) && !BasicStorage.IsEvalutionReserved) yield break;
        BasicStorage.IsEvalutionReserved = false;
        StorageModule.Save<BasicStorage>();
        yield return Present(ShowEvaluationDialog($"StageCleared_{stage}"));
    }
}
