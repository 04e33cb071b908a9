using System.Collections;

namespace Varnok;

// The part of the wardrobe's screen that guides new players: first to the costumes, then to the button that confirms.
public partial class WardrobeCanvasController
{
    [Managed] SceneNode? tutorialArrow;

    Dialog? tutorialDialog;

    void SetupTutorial()
    {
        if (!isVisible) return;
        switch (TownTutorial.GetCurrentKind())
        {
            case TownTutorial.Kind.SelectWardrobe:
                Funnel.Send("Tutorial_Collection_Start");
                tutorialArrow = HintArrow.Point(jacketTab.ScrollRect.Transform, HintArrow.RIGHT);
                tutorialDialog = TutorialTextBoxDialog.Show(
                    I18N.GetText("tutorial_townEnterCollection4"), new(panelTr.Rect.width + 40, 200), position: default,
                    isTweenCursor: true, withoutCharacter: true, DialogOptions.AutoClose | DialogOptions.NoBackground);
                PlaceLessonOnTops(tutorialDialog.Tr);
                break;
            case TownTutorial.Kind.SelectWardrobeConfirm:
                tutorialArrow = HintArrow.Point(bottomButtonsTr.FindChildByName("OkButton")!, HintArrow.DOWN, new(0, 110));
                break;
        }
    }

    /// <summary>Puts the arrow beside the first row of the panel, and the text over its lower end.</summary>
    void PlaceLessonOnTops(RectTransform box)
    {
        var size = panelTr.Rect.Size;
        ((RectTransform)tutorialArrow!.Transform).AnchoredPosition = new(-360, size.Y / 2 - 115);
        box.Position = new(panelTr.Position.AsVector2(), box.Position.Z);
        box.AnchoredPosition -= new Vector2(size.X / 2, size.Y / 2 - 120);
    }

    void UpdateTutorial(bool visible) => tutorialArrow.OrNull()?.SetActive(visible);

    void ClearTutorial(TownTutorial.Kind kind)
    {
        new TownTutorial.FinishCall { Kind = kind }.Dispatch();
        Smart.Cleanup(ref tutorialArrow);
        tutorialDialog = null;
        SetupTutorial();
    }

    [Handler]
    IEnumerator Handler(UIRoot.Changed msg)
    {
        // The panel gets its new height with the next layout.
        yield return WaitFor.Update();
        if (tutorialDialog is { IsClose: false, Tr: var box }) PlaceLessonOnTops(box);
    }

    [Handler]
    void Handler(Dialog.Canceled msg)
    {
        if (isVisible && msg.Dialog == tutorialDialog) ClearTutorial(TownTutorial.Kind.SelectWardrobe);
    }
}
