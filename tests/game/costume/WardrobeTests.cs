/*
 * Checks which clothes a character may wear, what they cost and what unlocks them. The constructor
 * fills the tables with three jackets: one worn from the start, one on sale and one tied to quest
 * q2 of the timeline. Each test then moves the story on by setting the area number or a completed
 * quest, and asks the wardrobe, the prices or the sale helper. The storages and tables are static,
 * so Reset and Dispose keep one test from leaking into the next.
 */
using Varnok.Model;

namespace Varnok.Tests;

/// <summary>Tests the wardrobe of Ziriz, Vudivu, an aunt who shares clothes with Ziriz, and a doll in her shape.</summary>
public sealed class WardrobeTests : IDisposable
{
    readonly DataContent content = new();
    readonly WardrobeModule wardrobe = new();

    public WardrobeTests()
    {
        // This test has no storages, so that nothing is saved.
        content.Problems.Allow("No such storage.");
        content.Rows("Character", "Rig,Specialty", "ziriz,ziriz,Customizable", "vudivu,vudivu,Customizable", "aunt,ziriz,CostumeShareable", "doll,doll,Mannequin")
            .Rows("CharacterParts", "PartKind,BodyType", "own,Jacket,Female", "sale,Jacket,Female", "story,Jacket,Female")
            .Rows("Quest", "ChapterNum,EpisodeNum,Cost,IsFinal", "q1,1,1,1,false", "q2,2,1,1,false", "q3,3,1,1,true")
            .Text("Character/CostumeTimeline.json", """
                {"List": [{"Item": {"ItemType": 1, "CharacterId": "ziriz", "CostumeId": "story"}, "QuestId": "q2", "OpenCondition": 1, "OpenType": 0}]}
                """);
        // The tables must be written before they are loaded, and the quests and the timeline are
        // reloaded after that so that they see the new rows.
        Assert.True(content.Load());
        StoryQuestDB.Reload();
        CostumeTimeline.Reload();
        RigDB.AddOrUpdate(new() { Id = "ziriz", Info = new() { BodyType = BodyType.Female, Jacket = "own" } });
        RigDB.AddOrUpdate(new() { Id = "vudivu", Info = new() { BodyType = BodyType.Male } });
        RigDB.AddOrUpdate(new() { Id = "MannequinLocked", Info = new() { BodyType = BodyType.Female } });
        CostumeSaleDB.AddOrUpdate("Jacket/ziriz/sale", new(CostumeItemType.Jacket, "ziriz", "sale") { IsOnSale = true });
        Reset();
    }

    public void Dispose()
    {
        // The storages are emptied here too, because other test classes use the same static ones.
        Reset();
        foreach (var rig in (string[])["ziriz", "vudivu", "MannequinLocked"]) RigDB.Remove(rig);
        CostumeSaleDB.Remove("Jacket/ziriz/sale");
        content.Dispose();
    }

    static void Reset()
    {
        CostumeStorage.CollectCostumes.Clear();
        CostumeStorage.WearCostumes.Clear();
        StashStorage.IntKeys.Clear();
        StoryStorage.CompletedDayQuests.Clear();
        StoryStorage.CurrentQuests.Clear();
        (StoryStorage.CurrentAreaNumber, StoryStorage.CurrentDayNumber) = (1, 1);
    }

    /// <summary>
    /// The jacket is filed under Ziriz even when another character is asked about.
    /// </summary>
    static CostumeItem Jacket(string id) => new(CostumeItemType.Jacket, "ziriz", id);

    /// <summary>
    /// The story jacket hangs on q2 in chapter 2, so it is locked in chapter 1 and unlocked in
    /// chapter 3. For the aunt, owning it isn't enough: in chapter 2 it is still locked, and in
    /// chapter 3 it counts as collected. Vudivu has another body type and never sees the jacket on
    /// sale, even when it is collected.
    /// </summary>
    [Theory]
    [InlineData("own", "ziriz", 1, false, CostumeState.Collected)]      // worn from the beginning
    [InlineData("sale", "ziriz", 1, false, CostumeState.Unlocked)]
    [InlineData("sale", "ziriz", 1, true, CostumeState.Collected)]
    [InlineData("sale", "aunt", 1, false, CostumeState.Hidden)]
    [InlineData("sale", "aunt", 1, true, CostumeState.Collected)]       // she borrows clothes
    [InlineData("sale", "vudivu", 1, true, CostumeState.Hidden)]
    [InlineData("sale", "doll", 1, false, CostumeState.Unlocked)]       // a doll can wear what Ziriz can
    [InlineData("story", "ziriz", 1, false, CostumeState.Locked)]
    [InlineData("story", "ziriz", 3, false, CostumeState.Unlocked)]
    [InlineData("story", "aunt", 2, true, CostumeState.Locked)]         // not before the episode is over
    [InlineData("story", "aunt", 3, true, CostumeState.Collected)]
    [InlineData("lost", "ziriz", 3, false, CostumeState.Hidden)]
    public void Each_costume_has_its_state_for_each_character(string jacket, string character, int chapter, bool collected, CostumeState expected)
    {
        StoryStorage.CurrentAreaNumber = chapter;
        if (collected) CostumeStorage.CollectCostumes.Add(Jacket(jacket));
        Assert.Equal(expected, wardrobe.GetState(Jacket(jacket), character, false, true));
    }

