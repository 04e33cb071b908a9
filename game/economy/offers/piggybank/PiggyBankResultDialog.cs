/*
 * Counts the won coins from a label over into the gauge of the piggy bank, then closes the dialog.
 * OnSetup shows the state before the deposit, and InAnimation starts Count, which calls
 * ShowCounted with a growing number of coins. ShowCounted updates label and gauge together and
 * lets the pig follow through the shared step.
 */
using System.Collections;

namespace Varnok;

/// <summary>Shows how the coins of a won stage go into the piggy bank, and closes by itself.</summary>
public class PiggyBankResultDialog : Dialog
{
    const float COUNT_SECONDS = 1.5f;

    /// <summary>The height of the dialog, just below the star of the stage's result.</summary>
    const float PLACE_Y = -248;

    [Injection] readonly TailorClassEventModule tailorClassEventModule = null!;
    [Managed] Chore? coinChore, tweenChore;

    PiggyGauge gauge = null!;
    PiggyGauge.Step step;
    Text addText = null!;

    public int MinValue { get; init; }
    public int MaxValue { get; init; }

    /// <summary>The coins in the bank before the deposit.</summary>
    public int CurValue { get; init; }
    public int AddValue { get; init; }

    public override string TemplateName => "UI/PiggyBankResultDialog";

    public static PiggyBankResultDialog Show(int minValue, int maxValue, int curValue, int addValue, DialogOptions options)
    {
        var dialog = new PiggyBankResultDialog { MinValue = minValue, MaxValue = maxValue, CurValue = curValue, AddValue = addValue, Options = options };
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        Tr.AnchoredPosition = new(0, PLACE_Y);
        gauge = new(Tr, MinValue, MaxValue);
        addText = Tr.FindChildByPath<Text>("AddCoin/Text")!;
        // The step must be known before ShowCounted(0) runs. That call then finds the step
        // unchanged and returns before the sound and the tween.
        step = PiggyGauge.StepOf(CurValue, MinValue, MaxValue);
        PiggyGauge.ShowStep(Tr, step).LocalScale = Vector3.One;
        ShowCounted(0);
        return true;
    }

    protected override IEnumerator InAnimation()
    {
        Tr.LocalScale = Vector3.One;
        Tr.SetActive(true);
        // Count runs beside this animation and first waits 1.2 seconds, 0.4 of which pass here, so
        // the coins start to move about 0.8 seconds later.
        coinChore ??= Chore.Execute(Count);
        yield return WaitFor.GameSeconds(0.4f);
    }

    protected override IEnumerator OutAnimation()
    {
        yield return DialogAnimation.FoldOut(Tr);
        Tr.SetActive(false);
    }

    IEnumerator Count()
    {
        yield return AtEnd.GoOn(Close);
        yield return WaitFor.GameSeconds(1.2f);
        if (AddValue < 1) yield return WaitFor.GameSeconds(tailorClassEventModule.IsEventProceed ? 0.4f : 1);
        else
        {
            SoundModule.PlaySound("Match3BonusGoldCount");
            // Rounding up lets the first coin move early: with 10 coins, a rate of 0.25 gives 2.5
            // and shows 3.
            yield return TweenAnimation.Over(COUNT_SECONDS, Easing.CubicOut, rate => ShowCounted((int)MathF.Ceiling(rate * AddValue)));
            ShowCounted(AddValue);
            yield return WaitFor.GameSeconds(step == PiggyGauge.Step.Full ? 0.8f : 0.5f);
        }
    }

    /// <summary>
    /// The number must not shrink between calls, because the step only goes up. With CurValue 80,
    /// AddValue 50, MinValue 100 and MaxValue 200, 20 coins leave 30 on the label, bring the gauge
    /// to 100 and turn Saving into Buyable.
    /// </summary>
    void ShowCounted(int coins)
    {
        PiggyGauge.Write(addText, AddValue - coins);
        gauge.Show(CurValue + coins);
        if (PiggyGauge.StepOf(CurValue + coins, MinValue, MaxValue) == step) return;
        // The pig grows by one step a frame, so that each step is seen and heard.
        var pig = PiggyGauge.ShowStep(Tr, ++step);
        SoundModule.PlaySound("Match3BonusGoldAppear");
        tweenChore.SafeCancel();
        tweenChore = TweenAnimation.CreateChore(TweenAnimation.Scale(pig, new(1.15f), Vector3.One, duration: 0.4f, Easing.BackOut));
        tweenChore.Execute();
    }
}
