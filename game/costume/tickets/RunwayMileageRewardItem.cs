/*
 * Draws a tier from the state of RunwayMileage and lets a click claim it. OnSetup sets again what
 * an earlier use may have changed, because instances come from a pool, and RunwayMileageDialog
 * later reads Width and ProgressImage to size the strip and place its marker. The click handler
 * ignores a rewarded tier, shakes an unreached one, and otherwise runs Claim, then shows the
 * reward and reports mannequins separately. The reward is gained in the middle of Claim, between
 * the lifting of the cover and the stamp.
 */
using System.Collections;

namespace Varnok;

/// <summary>One tier of the runway mileage: its covered reward and the bar that leads to it. A click claims a reached reward.</summary>
public class RunwayMileageRewardItem : PoolableEntity<Transform, int>
{
    const string TEMPLATE = "UI/RunwayMileageRewardItem";
    /// <summary>
    /// SHAKE_PACE is in radians over the whole shake: 50 / (2 * pi) gives about eight swings.
    /// </summary>
    const float SHAKE_SECONDS = 0.35f, SHAKE_WAY = 20, SHAKE_PACE = 50;
    const float LIFT_SECONDS = 0.5f, LIFT_WAY = 80, STAMP_DELAY = 0.15f, STAMP_SECONDS = 0.35f, SWELL = 0.2f;

