/*
 * Feeds the magic box event's state and time left to EventMenuSlot, which polls them to show,
 * redraw or hide the button.
 */
using System.Collections;

namespace Varnok;

/// <summary>The town's button for the magic boxes.</summary>
public class MagicBoxEventMenu : EventMenuSlot
{
    const string TEMPLATE = "Town/Menu/MagicBox";

    [Injection] readonly MagicBoxEventModule eventModule = null!;

    [Template(TEMPLATE, CANVAS, "MagicBox")] public override RectTransform RectTr { get; set; } = null!;
    [Template(TEMPLATE)] public override Button Button { get; set; } = null!;

    protected override TimeSpan RemainTime => eventModule.RemainTime;

    public override bool IsDisplayable() => eventModule.IsEventInProgress;

    /// <summary>
    /// Manual makes the module open its dialog even without a new result to show.
    /// </summary>
    [Handler("TownMenuCanvas/MagicBox", ChoreScheme.SingleManaged)]
    IEnumerator Handler(InputAssistant.Clicked msg) => Open(new EventModule.DisplayDialogRequest { Manual = true }, eventModule);
}
