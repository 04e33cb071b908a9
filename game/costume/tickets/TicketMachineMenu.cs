/*
 * Decides when the ticket machine button is visible and keeps its icons and timer up to date. The
 * condition set in OnSetup starts KeepUpdating only when the button is wanted and
 * TicketMachineModule grants access. That loop asks the module once per game second whether
 * tickets are due. A click finishes a tutorial step and opens the module's dialog; no tickets are
 * given here.
 */
using System.Collections;

namespace Varnok;

/// <summary>The town's button for the ticket machine. It shows that free tickets are ready, or counts down to the next ones.</summary>
public class TicketMachineMenu : LeftMenuEntity
{
    const string BUTTON = "UIRoot/TownMenuCanvas/TicketMachine";

    [SceneObject(BUTTON + "/TicketMachine_On")] readonly RectTransform iconOn = null!;
    [SceneObject(BUTTON + "/TicketMachine_Off")] readonly RectTransform iconOff = null!;
    [SceneObject(BUTTON + "/Timer")] readonly RectTransform timerTr = null!;
    [SceneObject(BUTTON + "/Timer/Text")] readonly Text timeText = null!;
    [SceneObject(BUTTON + "/NewMark")] readonly RectTransform newMarkTr = null!;

    [Injection] readonly TicketMachineModule module = null!;
    [Managed] Chore? updateChore;

    [SceneObject(BUTTON)] public override RectTransform RectTr { get; set; } = null!;
    [SceneObject(BUTTON)] public override Button Button { get; set; } = null!;
    public override MenuType MenuType => MenuType.TicketMachine;

    protected override bool OnSetup()
    {
        CheckVisibleCondition = isWanted =>
        {
            // Cancelling before the checks means that a hidden button leaves no loop running, and
            // a repeated check replaces the loop instead of adding another.
            updateChore.SafeCancel();
            if (!isWanted || !module.CanAccessMachine()) return false;
            updateChore = Chore.Execute(KeepUpdating);
            return true;
        };
        return base.OnSetup();
    }

    IEnumerator KeepUpdating()
    {
        while (true)
        {
            // Tickets taken at 10:00 make this false until 18:00, when the remaining time reaches
            // zero.
            var isDue = module.CanReceiveTicket();
            iconOn.SetActive(isDue);
            newMarkTr.SetActive(isDue);
            iconOff.SetActive(!isDue);
            timerTr.SetActive(!isDue);
            if (!isDue) TextExForLocalize.SetLocalizedTimeSpan(timeText, module.GetRemainCooldownTime());
            yield return WaitFor.GameSeconds(1);
        }
    }

    [Handler("TownMenuCanvas/TicketMachine")]
    void Handler(InputAssistant.Clicked msg)
    {
        if (!AcceptClick()) return;
        new TownTutorial.FinishCall { Kind = TownTutorial.Kind.TicketMenuFocusStart }.Dispatch();
        module.ShowDialog();
    }
}
