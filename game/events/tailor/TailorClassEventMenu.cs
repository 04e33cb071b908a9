/*
 * Ties a menu slot in town to the tailor class: the module decides whether it is displayed and how
 * much time it shows, and a click asks the module for the info dialog.
 */
using System.Collections;

namespace Varnok;

/// <summary>The town's button for the tailor class.</summary>
public class TailorClassEventMenu : EventMenuSlot
{
    const string TEMPLATE = "Town/Menu/TailoringClass";

    [Injection] readonly TailorClassEventModule eventModule = null!;

    [Template(TEMPLATE, CANVAS, "TailoringClass")] public override RectTransform RectTr { get; set; } = null!;
    [Template(TEMPLATE)] public override Button Button { get; set; } = null!;

    protected override TimeSpan RemainTime => eventModule.GetRemainTime();

    /// <summary>
    /// Asking can change state, because IsEventOn resets a joined class that is no longer active.
    /// </summary>
    public override bool IsDisplayable() => eventModule.IsEventOn();

    protected override void Redraw() => TextExForLocalize.SetText(TimerText, eventModule.GetCurrentEventRemainTime());

    protected override void OnLapsed() => new TailorClassEventModule.Expired().Dispatch();

    /// <summary>
    /// FromMenu skips the ending scene and shows the dialog even if it was seen before.
    /// </summary>
    [Handler("TownMenuCanvas/TailoringClass", ChoreScheme.SingleManaged)]
    IEnumerator Handler(InputAssistant.Clicked msg) => Open(new TailorClassEventModule.OpenDialogReq { FromMenu = true });
}