    [TemplatePool(TEMPLATE, RegisterDispatcher = true)] readonly RectTransform tr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Reward")] readonly Animator animator = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Reward")] readonly RectTransform rewardTr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Reward/Complete")] readonly RectTransform completeTr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Reward/Cover_Lock")] readonly RectTransform coverLockTr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Reward/Cover_On")] readonly CanvasGroup coverOn = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Reward/Cover_On_Light")] readonly CanvasGroup light = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Reward/Value")] readonly Text valueText = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Reward/RewardItem")] readonly RectTransform rewardRootTr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Reward/TutorialArrow")] readonly RectTransform tutorialArrowTr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Progress/Fill")] readonly Image fillImage = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Progress/Passed")] readonly RectTransform passedTr = null!;

    [Injection] readonly RunwayMileage runwayMileage = null!;
    [Managed] Chore? thumbnailChore;

    readonly InputHold input = new();
    int index;

    /// <summary>Sent when a claimed reward contained mannequins.</summary>
    public class MannequinAdded : MessageBase
    {
        /// <summary>
        /// Sum over the reward's mannequin entries, and above zero when the click handler sends it.
        /// </summary>
        public int Count;
    }

    public Image ProgressImage => fillImage;
    public float Width => tr.Rect.width;

    protected override bool OnSetup(Transform parent, int tier)
    {
        index = tier;
        tr.Node.Name = $"Tier_{runwayMileage.GetRange(index).Max}";
        tr.SetParent(parent, keepWorld: false);
        // Lower tiers lie in front, because the bar of the next one begins behind their pin.
        tr.SiblingIndex = 0;
        // Spreads the tiers evenly around the parent's middle: with four tiers of width 200, they
        // lie at -300, -100, 100 and 300. The 2f keeps the half, which integer division would
        // drop.
        tr.AnchoredPosition = new((index - (runwayMileage.GetEventCount() - 1) / 2f) * Width, 0);
        tr.SetActive(true);
        // A claim or shake cut short could have left the reward and the stamp off their rest
        // values.
        rewardTr.AnchoredPosition = Vector2.Zero;
        completeTr.LocalScale = Vector3.One;
        TextExForLocalize.SetText(valueText, $"{runwayMileage.GetRange(index).Max}");
        coverLockTr.SetActive(!runwayMileage.IsCompleted(index) && !runwayMileage.IsRewarded(index));
        completeTr.SetActive(runwayMileage.IsRewarded(index));
        passedTr.SetActive(runwayMileage.IsCompleted(index));
        SetWrapped(runwayMileage.IsClaimable(index));
        // A bar begins at the tier before; the first one has none before it and is half as long.
        fillImage.RectTr.SizeDelta = fillImage.RectTr.SizeDelta with { X = index == 0 ? Width / 2 : Width };
        fillImage.FillAmount = runwayMileage.GetProgress(index);
        UpdateReward(runwayMileage.GetDisplayReward(index));
        return true;
    }

    protected override void OnCleanup() { }

    void SetWrapped(bool isWrapped)
    {
        // Claim leaves the cover lifted and transparent, so it goes back to rest here before its
        // visibility is set.
        LiftCover(0);
        coverOn.Node.SetActive(isWrapped);
        light.Node.SetActive(isWrapped);
        tutorialArrowTr.SetActive(isWrapped);
        SetWiggling(isWrapped);
    }

    void SetWiggling(bool isWiggling)
    {
        animator.Enabled = isWiggling;
        animator.Reset();
    }

    /// <summary>
    /// Moves the cover between closed at 0 and gone at 1. At 0.5 it is 40 higher, 1.1 times as
    /// large and half transparent.
    /// </summary>
    void LiftCover(float way)
    {
        ((RectTransform)coverOn.Transform).AnchoredPosition = new(0, way * LIFT_WAY);
        coverOn.Transform.LocalScale = new(1 + way * SWELL);
        coverOn.Alpha = light.Alpha = 1 - way;
    }

    void UpdateReward(ServerItem? item)
    {
        // The children are named after reward types, and a pooled item may still show the one of
        // its last tier.
        rewardRootTr.SetChildrenActive(false);
        if (item == null || rewardRootTr.FindChildByName($"{item.Type}") is not { } view)
        {
            LogSystem.Warning($"Tier {index + 1} of the runway mileage has no reward that can be shown");
            return;
        }
        view.SetActive(true);
        if (item.Type == ServerItemType.Costume)
        {
            thumbnailChore = Chore.Execute(CostumeThumbnailModule.ShowOn(view.FindChildByName<Image>("Icon")!, CostumeItem.FromUniqueKey(item.Desc!)));
            return;
        }
        var amount = ServerItemTypeUtil.IsTimeLimited(item.Type) ? I18N.GetLocalizedTimeSpanShort(TimeSpan.FromMinutes(item.Minute)) : $"x{item.Count}";
        TextExForLocalize.SetText(view.FindChildByName<Text>("Num")!, amount);
    }

    IEnumerator Shake()
    {
        SoundModule.PlaySound("ButtonClick");
        // The swing shrinks to nothing as CircOut nears 1, so the reward ends at its rest
        // position.
        return TweenAnimation.Over(SHAKE_SECONDS, rate =>
            rewardTr.AnchoredPosition = new(SHAKE_WAY * (1 - Easing.CircOut(rate)) * MathF.Sin(SHAKE_PACE * rate), 0));
    }

    IEnumerator Claim()
    {
        input.Take();
        // Registered right after Take, so that the hold ends with the routine.
        yield return AtEnd.GiveBack(input.Release);
        SetWiggling(false);
        SoundModule.PlaySound("QuestStarFlyEnd");
        yield return TweenAnimation.Over(LIFT_SECONDS, Easing.CircOut, LiftCover);
        // Resets the cover and hides it in the same step, so its return to full opacity isn't
        // seen.
        SetWrapped(false);
        // A routine stopped during the lift has not gained the reward yet; the stamp below is mere
        // display.
        runwayMileage.GainReward(index);
        yield return WaitFor.Seconds(STAMP_DELAY);
        completeTr.SetActive(true);
        SoundModule.PlaySound("EpisodeClear", delay: 0.05f);
        yield return TweenAnimation.Over(STAMP_SECONDS, Easing.BounceOut, way => completeTr.LocalScale = new(1 + (1 - way) * SWELL));
    }

    [Handler("./Reward", ChoreScheme.SingleManaged)]
    IEnumerator Handler(InputAssistant.Clicked msg)
    {
        if (runwayMileage.IsRewarded(index)) yield break;
        if (!runwayMileage.IsCompleted(index))
        {
            yield return Shake();
            yield break;
        }
        yield return Claim();

        var reward = runwayMileage.GetRewardItemInfo(index);
        // Mannequins are left out of the dialog, so a reward of mannequins alone opens none. Two
        // mannequins and a costume open it for the costume, and after it closes the message
        // reports 2.
        if (reward.CostumeItems.Count > 0 || reward.ServerItems.Exists(item => item.Type != ServerItemType.Mannequin))
        {
            var (text, ok) = (I18N.GetText("desc_rewardedPreview"), I18N.GetText("btn_ok"));
            yield return RewardDialog.Show(reward, skipItems: [ServerItemType.Mannequin], text, ok, DialogOptions.AutoClose).WaitForClose();
        }
        var mannequins = reward.ServerItems.Where(item => item.Type == ServerItemType.Mannequin).Sum(item => item.Count);
        if (mannequins > 0) yield return Exitable.Dispatch(new MannequinAdded { Count = mannequins });
    }
}