    [Fact]
    public void What_a_scene_promises_counts_at_once_and_is_worn_afterwards()
    {
        // Two jackets are reserved in a row, so that the preview and the final result can differ.
        wardrobe.ReserveSet(CostumeItemType.Jacket, "ziriz", Jacket("sale"));
        wardrobe.ReserveSet(CostumeItemType.Jacket, "ziriz", Jacket("story"));
        // With the third argument true, reserves count and the first one is returned; with false,
        // the rig's own jacket is still worn.
        Assert.Equal("sale", wardrobe.Get(CostumeItemType.Jacket, "ziriz", true, true).CostumeId);
        Assert.Equal("own", wardrobe.Get(CostumeItemType.Jacket, "ziriz", false, true).CostumeId);
        wardrobe.ExecuteReserves();
        // Carrying out the reserves leaves the last one on.
        Assert.Equal("story", wardrobe.Get(CostumeItemType.Jacket, "ziriz", false, true).CostumeId);

        // Set tells whether something changed: the story jacket is already worn, taking it off
        // with an empty id works once, and a second time there is nothing to take off.
        Assert.False(wardrobe.Set(CostumeItemType.Jacket, "ziriz", "story"));
        Assert.True(wardrobe.Set(CostumeItemType.Jacket, "ziriz", ""));
        Assert.False(wardrobe.Set(CostumeItemType.Jacket, "ziriz", ""));
    }

    /// <summary>
    /// A jacket costs 5 tickets in chapter 1 and 10 in chapter 3, but pants of chapter 3 still cost
    /// 5, so both chapter and type matter.
    /// </summary>
    [Theory]
    [InlineData("q1", CostumeItemType.Jacket, 5)]
    [InlineData("q3", CostumeItemType.Jacket, 10)]
    [InlineData("q3", CostumeItemType.Pants, 5)]
    public void Clothes_of_the_story_cost_more_in_later_chapters(string quest, CostumeItemType type, int tickets)
    {
        content.Text("Character/CostumeTimeline.json", $$"""
            {"List": [{"Item": {"ItemType": {{(int)type}}, "CharacterId": "ziriz", "CostumeId": "story"}, "QuestId": "{{quest}}", "OpenCondition": 1, "OpenType": 0}]}
            """);
        // The constructor has already loaded this file, so the loaded copy must go first, or the
        // reload could read the old text.
        Resources.Unload(Resources.Load<TextResource>("Character/CostumeTimeline")!);
        CostumeTimeline.Reload();
        Assert.Equal(new CostumeSalePrice { EventTicket = tickets }, CostumePrice.GetPrice(new(type, "ziriz", "story")));
        // A costume that is neither on sale nor in the timeline gets the highest price instead of
        // an error.
        Assert.Equal(CostumeSalePrice.MaxValue(), CostumePrice.GetPrice(Jacket("lost")));
    }

    /// <summary>
    /// An episode is written as chapter and number, so "2_1" is valid and "2" is not; it counts as
    /// cleared in chapter 3 but not in chapter 2. With 30 coins used, a goal of 100 stays locked
    /// and a goal of 30 is just met. Validity and unlocking are judged apart: a goal of 0 coins is
    /// invalid and yet unlocked.
    /// </summary>
    [Theory]
    [InlineData(UserRecordType.ClearEpisode, "2_1", 0, 2, true, false)]
    [InlineData(UserRecordType.ClearEpisode, "2_1", 0, 3, true, true)]
    [InlineData(UserRecordType.ClearEpisode, "2", 0, 3, false, false)]
    [InlineData(UserRecordType.UseCoin, null, 100, 1, true, false)]
    [InlineData(UserRecordType.UseCoin, null, 30, 1, true, true)]
    [InlineData(UserRecordType.UseCoin, null, 0, 1, false, true)]
    [InlineData(UserRecordType.UseBomb, null, 0, 1, true, false)]
    public void Feats_unlock_clothes(UserRecordType feat, string? episode, int count, int chapter, bool isValid, bool isUnlocked)
    {
        StoryStorage.CurrentAreaNumber = chapter;
        UserRecord.Increase(UserRecordType.UseCoin, 30);
        var row = CostumeSaleDB.GetRow("Jacket/ziriz/sale");
        // The condition is set on the row in the table itself, which the helper looks up again by
        // its key.
        row.UserRecordData = new() { Type = feat, IntArg = count, StringArg = episode };
        Assert.Equal((isValid, isUnlocked), (CostumeSaleHelper.IsValid("Jacket/ziriz/sale"), CostumeSaleHelper.IsUnlocked("Jacket/ziriz/sale")));
    }

    /// <summary>
    /// Chapter 3 holds the final quest, so no later chapter can show that its episode is over. The
    /// area number alone therefore leaves the jacket locked, and only the completed quest q3
    /// unlocks it.
    /// </summary>
    [Fact]
    public void The_end_of_the_story_unlocks_what_asks_for_its_last_episode()
    {
        StoryStorage.CurrentAreaNumber = 3;
        CostumeSaleDB.GetRow("Jacket/ziriz/sale").UserRecordData = new() { Type = UserRecordType.ClearEpisode, StringArg = "3_1" };
        Assert.False(CostumeSaleHelper.IsUnlocked("Jacket/ziriz/sale"));
        StoryStorage.CompletedDayQuests.Add("q3");
        Assert.True(CostumeSaleHelper.IsUnlocked("Jacket/ziriz/sale"));
    }
}
