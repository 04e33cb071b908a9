using System.Collections;

namespace Varnok;

// The part of the wardrobe's screen that buys and puts on what the character is trying on.
public partial class WardrobeCanvasController
{
    const float PRESENTATION_SECONDS = 2;

    /// <summary>Offers the selected costumes that the player doesn't own. Returns true when all are owned afterwards.</summary>
    IEnumerator<ChoreReturn<bool>> CheckCostume()
    {
        var unowned = costumeTabs.SelectMany(tab => tab.ItemViews).Where(view => view is { IsSelected: true, State: not CostumeState.Collected }).ToList();
        if (unowned.Count == 0) yield return true;
        var purchase = ChoreReturn.Call(CostumeItemView.Buy(unowned, checkSeen: false));
        yield return purchase;
        yield return purchase.Value;
    }

    IEnumerator Checkout()
    {
        var check = ChoreReturn.Call(CheckCostume());
        yield return check;
        if (!check.Value) yield break;

        var isRigChanged = Target.IsMannequin && ApplyMannequin();
        var isChanged = wardrobeModule.ApplyCharacterParts(Target.CharacterId, Figure) || isRigChanged;
        if (isChanged)
        {
            StorageModule.SaveNow<CostumeStorage>();
            Target.UpdateCharacterParts(refreshRig: isRigChanged);
            yield return PresentOutfit();
        }
        yield return TransitionManager.TransitionOn(TransitionType.Focus, fadeBGM: false);
        if (isChanged && isCustomizable) BakeCharacterShortcutIcon(Target.CharacterId);
        Leave();
        if (isChanged) yield return WaitFor.Seconds(TransitionManager.DEFAULT_WAIT_DURATION);
        // Some steps of the tutorial end the transition themselves, around the button that they point at.
        if (!TownTutorial.IsForcedTutorial()) TransitionManager.TransitionOff();
        new AttendanceModule.CheckAttendanceRequest().Request();
    }

    IEnumerator PresentOutfit()
    {
        new RunwayCanvasController.FxPlayCall().Dispatch();
        Hide(immediately: false);
        UpdateTutorial(visible: false);
        if (!Target.IsMannequin) new RunwayCanvasController.RandomAnimRequest { AnimGroup = CharacterAnimation.AnimGroup.ChangeOutfit }.Request();
        new RunwayCanvasController.MoveRequest { Interval = 0.2f, Easing = Easing.Equation.CubicOut }.Request();
        yield return WaitFor.Seconds(PRESENTATION_SECONDS);
    }

    [Handler("./OkButton")]
    void Handler_OkButton(InputAssistant.Clicked msg)
    {
        if (!TakesInput) return;
        SoundModule.PlaySound("ButtonClick");
        Run(Checkout());
    }
}
