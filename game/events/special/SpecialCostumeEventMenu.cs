/*
 * Shows the special costume's countdown in town and opens its dialog on a click. The calls to the
 * module do more than read: IsEventOn and GetCurrentEventRemainTime both reset an event whose time
 * is over.
 */
using System.Collections;

namespace Varnok;

/// <summary>The town's button for the special costume.</summary>
public class SpecialCostumeEventMenu : EventMenuSlot
{
    const string TEMPLATE = "Town/Menu/SpecialCostumeEvent";

    [Injection] readonly SpecialCostumeEventModule eventModule = null!;

    [Template(TEMPLATE, CANVAS, "SpecialCostumeEvent")] public override RectTransform RectTr { get; set; } = null!;
    [Template(TEMPLATE)] public override Button Button { get; set; } = null!;

    protected override TimeSpan RemainTime => eventModule.GetRemainTime();

    public override bool IsDisplayable() => eventModule.IsEventOn();

    protected override void Redraw() => TextExForLocalize.SetText(TimerText, eventModule.GetCurrentEventRemainTime());

    protected override void OnLapsed()
    {
        // The module answers Expired by ending the event and beginning the next, if there is one.
        // A rewarded event sends nothing here.
        if (!eventModule.IsRewarded) new SpecialCostumeEventModule.Expired().Dispatch();
    }

    [Handler("TownMenuCanvas/SpecialCostumeEvent", ChoreScheme.SingleManaged)]
    IEnumerator Handler(InputAssistant.Clicked msg) => Open(new SpecialCostumeEventModule.OpenDialogReq { FromMenu = true });
}
