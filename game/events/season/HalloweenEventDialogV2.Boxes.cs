/*
 * Fills the gauge with the collected share of the catalogue and pays the gift boxes that it
 * passes. SetUpGauge draws the state at opening without animation. After a purchase,
 * UpdateProgressChore moves the bar and then calls CheckReward, which the shop's welcome also
 * uses. Shares run from 0 to 1, while the boxes and Halloween2019Progress use whole percentages,
 * hence the divisions by 100. The boxes, their percentages and their numbered nodes must stay in
 * the same order.
 */
using System.Collections;

namespace Varnok;

// The part of the shop with the gauge of collected costumes and the gift boxes along it.
public partial class HalloweenEventDialogV2
{
    public const string EVENT_REWARD_ID = "Halloween2019SeasonShop";

    const float GAUGE_BAR_WIDTH = 530, CHECK_DURATION = 0.5f;

    /// <summary>The percentages of the catalogue at which the boxes are earned. Each is also the number of its reward.</summary>
    public static readonly int[] PROGRESS_REWARD_PERCENTS = [30, 50, 100];

    [Managed] readonly List<Chore> checkChores = [];
    RectTransform gauge = null!;
    Transform[] boxes = [];
    float lastGaugePercentage;

    /// <summary>The percentage of the last box that the player has received.</summary>
    public static int Halloween2019Progress
    {
        get => StashStorage.GetInt(nameof(Halloween2019Progress), 0);
        private set => StashStorage.SetInt(nameof(Halloween2019Progress), value);
    }

    static EventRewardDB.Item RewardOf(int percent) => EventRewardDB.Get(EVENT_REWARD_ID, eventType: null, percent);

    /// <summary>
    /// Goes through the boxes in rising order, and each payment raises the progress. With progress
    /// 30 and everything collected, it pays 50 and then 100, each after the previous dialog has
    /// closed.
    /// </summary>
    static IEnumerator CheckReward()
    {
        foreach (var percent in PROGRESS_REWARD_PERCENTS)
            if (Halloween2019Progress < percent && SeasonCatalogue.GetCollectedPercent() >= percent / 100f)
                yield return Reward(percent);
    }

    static IEnumerator Reward(int percent)
    {
        var reward = RewardOf(percent);
        // Without a reward in the table nothing is paid, and the progress stays as it was.
        if (reward.Id == null) yield break;
        EventRewards.Grant(reward.Id, reward);
        // Recorded and saved before the dialog opens, so that leaving the game while it is shown
        // doesn't pay the box twice.
        Halloween2019Progress = percent;
        StorageModule.SaveNow<StashStorage>();
        yield return PurchaseResultDialog.Show(reward, DialogOptions.AutoCloseChildDialog).WaitForClose();
    }

    static IEnumerator PopUp(CanvasGroup check) => TweenAnimation.Over(CHECK_DURATION, rate =>
    {
        // BackOut rises above 1 before it settles. The scale may follow it for the bounce, but the
        // opacity is capped.
        check.Alpha = Math.Min(Easing.BackOut(rate), 1);
        check.Transform.LocalScale = new(float.Lerp(0.3f, 1, Easing.BackOut(rate)));
    });

    void SetUpGauge()
    {
        gauge = Tr.FindChildByPath<RectTransform>("Gage/Bar_fill")!;
        boxes = [.. PROGRESS_REWARD_PERCENTS.Select((_, index) => Tr.FindChildByPath($"Gage/BonusBox{index + 1}")!)];
        foreach (var check in boxes.Select(box => box.FindChildByName<CanvasGroup>("Check")!))
        {
            // An update without animation only switches the checks on or off, so they need their
            // full opacity and size beforehand.
            check.Alpha = 1;
            check.Transform.LocalScale = Vector3.One;
        }
        UpdateProgress(SeasonCatalogue.GetCollectedPercent(), isAnimated: false);
    }

    /// <summary>
    /// Draws the gauge for a share from 0 to 1; 0.5 makes the bar 265 wide and marks the boxes at
    /// 30 and 50 as reached.
    /// </summary>
    void UpdateProgress(float share, bool isAnimated)
    {
        lastGaugePercentage = share;
        gauge.SizeDelta = gauge.SizeDelta with { X = share * GAUGE_BAR_WIDTH };
        foreach (var (box, percent) in boxes.Zip(PROGRESS_REWARD_PERCENTS))
        {
            var isReached = share >= percent / 100f;
            box.GetComponent<UIEffect>()!.Enabled = box.FindChildByName<UIEffect>("Img")!.Enabled = !isReached;
            var check = box.FindChildByName<CanvasGroup>("Check")!;
            // Must come before SetActive below: a check that is still hidden shows that the box
            // has only now been reached, so its animation starts once and not at every step.
            if (isAnimated && isReached && !check.Node.ActiveSelf) checkChores.Add(Chore.Execute(PopUp(check)));
            check.SetActive(isReached);
        }
    }

    IEnumerator UpdateProgressChore()
    {
        // Both ends are read before the animation, because each step overwrites
        // lastGaugePercentage.
        var (from, to) = (lastGaugePercentage, SeasonCatalogue.GetCollectedPercent());
        if (to > from) yield return TweenAnimation.Over(seconds: 1, rate => UpdateProgress(float.Lerp(from, to, Easing.QuadOut(rate)), isAnimated: true));
        yield return CheckReward();
    }

    /// <summary>
    /// Boxes count from 1, as their nodes do, but the arrays from 0.
    /// </summary>
    void ShowGifts(int box)
    {
        var preview = new RewardBubble.Option { RewardItems = RewardOf(PROGRESS_REWARD_PERCENTS[box - 1]).ServerItems };
        if (AcceptClick()) EventNotices.ShowGiftsOfBox(boxes[box - 1], preview.Items);
    }

    [Handler("./BonusBox1")] void Handler_BonusBox1(InputAssistant.Clicked msg) => ShowGifts(box: 1);
    [Handler("./BonusBox2")] void Handler_BonusBox2(InputAssistant.Clicked msg) => ShowGifts(box: 2);
    [Handler("./BonusBox3")] void Handler_BonusBox3(InputAssistant.Clicked msg) => ShowGifts(box: 3);
}
