using System.Collections;

namespace Varnok;

/// <summary>Dresses a character for the rest of the cutscene, or gives it its own look back. Nothing is collected or saved.</summary>
public class TownCutsceneDisguiseAction() : TownCutsceneCharacterAction(ActionType.Disguise)
{
    public bool Restore;

    /// <summary>Whether the character can also wear costumes that the player doesn't own.</summary>
    public bool AllowNotHave;
    public RewardInfo? ClothRewardInfo, CosmeticRewardInfo;

    public override IEnumerator DoAction(bool instantApply)
    {
        if (Actor == null) yield break;
        yield return WaitDelay(instantApply);
        if (Actor is not { } character) yield break;
        if (Restore) character.UpdateCharacterParts(refreshRig: false);
        else SetCostumes(character, [.. ClothRewardInfo?.GetRewardItems() ?? [], .. CosmeticRewardInfo?.GetRewardItems() ?? []]);
    }

    public void SetCostumes(Character character, List<CostumeItem> items)
    {
        if (GameSystem.FindModule<WardrobeModule>() is not { } wardrobe) return;
        foreach (var item in items)
            if (AllowNotHave || wardrobe.GetState(item, CharacterId, withReserved: true, withDefaultCostume: true) == CostumeState.Collected)
                character.SetCostume(item);
    }

    public override TownCutsceneAction Clone()
    {
        var copy = (TownCutsceneDisguiseAction)base.Clone();
        copy.ClothRewardInfo = ClothRewardInfo?.Clone();
        copy.CosmeticRewardInfo = CosmeticRewardInfo?.Clone();
        return copy;
    }

    internal override void Members(SavedMembers file)
    {
        file.Text("CharacterId", ref CharacterId);
        file.Value("Restore", ref Restore);
        file.Value("AllowNotHave", ref AllowNotHave);
        file.Reward("ClothRewardInfo", ref ClothRewardInfo);
        file.Reward("CosmeticRewardInfo", ref CosmeticRewardInfo);
        TimingMembers(file);
    }
}
