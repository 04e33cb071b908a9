using System.Collections;

namespace Varnok;

/// <summary>Lets the player choose one of a few costumes. The story hands it over when the cutscene is done.</summary>
public class TownCutsceneRewardAction() : TownCutsceneAction(ActionType.Reward)
{
    const float CAMERA_SIZE = 1.2f, ZOOM_DURATION = 0.5f, CAMERA_OFFSET_Y = 0.45f;

    public RewardInfo? RewardInfo;

    public string GetCharacterId() => RewardInfo?.CharacterId ?? "";

    public override IEnumerator DoAction(bool instantApply)
    {
        yield return WaitDelay();
        if (RewardInfo == null) EngineConsole.Error("Unknown RewardInfo type...");
        else if (FindCharacter(RewardInfo.CharacterId) is { } character) yield return DoRewardAction(character, RewardInfo.GetRewardItems());
    }

    public override TownCutsceneAction Clone()
    {
        var copy = (TownCutsceneRewardAction)base.Clone();
        copy.RewardInfo = RewardInfo?.Clone();
        return copy;
    }

    internal override void Members(SavedMembers file)
    {
        file.Reward("RewardInfo", ref RewardInfo);
        TimingMembers(file);
    }

    static IEnumerator DoRewardAction(Character character, List<CostumeItem> rewardItems)
    {
        // The player couldn't leave a choice without costumes.
        if (rewardItems.Count == 0) yield break;

        // The character is a quarter of the view to the left of the middle, which leaves room for the choice.
        var offset = new Vector3((float)Screen.Width / Screen.Height * CAMERA_SIZE / 2, CAMERA_OFFSET_Y, 0);
        TownCameraController.TraceCharacter(character, CAMERA_SIZE, ZOOM_DURATION, offset, skipCameraPosCorrection: true);
        var selected = WaitFor.Message<ClothSelectionCanvasController.Selected>();
        ClothSelectionCanvasController.Show(character, rewardItems);
        yield return selected;

        if (GameSystem.FindModule<WardrobeModule>() is not { } wardrobe)
        {
            EngineConsole.Error("WardrobeModule not found");
            yield break;
        }
        var item = selected.Message.Item;
        wardrobe.ReserveCollect(item);
        wardrobe.ReserveSet(item.ItemType, character.CharacterId, item);
    }
}
