using Varnok.Common;

namespace Tessaly.Tests;

public sealed class SceneClothesTests : RunningWardrobe
{
    static Character Vudivu => People.FindCharacter("vudivu")!;

    static TownCutsceneDisguiseAction Disguise(string characterId, string jacket, bool allowNotHave) => new()
    {
        CharacterId = characterId,
        AllowNotHave = allowNotHave,
        ClothRewardInfo = new ClothRewardInfo { CharacterId = characterId, RewardClothes = [jacket] },
        CosmeticRewardInfo = new CosmeticRewardInfo { CharacterId = characterId },
    };

    [Fact]
    public void What_is_chosen_stays_on_and_a_disguise_comes_off_with_the_scene()
    {
        var (own, zirizsOwn) = (Vudivu.GetRigCharacter().JacketSkin, Ziriz.GetRigCharacter().JacketSkin);
        var script = new TownCutsceneData();
        script.AddAction(new TownCutsceneSpawnAction { CharacterId = "ziriz", Position = new(3, 2) });
        script.AddAction(new TownCutsceneSpawnAction { CharacterId = "vudivu", Position = new(5, 1) });
        script.AddAction(Disguise("vudivu", "m_jacket_06", allowNotHave: true));
        script.AddAction(Disguise("ziriz", "f_jacket_07", allowNotHave: false));
        script.AddAction(new TownCutsceneRewardAction
        {
            RewardInfo = new ClothRewardInfo { CharacterId = "ziriz", RewardClothes = ["f_jacket_04", "f_pants_04"] },
        });
        var story = GameSystem.FindModule<StoryQuest>()!;
        var scene = GameSystem.FindModule<TownCutscene>()!.Play(
            script, isFirst: true, isLast: true, useSkipButton: true, useAutoPlayToggle: true, () => story.ProcessCutscenePlayed("test", isLast: true));

        Game.Until(() => RunningGame.Shows("ClothSelectionCanvas/Collider"), "the choice");
        Assert.Equal((Item("Jacket/vudivu/m_jacket_06").GetSourceSkin(), zirizsOwn), (Vudivu.GetRigCharacter().JacketSkin, Ziriz.GetRigCharacter().JacketSkin));
        // Only one is given, so the trousers come off again.
        Tap("Pants/ziriz/f_pants_04");
        Tap("Jacket/ziriz/f_jacket_04");
        var (worn, tried) = (Ziriz.GetRigCharacter(), Figure.GetRigCharacter());
        Assert.Equal((Item("Jacket/ziriz/f_jacket_04").GetSourceSkin(), worn.PantsSkin), (tried.JacketSkin, tried.PantsSkin));
        foreach (var button in (string[])["ClothSelectionCanvas/Collider", "ClothSelectionCanvas/OkButton", "CutsceneMenu/ExitButton"]) Game.Click(button);
        Game.Until(() => scene.IsTriggered && RunningGame.IsAt(AppStateModule.State.Town), "the end of the scene");
        Assert.Equal(("f_jacket_04", own), (Worn(CostumeItemType.Jacket, "ziriz"), Vudivu.GetRigCharacter().JacketSkin));
    }
}
