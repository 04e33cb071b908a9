/*
 * Fills one template with up to two goals and the look for the stage's difficulty. The caller's
 * values are set before the dialog goes to DialogModule, because OnSetup reads them to fill the
 * nodes.
 */
using System.Collections;

namespace Varnok;

/// <summary>Shows the goals over the board for a moment when a stage begins.</summary>
public class StageSummaryDialog : Dialog
{
    public ObjectiveInfo Objective1 { get; private init; }
    public ObjectiveInfo Objective2 { get; private init; }
    public bool IsDifficultStage { get; private init; }

    public override string TemplateName => "UI/StageSummaryDialog";

    public static StageSummaryDialog Show(ObjectiveInfo objective1, ObjectiveInfo objective2, bool isDifficultStage, DialogOptions options)
    {
        var dialog = new StageSummaryDialog { Objective1 = objective1, Objective2 = objective2, IsDifficultStage = isDifficultStage, Options = options };
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        StageLook.ShowDifficulty(Tr, IsDifficultStage, "Frame", "TitleImage");
        ShowItem("ObjectiveGroup/Item1", Objective1);
        ShowItem("ObjectiveGroup/Item2", Objective2);
        return true;
    }

    /// <summary>Shows the dialog at once and waits, because the template has its own animation.</summary>
    protected override IEnumerator InAnimation()
    {
        // The base animation isn't run, so the node is activated here. The wait keeps this step as
        // long as DIALOG_ANIMATION_DURATION, counted in game seconds.
        Tr.SetActive(true);
        yield return WaitFor.GameSeconds(DialogAnimation.DIALOG_ANIMATION_DURATION);
    }

    protected override IEnumerator OutAnimation()
    {
        yield return DialogAnimation.FoldOut(Tr);
        // Hidden only after the fold has ended, as it would otherwise vanish at once.
        Tr.SetActive(false);
    }

    /// <summary>
    /// The item as a whole is active only if StageLook.ShowObjective returns true for its image, so
    /// an objective that it turns down leaves no empty frame.
    /// </summary>
    void ShowItem(string path, ObjectiveInfo objective) =>
        Tr.SetChildActiveByPath(path, StageLook.ShowObjective(Tr.FindChildByPath<Image>(path + "/Objective")!, objective));
}
