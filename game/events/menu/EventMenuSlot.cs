using System.Collections;

namespace Varnok;

/// <summary>
/// An event's button in one of the town's groups, sorted by how soon the event ends. Shows the time left, and appears and disappears with
/// the event. Subclasses bind a template built on "Town/Menu/EventSlot" and handle its click.
/// </summary>
public abstract class EventMenuSlot : MenuSlotEntity
{
    protected const string CANVAS = "UIRoot/TownMenuCanvas";

    float nextLook;
    bool wasDisplayable;

    protected Text TimerText { get; private set; } = null!;

    protected abstract TimeSpan RemainTime { get; }

    public override float GetPriority() => 1000 - (float)RemainTime.TotalHours;

    /// <summary>Checks once a second whether the event is on, even while the group shows another button.</summary>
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

    /// <summary>Updates the button, before it appears and every second while it is visible.</summary>
    protected virtual void Redraw() => EventTimer.Show(TimerText, RemainTime);

    /// <summary>Called when the event has nothing more to show.</summary>
    protected virtual void OnLapsed() { }

    /// <summary>Plays the sound of a click; false when the button is disappearing and should ignore it.</summary>
    protected bool AcceptClick()
    {
        if (!IsVisible || !IsDisplayable()) return false;
        SoundModule.PlaySound("ButtonClick");
        return true;
    }

    /// <summary>Sends a request for the event's dialog when the button is clicked.</summary>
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
