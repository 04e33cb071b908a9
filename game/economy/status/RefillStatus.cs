using System.Collections;

namespace Varnok;

/// <summary>The widget of something that comes back by itself: the count stands on the icon, the time to the next one on the board.</summary>
public abstract class RefillStatus : StatusEntity
{
    /// <summary>In place of the seconds, when there is nothing to wait for.</summary>
    const int FULL = -1;

    Text countText = null!, timeText = null!;
    (int? Count, int Seconds, LangCode Language)? shown;

    /// <summary>Lives or batteries take the first place of the bar.</summary>
    public static bool IsAnyVisible => EntitySystem.Get<HeartStatus>() is { IsVisible: true } || EntitySystem.Get<BatteryPackStatus>() is { IsVisible: true };

    /// <summary>False while it is frozen.</summary>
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

    /// <summary>From an hour on the board shows no seconds.</summary>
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
