namespace Varnok;

/// <summary>A button of the offer group. It counts down by the offers' own clock.</summary>
public abstract class OfferMenuSlot : EventMenuSlot
{
    Text timeText = null!;

    protected abstract DateTime EndTime { get; }

    /// <summary>Only the order in the group depends on it.</summary>
    protected override TimeSpan RemainTime => EndTime - TimeModule.Now();

    /// <summary>The time is over, as against an offer that has gone because it was bought.</summary>
    protected bool HasRunOut => EndTime <= OfferClock.Now;

    protected virtual string RemainTimeText => OfferClock.GetRemainTimeText(EndTime, isCapped: true);

    protected override bool OnSetup()
    {
        timeText = RectTr.FindChildByPath<Text>("Timer/Text")!;
        return base.OnSetup();
    }

    protected override void Redraw() => TextExForLocalize.SetText(timeText, RemainTimeText);
}
