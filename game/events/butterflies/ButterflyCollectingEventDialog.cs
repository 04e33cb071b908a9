/*
 * Drives the window of the butterfly hunt, which has one form with a progress bar and one for the
 * ranking. A caller gets the instance from Show, picks the form with SetRankingMode and, for the
 * bar, calls CountUp, whose chore feeds SetProgress until the new count is reached. OnSetup finds
 * the bar and the arrow, so it must have run before progress is set. The two buttons end the
 * dialog as confirmed or cancelled, which its caller can wait for.
 */
using System.Collections;

namespace Varnok;

/// <summary>Shows the butterfly hunt: a progress bar up to ten butterflies, and after that the podium of the ranking.</summary>
public class ButterflyCollectingEventDialog : Dialog
{
    /// <summary>The exponent that makes the bar look a little fuller than its numbers.</summary>
    public const float EXPO = 0.8f;

    const float SECONDS_PER_BUTTERFLY = 0.2f;

    [Managed] Chore? timerChore;
    [Managed] Chore? gaugeChore;
    ProgressBar progress = null!;
    RectTransform arrowTr = null!;
    bool isRankingMode;

    public string Content { get; private set; } = "";
    public string Hint { get; private init; } = "";
    public string OkButton { get; private init; } = "";
    public DateTime EndTimeUtc { get; private init; }

    public override string TemplateName => "UI/ButterflyCollectingEventDialog";

    /// <summary>The heart at the end of the bar, which stands for half an hour of unlimited lives.</summary>
    public Transform HeartTr => Tr.FindChildByPath("Progress/heart")!;

    public static ButterflyCollectingEventDialog Show(string content, DateTime endTimeUtc, string hint, string ok, DialogOptions options)
    {
        var dialog = new ButterflyCollectingEventDialog { Content = content, EndTimeUtc = endTimeUtc, Hint = hint, OkButton = ok, Options = options };
        DialogModule.Show(dialog);
        return dialog;
    }

    public void SetRankingMode(bool isRanking, bool hideCloseButton)
    {
        isRankingMode = isRanking;
        Tr.SetChildActiveByName("Progress", !isRanking);
        Tr.SetChildActiveByName("Banner", !isRanking);
        Tr.SetChildActiveByName("BannerRanking", isRanking);
        Tr.SetChildActiveByName("CloseButton", !hideCloseButton);
    }

    public void SetContentText(string text) => SetText("ContentText", Content = text);

    public void SetProgress(int minValue, float value, int maxValue)
    {
        // The bar is hidden in the ranking form, so there is nothing to draw.
        if (isRankingMode) return;
        // maxValue must be greater than minValue, as their difference is the divisor. For 5 of 10
        // the share is 0.5: the label says 50%, while the bar and the arrow stand at 0.5 to the
        // power of 0.8, about 0.57.
        var share = Math.Clamp((value - minValue) / (maxValue - minValue), 0, 1);
        progress.Value = MathF.Pow(share, EXPO);
        arrowTr.AnchorMin = arrowTr.AnchorMax = new(progress.Value, 1);
        SetText("Arrow/Text", $"{(int)(share * 100)}%");
        // Unlike the share, this count isn't clamped: 14 of 10 reads 14/10 beside a full bar.
        SetText("Progress/CurrentValueText", $"{(int)value - minValue}/{maxValue - minValue}");
    }

    /// <summary>Animates the count once the dialog is open, and blocks input until the animation has ended.</summary>
    public void CountUp(int from, int to, int goal)
    {
        // Draws the old count at once, because the chore changes nothing until the dialog is open.
        SetProgress(minValue: 0, from, goal);
        gaugeChore = new InputBlockingChore(Count());
        gaugeChore.Execute();

        IEnumerator Count()
        {
            yield return this.WaitForOpen();
            SoundModule.PlaySound("QuestProgress");
            // Going from 3 to 8 takes 5 times 0.2, so one second. Lerp gives fractions, which move
            // the bar smoothly, while the text cuts them to whole butterflies.
            yield return TweenAnimation.Over((to - from) * SECONDS_PER_BUTTERFLY, share => SetProgress(minValue: 0, float.Lerp(from, to, share), goal));
            SoundModule.PlaySound("QuestProgressEnd");
        }
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        progress = Tr.FindChildByName<ProgressBar>("Progress")!;
        arrowTr = Tr.FindChildByName<RectTransform>("Arrow")!;
        SetContentText(Content);
        SetText("HintText", Hint);
        SetText("OkButton/Text", OkButton);
        // The lambda subtracts the current time at each call, so the timer keeps following the
        // clock towards the fixed EndTimeUtc.
        timerChore = Chore.Execute(EventTimer.Run(Tr.FindChildByPath<Text>("Timer/TimeText")!, () => EndTimeUtc - TimeModule.UtcNow()));
        return true;
    }

    [Handler("./OkButton")]
    void Handler_OkButton(InputAssistant.Clicked msg) => ConfirmByButton(DialogConfirmType.Ok);

    [Handler("./CloseButton")]
    void Handler_CloseButton(InputAssistant.Clicked msg) => CancelByButton(DialogCancelType.Close);
}
