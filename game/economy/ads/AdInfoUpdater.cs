using System.Collections;

namespace Varnok;

/// <summary>
/// Keeps the bubble at an advert's button up to date, which tells how many watches are left and when there are more, and greys the button
/// while no watch is allowed. The owner of the button holds it in a managed member.
/// </summary>
public class AdInfoUpdater : ResettableEntity
{
    [Injection] readonly AdModule adModule = null!;
    [Injection] readonly TimeModule timeModule = null!;
    [Managed] Chore? updateChore;

    AdKind adKind;
    RectTransform adInfoBubbleTr = null!;
    UIEffect watchButtonFx = null!;
    Text countText = null!, timerText = null!;

    /// <summary>The count and the seconds that the bubble shows. The texts are only written again when these change.</summary>
    (int Count, long Seconds)? shown;

    public static AdInfoUpdater Create(AdKind adKind, RectTransform adInfoBubbleTr, UIEffect watchButtonFx)
    {
        var updater = new AdInfoUpdater { adKind = adKind, adInfoBubbleTr = adInfoBubbleTr, watchButtonFx = watchButtonFx };
        updater.Setup();
        return updater;
    }

    public void UpdateView()
    {
        watchButtonFx.Enabled = !adModule.IsAvailable(adKind);
        var (count, max) = (adModule.GetWatchableCount(adKind), adModule.GetMaxWatchCount(adKind));
        var seconds = Math.Max((long)(adModule.GetNextResetTime(adKind) - timeModule.ClockTime).TotalSeconds, 0);
        if (shown == (count, seconds)) return;
        shown = (count, seconds);
        TextExForLocalize.SetLocalizedFormatText(countText, "desc_advertise_22", $"{count}/{max}");
        // As long as none is used up, there will be no more later.
        adInfoBubbleTr.SetChildActiveByName("TimerInfo", count < max);
        TextExForLocalize.SetLocalizedFormatText(timerText, "desc_advertise_23", I18N.GetLocalizedTimeSpan(TimeSpan.FromSeconds(seconds)));
    }

    protected override bool OnSetup()
    {
        countText = adInfoBubbleTr.FindChildByPath<Text>("CountInfo/Text")!;
        timerText = adInfoBubbleTr.FindChildByPath<Text>("TimerInfo/Text")!;
        shown = null;
        updateChore = Chore.Execute(KeepUpdating);
        return true;
    }

    protected override void OnCleanup() { }

    IEnumerator KeepUpdating()
    {
        while (IsInitializing || IsInitialized)
        {
            UpdateView();
            yield return null;
        }
    }

    [Handler]
    void Handler(AdModule.WatchFinished msg)
    {
        if (msg.AdKind == adKind) UpdateView();
    }
}
