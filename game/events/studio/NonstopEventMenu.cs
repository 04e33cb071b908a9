/*
 * Puts a button for the photo studio among the town's event menus, with the season's remaining
 * time from the data manager, and hands an accepted click to NonstopEventModule, which checks the
 * season again and makes the journey.
 */
using System.Collections;

namespace Varnok;

/// <summary>The town's button that leads to the photo studio.</summary>
public class NonstopEventMenu : EventMenuSlot
{
    const string TEMPLATE = "Town/Menu/NonstopEvent";

    [Template(TEMPLATE, CANVAS, "NonstopEvent")] public override RectTransform RectTr { get; set; } = null!;
    [Template(TEMPLATE)] public override Button Button { get; set; } = null!;

    [Injection] readonly NonstopEventModule nonstopEventModule = null!;
    [Injection] readonly NonstopEventDataManager dataManager = null!;

    protected override TimeSpan RemainTime => dataManager.GetRemainTime();

    /// <summary>
    /// Needs a season that has already been announced, and hides inside the studio.
    /// </summary>
    public override bool IsDisplayable() => nonstopEventModule.IsEventAvailable() && !nonstopEventModule.IsInStudio;

    [Handler("TownMenuCanvas/NonstopEvent", ChoreScheme.SingleManaged)]
    IEnumerator Handler(InputAssistant.Clicked msg)
    {
        if (AcceptClick()) yield return nonstopEventModule.MoveToEventRegion();
    }
}
