/*
 * Keeps the advert button in step with the cooldown that adModule reports. SetUpAdButton must run
 * first, as it finds the button and starts the countdown through CheckAdTimer. The countdown
 * writes adWatchAvailable and adWatchLoaded, and the click handler reads them to refuse, load or
 * show. After a watched advert the handler starts the countdown again.
 */
using System.Collections;

namespace Varnok;

// The part of the shop that pays coins for an advert. The button is hidden if AdModule offers none here.
public partial class CoinShopDialog
{
    /// <summary>The lesson about the advert: until it is cleared, an arrow points at the button.</summary>
    public const string COINSHOP_AD = "COINSHOP_AD";

    static readonly TimeSpan longestCoolTime = TimeSpan.FromDays(30);

    [Injection] readonly AdModule adModule = null!;
    [Managed] Chore? timerChore;

    Transform adWatchButton = null!;
    bool adWatchAvailable, adWatchLoaded;

    void SetUpAdButton()
    {
        adWatchButton = Tr.FindChildByName("AdWatchButton")!;
        adWatchButton.SetActive(adModule.IsActive(AdKind.CoinShop));
        CheckAdTimer();
    }

    void CheckAdTimer()
    {
        // Without this, an older countdown would go on writing the same flags and icons.
        timerChore.SafeCancel();
        if (adModule.IsActive(AdKind.CoinShop)) timerChore = Chore.Execute(CountDownToAd);
    }

    IEnumerator CountDownToAd()
    {
        var timerText = Tr.FindChildByPath<Text>("Goldbg/Time")!;
        while (adModule.GetRemainAdCooldownTime(AdKind.CoinShop) is { Ticks: > 0 } left)
        {
            EnableAdButton(enable: false);
            // A wait of 31 days shows as zero, one of exactly 30 days in full; the button stays
            // disabled in both cases.
            TextExForLocalize.SetLocalizedTimeSpan(timerText, left > longestCoolTime ? TimeSpan.Zero : left);
            yield return WaitFor.GameSeconds(1);
        }
        EnableAdButton(enable: true);
    }

    void EnableAdButton(bool enable)
    {
        adWatchAvailable = enable && adModule.IsAvailable(AdKind.CoinShop);
        // Loading is tried only when an advert is available, so loaded implies available.
        adWatchLoaded = adWatchAvailable && adModule.Load(AdKind.CoinShop);
        Tr.SetChildActiveByName("Icon_tv_on", adWatchLoaded);
        Tr.SetChildActiveByName("Icon_tv_off", !adWatchLoaded);
        Tr.SetChildActiveByName("Goldbg", !enable);
    }

    [Handler("./AdWatchButton", ChoreScheme.SingleManaged)]
    IEnumerator Handler_AdWatchButton(InputAssistant.Clicked msg)
    {
        // Comes before the availability check, so even a click during the cooldown clears the
        // lesson.
        if (tutorialArrow2) Tutorial.AddCleared(COINSHOP_AD);
        Smart.Cleanup(ref tutorialArrow2);
        if (!adWatchAvailable)
        {
            yield return AdModule.Tell("desc_waitForAd");
            yield break;
        }
        // A load that failed earlier is tried once more here.
        if (!adWatchLoaded && !adModule.Load(AdKind.CoinShop) || !adModule.Show(AdKind.CoinShop)) yield break;
        yield return WaitFor.Message<AdModule.WatchFinished>();
        CheckAdTimer();
    }
}
