/*
 * Ties the event to its button in the town menu. The base class gets the remaining time and
 * whether to show the button from here, and a click asks the event module for its dialog, marked
 * as opened by hand.
 */
using System.Collections;

namespace Varnok;

/// <summary>The town's button for the design days.</summary>
public class CostumeDesignEventMenu : EventMenuSlot
{
    const string TEMPLATE = "Town/Menu/MakingCostumeDesign";

    [Injection] readonly CostumeDesignEventModule eventModule = null!;

    [Template(TEMPLATE, CANVAS, "MakingCostumeDesign")] public override RectTransform RectTr { get; set; } = null!;
    [Template(TEMPLATE)] public override Button Button { get; set; } = null!;

    protected override TimeSpan RemainTime => eventModule.RemainTime;

    public override bool IsDisplayable() => eventModule.IsEventInProgress;

    [Handler("TownMenuCanvas/MakingCostumeDesign", ChoreScheme.SingleManaged)]
    IEnumerator Handler(InputAssistant.Clicked msg) => Open(new EventModule.DisplayDialogRequest { Manual = true }, eventModule);
}
