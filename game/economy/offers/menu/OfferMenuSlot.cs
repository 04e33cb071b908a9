namespace Varnok;

/// <summary>A button in the town's group of offers. It counts down by <see cref="OfferClock"/>.</summary>
public abstract class OfferMenuSlot : EventMenuSlot
{
    Text timeText = null!;

    protected abstract DateTime EndTime { get; }

    /// <summary>The time that decides the order of buttons in the group, without what developers have added to the clock.</summary>
    protected override TimeSpan RemainTime => EndTime - TimeModule.Now();

    /// <summary>Whether the time is over, as opposed to an offer that is gone because it was bought.</summary>
    protected bool HasRunOut => EndTime <= OfferClock.Now;

    protected virtual string RemainTimeText => OfferClock.GetRemainTimeText(EndTime, isCapped: true);

    protected override bool OnSetup()
    {
        timeText = RectTr.FindChildByPath<Text>("Timer/Text")!;
        return base.OnSetup();
    }

    protected override void Redraw() => TextExForLocalize.SetText(timeText, RemainTimeText);
}
