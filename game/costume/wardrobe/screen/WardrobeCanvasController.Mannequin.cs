namespace Varnok;

// The part of the wardrobe's screen that changes the body of a mannequin and turns it around.
public partial class WardrobeCanvasController
{
    [Template(TEMPLATE, ChildPath = "LeftButtons/RigSelectButton")] readonly RectTransform rigSelectButton = null!;
    [Template(TEMPLATE, ChildPath = "LeftButtons/FlipButton")] readonly RectTransform flipButton = null!;

    void UpdateMannequinButtons()
    {
        rigSelectButton.SetActive(Target.IsMannequin);
        rigSelectButton.SetChildActiveByName("Female", runwayCanvasController.CurrentRigId == MannequinModule.FEMALE_RIG);
        rigSelectButton.SetChildActiveByName("Male", runwayCanvasController.CurrentRigId == MannequinModule.MALE_RIG);
        flipButton.SetActive(Target.IsMannequin);
        flipButton.SetChildActiveByName("Left", Figure.FlipX);
        flipButton.SetChildActiveByName("Right", !Figure.FlipX);
    }

    /// <summary>Saves the mannequin's body and direction. Returns true when the body has changed.</summary>
    bool ApplyMannequin()
    {
        var id = Target.CharacterId;
        var isRigChanged = CostumeStorage.GetRigId(id) != CostumeStorage.GetRigId(id, withoutOverride: true);
        CostumeStorage.ApplyMannequinOverrides();
        if (CostumeStorage.Mannequins.TryGetValue(id, out var mannequin))
        {
            mannequin.FlipX = Figure.FlipX;
            StorageModule.Save<CostumeStorage>();
        }
        Target.SetDirection(Figure.FlipX ? Character.MoveDirection.LeftDown : Character.MoveDirection.RightDown);
        return isRigChanged;
    }

    [Handler("./RigSelectButton")]
    void Handler_RigSelectButton(InputAssistant.Clicked msg)
    {
        if (!TakesInput || runwayCanvasController.CurrentRigId is not (MannequinModule.FEMALE_RIG or MannequinModule.MALE_RIG)) return;
        SoundModule.PlaySound("ButtonClick");
        // Cleaning up the cells marks costumes as seen for their own body, so it must happen before the body changes.
        ClearItemViews(updateWardrobeMenu: false);
        var rig = runwayCanvasController.CurrentRigId == MannequinModule.FEMALE_RIG ? MannequinModule.MALE_RIG : MannequinModule.FEMALE_RIG;
        CostumeStorage.OverrideMannequinRig[Target.CharacterId] = rig;
        new RunwayCanvasController.ChangeRigCall { RigId = rig }.Dispatch();
        wardrobeModule.UpdateCharacterParts(Target.CharacterId, Figure);
        UpdateMannequinButtons();
        SetupCharacterWardrobe();
        tabOpenedMsg.Dispatch();
    }

    [Handler("./FlipButton")]
    void Handler_FlipButton(InputAssistant.Clicked msg)
    {
        if (!TakesInput) return;
        SoundModule.PlaySound("ButtonClick");
        Figure.FlipX = !Figure.FlipX;
        UpdateMannequinButtons();
    }
}
