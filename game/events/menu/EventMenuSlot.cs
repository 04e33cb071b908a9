using System.Collections;

namespace Varnok;

/// <summary>
/// An event's button in one of the town's groups. It shows the time that is left, and comes and goes with its event; the one that
/// ends first stands first. A class of its own binds the template, which is built on "Town/Menu/EventSlot", and hears its click.
/// </summary>
public abstract class EventMenuSlot : MenuSlotEntity
{
    protected const string CANVAS = "UIRoot/TownMenuCanvas";

    float nextLook;
    bool wasDisplayable;

    protected Text TimerText { get; private set; } = null!;

    /// <summary>Until the event ends.</summary>
    protected abstract TimeSpan RemainTime { get; }

    public override float GetPriority() => 1000 - (float)RemainTime.TotalHours;

    /// <summary>Looks at the event once a second, also while the group shows another.</summary>
    public override void Update()
    {
        if (Time.UnscaledNow < nextLook) return;
        nextLook = MathF.Floor(Time.UnscaledNow) + 1;
        var isDisplayable = IsDisplayable();
        if (isDisplayable && IsVisible) Redraw();
        if (isDisplayable == wasDisplayable) return;
        wasDisplayable = isDisplayable;
        if (!isDisplayable) OnLapsed();
        RefreshVisible();
    }

    protected override bool OnSetup()
    {
        TimerText = RectTr.FindChildByPath<Text>("Timer/Text")!;
        wasDisplayable = false;
        nextLook = 0;
        CheckVisibleCondition = CanShow;
        return base.OnSetup();
    }

    protected override void OnCleanup()
    {
        CheckVisibleCondition = null;
        base.OnCleanup();
    }

    /// <summary>Before the button shows, and each second while it does.</summary>
    protected virtual void Redraw() => EventTimer.Show(TimerText, RemainTime);

    /// <summary>The event has had something to show until a moment ago.</summary>
    protected virtual void OnLapsed() { }

    /// <summary>Sounds for a click; false for one on a button that is leaving.</summary>
    protected bool AcceptClick()
    {
        if (!IsVisible || !IsDisplayable()) return false;
        SoundModule.PlaySound("ButtonClick");
        return true;
    }

    /// <summary>Answers a click by a request for the event's dialog.</summary>
    protected IEnumerator Open<T>(T request, object? filter = null) where T : RequestBase
    {
        if (AcceptClick()) yield return WaitFor.Reply(request, filter);
    }

    bool CanShow(bool isWanted)
    {
        if (!isWanted || !IsDisplayable()) return false;
        Redraw();
        return true;
    }
}
