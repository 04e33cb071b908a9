/*
 * Proves that the solids read from the story, costume and stash storages hold enough to rebuild
 * them. The one test fills the storages, notes their saved text, reads five solids, resets the
 * storages to defaults and writes the solids back. The saved text must then be the same as before,
 * so a member that a solid leaves out shows as a difference if it was filled here. A new saved
 * member therefore needs a value in this test too.
 */
using Newtonsoft.Json.Linq;
using Varnok.Model;
using Varnok.Protocol;

namespace Varnok.Tests;

/// <summary>The parts of the saves that the server keeps a copy of.</summary>
public sealed class SavedSolidsTests : SaveFiles
{
    public SavedSolidsTests()
    {
        Start<StoryStorage>();
        Start<CostumeStorage>();
        Start<StashStorage>();
    }

    [Fact]
    public void What_is_restored_is_all_that_there_was()
    {
        (StoryStorage.CurrentAreaNumber, StoryStorage.CurrentDayNumber) = (3, 2);
        foreach (var list in (List<string>[])[StoryStorage.CompletedDayQuests, StoryStorage.CurrentQuests, StoryStorage.ReceivedRewards, StoryStorage.UnlockedEpisodes, StoryStorage.SeenCutscenes])
            list.Add("one");
        StoryStorage.QuestGroups.Raw[1] = new() { [2] = "group" };
        StoryStorage.CharacterUnlockInfos["Home"] = ["ziriz"];
        StoryStorage.PropChangeHistory["Home"] = [new() { PropName = "Sofa", IsActive = true }];

        var jacket = CostumeItem.FromUniqueKey("Jacket/ziriz/379");
        CostumeStorage.CollectCostumes.Add(jacket);
        CostumeStorage.SeenCostumes["ziriz"] = [jacket];
        CostumeStorage.WearCostumes.Raw["ziriz"] = new() { [jacket.ItemType] = jacket };
        CostumeStorage.Mannequins["1"] = new() { Id = "1", Rig = "Female" };

        StashStorage.SetInt("Count", 1);
        StashStorage.LongKeys["Time"] = 2;
        StashStorage.SetString("Name", "three");

        // Text and solids are taken before the reset, and the solids must not change with the
        // storages that are reset next.
        var (saved, story, characters) = (Saved(), SavedSolids.ReadStory(), SavedSolids.ReadStoryCharacter());
        var (props, wardrobe, stash) = (SavedSolids.ReadStoryProp(), SavedSolids.ReadCostume(), SavedSolids.ReadStash());
        StorageModule.MakeDefault<StoryStorage>();
        StorageModule.MakeDefault<CostumeStorage>();
        StorageModule.MakeDefault<StashStorage>();
        // Without this check, a reset that did nothing would let the last comparison pass.
        Assert.NotEqual(saved, Saved());

        SavedSolids.Write(story);
        SavedSolids.Write(characters);
        SavedSolids.Write(props);
        SavedSolids.Write(wardrobe);
        SavedSolids.Write(stash);
        Assert.Equal(saved, Saved());
    }

    static string Saved() => Saved<StoryStorage>() + Saved<CostumeStorage>() + Saved<StashStorage>();

    /// <summary>
    /// Saves, waits for the write and compares only the Body, so whatever else the file holds does
    /// not count. The new T serves only to find the path.
    /// </summary>
    static string Saved<T>() where T : LocalStorage, new()
    {
        StorageModule.SaveNow<T>();
        StorageModule.FinishSaves();
        return $"{JObject.Parse(File.ReadAllText(new T().FullPath))["Body"]}";
    }
}
