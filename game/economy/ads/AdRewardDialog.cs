/*
 * Presents the reward of a finished watch and records which button the player answers with.
 * AdModule.Complete opens it through Show after the reward is granted, waits for the answer, lets
 * RewardIcon fly to its counter, and only then closes the dialog and reads ConfirmType. OnSetup
 * picks the pictures and texts for the kind of reward, and InAnimation adds the watch count where
 * a further advert is offered.
 */
using System.Collections;

namespace Varnok;

/// <summary>Shows the reward of a watch. Its other button asks for one more advert, and <see cref="AdModule"/> closes the dialog.</summary>
public class AdRewardDialog : Dialog
{
    [Injection] readonly AdModule adModule = null!;
    [Managed] AdInfoUpdater? adInfoUpdater;

    public AdKind Kind { get; init; }
    public required AdReward Reward { get; init; }
    public bool VisibleWatchMore { get; init; }

    public override string TemplateName => "UI/AdRewardDialog";

    /// <summary>The picture of the reward, which flies to the status bar when the dialog closes.</summary>
    public Transform? RewardIcon =>
        Tr.FindChildByPath($"Content/Reward{Reward.Kind}/" + (Reward.Kind == AdRewardKind.Coin ? "CoinGroup" : $"{Reward.Kind}Icon"));

    public static AdRewardDialog Show(AdKind adKind, AdReward reward, bool visibleWatchMore)
    {
        var dialog = new AdRewardDialog { Kind = adKind, Reward = reward, VisibleWatchMore = visibleWatchMore, Options = DialogOptions.ChildDialog };
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        // Without a further advert there is nothing to decline, so both buttons go and OK remains.
        Tr.SetChildActiveByName("CloseButton", VisibleWatchMore);
        Tr.SetChildActiveByName("OtherButton", VisibleWatchMore);
        foreach (var kind in Enum.GetValues<AdRewardKind>())
        {
            // The paths are built from the enum names: Heart needs Content/RewardHeart and
            // OtherButton/HeartIcon. A new AdRewardKind needs children named the same way.
            Tr.SetChildActiveByPath($"Content/Reward{kind}", kind == Reward.Kind);
            Tr.SetChildActiveByPath($"OtherButton/{kind}Icon", kind == Reward.Kind);
        }
        TextExForLocalize.SetLocalizedText(Tr.FindChildByPath<Text>("OkButton/Text")!, "desc_advertise_08");
        var amount = Tr.FindChildByPath<Text>($"Content/Reward{Reward.Kind}/{Reward.Kind}Num/Text")!;
        // 50 coins read "50", one life reads "x1".
        TextExForLocalize.SetText(amount, Reward.Kind == AdRewardKind.Coin ? $"{Reward.Amount}" : $"x{Reward.Amount}");
        return true;
    }

    protected override IEnumerator InAnimation()
    {
        if (VisibleWatchMore) ShowWatchesLeft();
        return base.InAnimation();
    }

    void ShowWatchesLeft()
    {
        var button = Tr.FindChildByName("OtherButton")!;
        var bubble = button.FindChildByName<RectTransform>("AdInfoBubble")!;
        var isCounted = adModule.IsCountLimitAd(Kind);
        bubble.SetActive(isCounted);
        // If InAnimation runs again, the existing updater is kept rather than a second one made
        // for the same bubble.
        if (isCounted) adInfoUpdater ??= AdInfoUpdater.Create(Kind, bubble, button.GetComponent<UIEffect>()!);
    }

    [Handler("./OkButton")]
    void Handler_OkButton(InputAssistant.Clicked msg) => ConfirmByButton(DialogConfirmType.Ok);

    /// <summary>
    /// Other makes AdModule.Complete start another watch; the reward shown here stays paid.
    /// </summary>
    [Handler("./OtherButton")]
    void Handler_OtherButton(InputAssistant.Clicked msg) => ConfirmByButton(DialogConfirmType.Other);

    [Handler("./CloseButton")]
    void Handler_CloseButton(InputAssistant.Clicked msg) => CancelByButton(DialogCancelType.Close);
}
