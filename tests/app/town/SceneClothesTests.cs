/*
 * Plays small scenes that dress people, and checks what they wear while the scene runs and after
 * it. Disguise and Reward build the actions of a script, PlayToChoice plays it until the player
 * has to choose clothes, and the test then taps, confirms and waits for the end. That wait asks
 * for both the triggered signal and the Town state, since the final clothes are judged back in the
 * town.
 */
using Varnok.Common;

namespace Tessaly.Tests;

public sealed class SceneClothesTests : RunningWardrobe
{
    static Character Vudivu => People.FindCharacter("vudivu")!;

    /// <summary>
    /// Dresses somebody for the length of the scene. In the first test the jacket appears with
    /// allowNotHave true, while with false Ziriz keeps her own.
    /// </summary>
    static TownCutsceneDisguiseAction Disguise(string characterId, string jacket, bool allowNotHave) => new()
    {
        CharacterId = characterId,
        AllowNotHave = allowNotHave,
        ClothRewardInfo = new ClothRewardInfo { CharacterId = characterId, RewardClothes = [jacket] },
        CosmeticRewardInfo = new CosmeticRewardInfo { CharacterId = characterId },
    };

    static TownCutsceneRewardAction Reward(params List<string> clothes) =>
        new() { RewardInfo = new ClothRewardInfo { CharacterId = "ziriz", RewardClothes = clothes } };

    [Fact]
    public void What_is_chosen_stays_on_and_a_disguise_comes_off_with_the_scene()
    {
        // Read before the scene, because the disguise replaces the skin that has to come back at
        // the end.
        var (own, zirizsOwn) = (Vudivu.GetRigCharacter().JacketSkin, Ziriz.GetRigCharacter().JacketSkin);
        var script = new TownCutsceneData();
        script.AddAction(new TownCutsceneSpawnAction { CharacterId = "ziriz", Position = new(3, 2) });
        script.AddAction(new TownCutsceneSpawnAction { CharacterId = "vudivu", Position = new(5, 1) });
        script.AddAction(Disguise("vudivu", "m_jacket_06", allowNotHave: true));
        script.AddAction(Disguise("ziriz", "f_jacket_07", allowNotHave: false));
        script.AddAction(Reward("f_jacket_04", "f_pants_04"));
        var scene = PlayToChoice(script);
        Assert.Equal((Item("Jacket/vudivu/m_jacket_06").GetSourceSkin(), zirizsOwn), (Vudivu.GetRigCharacter().JacketSkin, Ziriz.GetRigCharacter().JacketSkin));
        // Only one is given, so the trousers come off again.
        Tap("Pants/ziriz/f_pants_04");
        Tap("Jacket/ziriz/f_jacket_04");
        var (worn, tried) = (Ziriz.GetRigCharacter(), Figure.GetRigCharacter());
        // The figure of the choice shows the new jacket with the trousers that Ziriz herself still
        // wears in the town, so the tried ones have left no trace.
        Assert.Equal((Item("Jacket/ziriz/f_jacket_04").GetSourceSkin(), worn.PantsSkin), (tried.JacketSkin, tried.PantsSkin));
        foreach (var button in (string[])["ClothSelectionCanvas/Collider", "ClothSelectionCanvas/OkButton", "CutsceneMenu/ExitButton"]) Game.Click(button);
        Game.Until(() => scene.IsTriggered && RunningGame.IsAt(AppStateModule.State.Town), "the end of the scene");
        Assert.Equal(("f_jacket_04", own), (Worn(CostumeItemType.Jacket, "ziriz"), Vudivu.GetRigCharacter().JacketSkin));
    }

    /// <summary>
    /// Each row makes one routine fail. The jacket must be given and the runway hidden all the
    /// same.
    /// </summary>
    [Theory]
    [InlineData("PlayFarewell"), InlineData("PlayFlourish"), InlineData("TransitionOn"), InlineData("PlayCutscene")]
    public void What_is_chosen_is_given_and_the_scene_ends_whatever_of_it_fails(string routine)
    {
        var script = new TownCutsceneData();
        script.AddAction(new TownCutsceneSpawnAction { CharacterId = "ziriz", Position = new(3, 2) });
        var reward = Reward("f_jacket_04");
        // In the same group, so that the scene goes on for the first time when the choice has been made.
        reward.Timing = TownCutsceneAction.ActionTiming.Immediate;
        script.AddAction(reward);
        PlantedFailure.In(routine);
        var scene = PlayToChoice(script);
        Tap("Jacket/ziriz/f_jacket_04");
        Game.Click("ClothSelectionCanvas/OkButton");
        Game.Until(() =>
        {
            // Depending on the routine that fails, the button may or may not appear, so it is
            // looked for at each check instead of being waited for.
            if (RunningGame.Shows("CutsceneMenu/ExitButton")) Game.Click("CutsceneMenu/ExitButton");
            return scene.IsTriggered && !TransitionManager.OnTransition && RunningGame.IsAt(AppStateModule.State.Town);
        }, "the end of the scene");
        Game.Problems.Expect(PlantedFailure.MESSAGE);
        Assert.Equal(("f_jacket_04", false), (Worn(CostumeItemType.Jacket, "ziriz"), Runway.IsVisible));
    }

    [Fact]
    public void A_second_choice_right_after_the_first_waits_for_the_player()
    {
        var script = new TownCutsceneData();
        script.AddAction(new TownCutsceneSpawnAction { CharacterId = "ziriz", Position = new(3, 2) });
        script.AddAction(Reward("f_jacket_04"));
        script.AddAction(Reward("f_pants_04"));
        var scene = PlayToChoice(script);
        foreach (var costume in (string[])["Jacket/ziriz/f_jacket_04", "Pants/ziriz/f_pants_04"])
        {
            // Waits for the view of this very costume, so that the second round does not tap into
            // what is left of the first choice.
            Game.Until(() => EntitySystem.GetSnapshotList<CostumeItemView>().Exists(view => view.Item == Item(costume)), $"the choice of {costume}");
            // Time in which the choice must not close by itself; the tap after it needs it open.
            Game.Frames(60);
            Tap(costume);
            Game.Click("ClothSelectionCanvas/OkButton");
            Game.Click("CutsceneMenu/ExitButton");
        }
        Game.Until(() => scene.IsTriggered && RunningGame.IsAt(AppStateModule.State.Town), "the end of the scene");
        Assert.Equal(("f_jacket_04", "f_pants_04"), (Worn(CostumeItemType.Jacket, "ziriz"), Worn(CostumeItemType.Pants, "ziriz")));
    }

    /// <summary>
    /// The script needs a Reward, or the choice waited for here does not come. The scene is still
    /// running when this returns; its signal is triggered at the end.
    /// </summary>
    ChoreSignal PlayToChoice(TownCutsceneData script)
    {
        var story = GameSystem.FindModule<StoryQuest>()!;
        var scene = GameSystem.FindModule<TownCutscene>()!.Play(
            script, isFirst: true, isLast: true, useSkipButton: true, useAutoPlayToggle: true, () => story.ProcessCutscenePlayed("test", isLast: true));
        Game.Until(() => RunningGame.Shows("ClothSelectionCanvas/Collider"), "the choice");
        return scene;
    }
}
