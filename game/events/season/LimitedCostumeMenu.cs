using System.Collections;

namespace Varnok;

/// <summary>The town's button for the season shop. Also tells the shop's dialogs whether the sale is on, and for how long.</summary>
public class LimitedCostumeMenu : EventMenuSlot
{
    public const string EVENT_TYPE = "Halloween2019";

    /// <summary>The main stage after which the shop is open. Then it also opens once by itself.</summary>
    public const int AUTO_POP_UP_LEVEL = 14;

    const string TEMPLATE = "Town/Menu/LimitedCostume_Halloween";
    const float PRIORITY_IN_LESSON = 10000;

    /// <summary>Whether the shop opens by itself at the next arrival in town.</summary>
    public static bool NeedAutoPopUp;

    [Injection] readonly EventScheduleModule eventScheduleModule = null!;

    /// <summary>The sale that was on when the player came to town; null when there was none.</summary>
    EventInfoRowV2? eventInfo;

    [Template(TEMPLATE, CANVAS, "LimitedCostume")] public override RectTransform RectTr { get; set; } = null!;
    [Template(TEMPLATE)] public override Button Button { get; set; } = null!;

    protected override TimeSpan RemainTime => GetRemainTimeSpan();

    /// <summary>Whether the town's tutorial is pointing at this button.</summary>
    public static bool IsPointedAt() =>
        TownTutorial.GetCurrentKind() is TownTutorial.Kind.SeasonShopMenuFocusReadyForced or TownTutorial.Kind.SeasonShopMenuFocusStartForced;

    public bool IsOnSale() => Level.IsCleared(AUTO_POP_UP_LEVEL) && eventInfo != null && eventScheduleModule.IsActiveEvent(eventInfo);
    public bool IsAllCollected() => SeasonCatalogue.GetCollectedPercent() >= 1;
    public TimeSpan GetRemainTimeSpan() => IsOnSale() ? eventInfo!.GetRemainTimeFromClock(TimeModule.Now()) : TimeSpan.Zero;

    public override bool IsDisplayable() => IsOnSale();
    public override float GetPriority() => IsPointedAt() ? PRIORITY_IN_LESSON : base.GetPriority();

    public Dialog ShowEventDialog()
    {
        NeedAutoPopUp = false;
        return HalloweenEventDialogV2.Show(EventNotices.INFO_OPTIONS | DialogOptions.Stackable);
    }

    public override void Update()
    {
        base.Update();
        // If the sale ends, the tutorial must not go on waiting for a click on a button that has disappeared.
        if (TownTutorial.GetCurrentKind() is (TownTutorial.Kind.SeasonShopMenuFocusStartForced or TownTutorial.Kind.SeasonShopHelpPopup) and var step && !IsOnSale())
            new TownTutorial.FinishCall { Kind = step }.Dispatch();
    }

    protected override bool OnSetup()
    {
        eventInfo = eventScheduleModule.GetActiveEvent(EVENT_TYPE);
        return base.OnSetup();
    }

    [Handler("TownMenuCanvas/LimitedCostume", ChoreScheme.SingleManaged)]
    IEnumerator Handler(InputAssistant.Clicked msg)
    {
        if (!AcceptClick()) yield break;
        new TownTutorial.FinishCall { Kind = TownTutorial.Kind.SeasonShopMenuFocusStartForced }.Dispatch();
        yield return ShowEventDialog().WaitForClose();
    }
}
