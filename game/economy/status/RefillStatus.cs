using System.Collections;

namespace Varnok;

/// <summary>Counts something that refills by itself: the number is on the icon, the time until the next one beside it.</summary>
public abstract class RefillStatus : StatusEntity
{
    /// <summary>Stands in for the seconds when nothing needs to refill.</summary>
    const int FULL = -1;

    Text countText = null!, timeText = null!;
    (int? Count, int Seconds, LangCode Language)? shown;

    /// <summary>Whether lives or battery packs are shown, which take the first place in the status bar.</summary>
    public static bool IsAnyVisible => EntitySystem.Get<HeartStatus>() is { IsVisible: true } || EntitySystem.Get<BatteryPackStatus>() is { IsVisible: true };

    /// <summary>Whether the counter follows the real number; false while it is frozen.</summary>
    public bool IsTrackMode { get; protected set; }

    protected override float DefaultWidth => 180;
    protected override float ExtendedWidth => 200;

    public abstract void UpdateValue();

    public override void ClearState()
    {
        IsTrackMode = true;
        UpdateValue();
        base.ClearState();
    }

    protected override bool OnSetup()
    {
        countText = RectTr.FindChildByName<Text>("CountText")!;
        timeText = RectTr.FindChildByName<Text>("TimeText")!;
        IsTrackMode = true;
        UpdateValue();
        return base.OnSetup();
    }

    protected void DrawCount(int count, int secondsToNext, [Names(NameKind.Text)] string fullTextId) =>
        DrawTexts(count, count < RefillingCounter.MAX_COUNT ? secondsToNext : FULL, fullTextId);

    /// <summary>Shows how long an infinite period lasts; without seconds from an hour on.</summary>
    protected void DrawEndless(int secondsLeft) =>
        DrawTexts(null, secondsLeft < TimeSpan.SecondsPerHour ? secondsLeft : secondsLeft / 60 * 60, "");

    protected IEnumerator OnButtonClick(Func<Action?, Action?, Action?, IEnumerator> buy)
    {
        if (AcceptClick() && TownPopupSequenceModule.IsSequenceEnd()) yield return buy(() => SoundModule.PlaySound("AddLife"), null, null);
    }

    void DrawTexts(int? count, int seconds, string fullTextId)
    {
        if (shown == (count, seconds, I18N.Code)) return;
        shown = (count, seconds, I18N.Code);
        TextExForLocalize.SetText(countText, $"{count}");
        if (seconds == FULL) TextExForLocalize.SetLocalizedText(timeText, fullTextId);
        else TextExForLocalize.SetLocalizedTimeSpanForStatus(timeText, TimeSpan.FromSeconds(seconds));
    }
}
