/*
 * Counts down the event that arrives by SetEventInfoCall, checking the time at each update but
 * writing the text only when the whole second changes.
 */
namespace Varnok;

/// <summary>Shows how long the event in the photo studio still runs.</summary>
public class EventTimeStatus : StatusEntity
{
    [SceneObject("UIRoot/PlayerStatusCanvas/EventTimeStatus/Text")] readonly Text eventTimeText = null!;

    /// <summary>
    /// Starts at -1, which no clamped time can equal, so the first draw always writes.
    /// </summary>
    long shownSeconds = -1;

    public class SetEventInfoCall : MessageBase
    {
        public EventInfoRowV2? EventInfo;
    }

    [SceneObject("UIRoot/PlayerStatusCanvas/EventTimeStatus")] public override RectTransform RectTr { get; set; } = null!;
    public override StatusType StatusType => StatusType.EventTime;
    public EventInfoRowV2? EventInfo { get; private set; }

    public override void Update()
    {
        Redraw();
        base.Update();
    }

    protected override void Draw()
    {
        if (string.IsNullOrEmpty(EventInfo?.Id)) return;
        // Fractions are cut off and a finished event stays at zero: 90.7 seconds left gives 90,
        // and -5 gives 0.
        var seconds = Math.Max((long)EventInfo.GetRemainTimeFromClock(TimeModule.Now()).TotalSeconds, 0);
        if (seconds == shownSeconds) return;
        shownSeconds = seconds;
        TextExForLocalize.SetLocalizedTimeSpan(eventTimeText, TimeSpan.FromSeconds(seconds));
    }

    [Handler]
    void Handler(SetEventInfoCall call)
    {
        EventInfo = call.EventInfo;
        Redraw();
    }
}
