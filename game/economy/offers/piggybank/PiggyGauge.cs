namespace Varnok;

/// <summary>The progress bar of a piggy bank with its marks, and the pictures of the pig that grows with it.</summary>
sealed class PiggyGauge
{
    /// <summary>How full the bank is. The numbers appear in the names of pictures and texts.</summary>
    public enum Step { Saving = 1, Buyable, Full }

    static readonly string[] pictureNames = ["Step1", "Step2", "Step3"];

    readonly ProgressBar bar;
    readonly Text counter;
    readonly int min, max;

    /// <param name="root">The parent of the node "Progress".</param>
    public PiggyGauge(Transform root, int min, int max)
    {
        this.min = min;
        this.max = max;
        bar = root.FindChildByName<ProgressBar>("Progress")!;
        counter = root.FindChildByPath<Text>("Progress/CoinNum")!;
        foreach (var (index, mark) in ((int[])[0, min, max]).Index()) Write(root.FindChildByPath<Text>($"Progress/Arrow{index + 1}/Text")!, mark);
        var arrow = root.FindChildByPath<RectTransform>("Progress/Arrow2")!;
        arrow.AnchoredPosition = arrow.AnchoredPosition with { X = (ShareOf(min) - 0.5f) * bar.RectTr.Rect.width };
    }

    public static Step StepOf(int coins, int min, int max) => coins >= max ? Step.Full : coins >= min ? Step.Buyable : Step.Saving;

    /// <summary>Shows the picture of this step in place of the other two, and returns it.</summary>
    public static Transform ShowStep(Transform root, Step step)
    {
        var shown = pictureNames[step - Step.Saving];
        foreach (var name in pictureNames) root.SetChildActiveByName(name, name == shown);
        return root.FindChildByName(shown)!;
    }

    public static void Write(Text text, int coins) => TextExForLocalize.SetText(text, I18N.GetNumber(coins));

    public void Show(int coins)
    {
        Write(counter, Math.Min(coins, max));
        bar.Value = PiggyBankModule.PiggyBarEase(ShareOf(coins), ShareOf(min));
    }

    float ShareOf(int coins) => coins >= max ? 1 : (float)coins / max;
}
