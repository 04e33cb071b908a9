namespace Varnok;

// The part of the wardrobe's screen that guides new players: first to the costumes, then to the button that confirms.
public partial class WardrobeCanvasController
{
    [Managed] SceneNode? tutorialArrow;

    Dialog? tutorialDialog;

    void SetupTutorial()
    {
        if (!isVisible) return;
        var size = panelTr.Rect.Size;
        switch (TownTutorial.GetCurrentKind())
        {
            case TownTutorial.Kind.SelectWardrobe:
                Funnel.Send("Tutorial_Collection_Start");
                tutorialArrow = HintArrow.Point(jacketTab.ScrollRect.Transform, HintArrow.RIGHT, new(-360, size.Y / 2 - 115));
                tutorialDialog = TutorialTextBoxDialog.Show(
                    I18N.GetText("tutorial_townEnterCollection4"), new(size.X + 40, 200), panelTr.Position.AsVector2(),
                    isTweenCursor: true, withoutCharacter: true, DialogOptions.AutoClose | DialogOptions.NoBackground);
                tutorialDialog.Tr.AnchoredPosition -= new Vector2(size.X / 2, size.Y / 2 - 120);
                break;
            case TownTutorial.Kind.SelectWardrobeConfirm:
                tutorialArrow = HintArrow.Point(bottomButtonsTr.FindChildByName("OkButton")!, HintArrow.DOWN, new(0, 110));
                break;
        }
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
    void Handler(Dialog.Canceled msg)
    {
        if (isVisible && msg.Dialog == tutorialDialog) ClearTutorial(TownTutorial.Kind.SelectWardrobe);
    }
}
