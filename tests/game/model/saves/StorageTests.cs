/*
 * Checks what the storages make of their content: defaults for members that an old save lacks, old
 * ids, damaged entries, and changes that must reach the disk. Saves are given as the members of a
 * body, to which StartWithBody adds the head, and results are read from the static members of the
 * storages. These outlive a test, so each test starts the storages it uses, and a value that a
 * reset leaves alone has to be put back by hand.
 */
using Varnok.Common;
using Varnok.Model;
using Varnok.Protocol;

namespace Varnok.Tests;

public sealed class StorageTests : SaveFiles
{
    const string LEAST = "'Tutorial': ['A'], 'ReserveHeartUse': true, 'NonstopEventProgress': []";

    [Fact]
    public void An_old_save_with_few_members_loads()
    {
        StartWithBody<BasicStorage>(LEAST);
        Assert.Equal(["A"], BasicStorage.Tutorial);
        Assert.True(BasicStorage.ReserveHeartUse);
        // None of these is in the text, so they show what a loaded save gets for a missing member:
        // 5 hearts, for example, and -1 for the last event group.
        Assert.Equal((5, 0, 0, -1), (BasicStorage.HeartCount, BasicStorage.RepeatStageCurrent, BasicStorage.DifficultyLevel, BasicStorage.LastPlayedNonstopEventGroup));
        Assert.True(BasicStorage.IsLocalPushEnabled);
        Assert.Equal("", BasicStorage.GetLastVisitRegionId());
        Assert.Equal(LangCode.EN, BasicStorage.GetLangCode());
    }

    /// <summary>By date and by played time; the year 9999 stood for a date that a clock behind the right one couldn't tell.</summary>
    [Theory]
    [InlineData(2, 2)]
    [InlineData(null, 2)]
    [InlineData(5, 2)]
    [InlineData(-3, -3)]
    public void Endless_lives_of_the_version_before_keep_what_they_have(int? hoursByDate, int hoursLeft)
    {
        var saved = new DateTime(2026, 6, 10, 12, 0, 0, DateTimeKind.Utc);
        var date = (hoursByDate is { } hours ? saved.AddHours(hours) : DateTime.MaxValue).ToBinary();
        // Two hours are left by played time, 12 - 10. The earlier of the two ends counts: 5 hours
        // by date still give 2, the year 9999 gives 2, and a date 3 hours before the save stays 3
        // hours before it.
        var (played, end) = (TimeSpan.FromHours(10).Ticks, TimeSpan.FromHours(12).Ticks);
        StartWithBody<BasicStorage>($"{LEAST}, 'InfiniteHeartEndTime': {date}, 'LastSaveTime': {saved.ToBinary()}, 'PlayedTime': {played}, "
            + $"'InfiniteHeartEnds': [{{'Date': {date}, 'Played': {end}}}]");
        Assert.Equal(saved.AddHours(hoursLeft), BasicStorage.InfiniteHeartEndTime);
    }

    /// <summary>
    /// LastPlayTime is passed over, whatever its value, when it comes after LastHeartChargeTick. In
    /// front of it the whole save counts as damaged.
    /// </summary>
    [Theory]
    [InlineData("'LastHeartChargeTick': 7, 'LastPlayTime': {'x': [1]}, ", true)]
    [InlineData("'LastPlayTime': 3, 'LastHeartChargeTick': 7, ", false)]
    public void A_retired_member_is_skipped_at_its_old_place_only(string before, bool isRead)
    {
        StartWithBody<BasicStorage>(before + LEAST);
        Assert.Equal(isRead, BasicStorage.LastHeartChargeTick == 7);
        // The numbers tell a loaded save from defaults: a missing DifficultyLevel is read as 0 and
        // a missing LastVisitStoryId as null, but a new player begins with 130 and "ZirizHouse".
        Assert.Equal(isRead ? 0 : 130, BasicStorage.DifficultyLevel);
        Assert.Equal(isRead ? null : "ZirizHouse", BasicStorage.LastVisitStoryId);
        if (!isRead) ExpectDamage();
    }

    [Fact]
    public void A_strange_entry_in_a_lesser_list_costs_the_rest_of_that_list_and_nothing_else()
    {
        // The 7 is no object and the 2 no string. Reading keeps what came before them, drops the
        // rest of the list, so that key 5 and 'third' are lost, and goes on with the next member.
        StartWithBody<BasicStorage>("""
            'Tutorial': ['A'], 'ReserveHeartUse': false,
            'LocalPushes': [{'Key': 4, 'Date': 0, 'StrKey': 'hearts', 'Arg1': null, 'Arg2': null}, 7, {'Key': 5}],
            'NonstopEventProgress': [], 'ReceivedNonstopEventRewards': ['first', 2, 'third'], 'BatteryPackCount': 3
            """);

        Assert.Equal([4], BasicStorage.LocalPushes.Keys);
        Assert.Equal(["first"], BasicStorage.ReceivedNonstopEventRewards);
        Assert.Equal(3, BasicStorage.BatteryPackCount);
    }

    [Fact]
    public void The_first_save_of_a_new_player_does_not_wait_for_a_busy_disk()
    {
        Start<BasicStorage>();
        // Starts as true, so the test also fails if the queued work has never run.
        var isWaitedFor = true;
        using var disk = new ManualResetEventSlim();
        // Holds up the write queue until the event is set. If SaveNow waited for the queue, Set
        // would come too late, Wait would give up after 5 seconds and the flag would stay true.
        _ = WriteQueue.Add(() => isWaitedFor = !disk.Wait(TimeSpan.FromSeconds(5)));
        BasicStorage.HeartCount = 3;
        StorageModule.SaveNow<BasicStorage>();
        disk.Set();
        // The flag may be read only after the queue is done, because the queued work is what sets
        // it.
        StorageModule.FinishSaves();
        Assert.False(isWaitedFor);
        Assert.True(File.Exists(new BasicStorage().FullPath));
    }

    [Fact]
    public void A_new_player_keeps_the_sound_of_the_device()
    {
        var module = Start<BasicStorage>();
        (BasicStorage.BGMMute, BasicStorage.HeartCount) = (true, 0);
        module.MakeDefault();
        Assert.Equal((true, 5, 1), (BasicStorage.BGMMute, BasicStorage.HeartCount, BasicStorage.RepeatStageCurrent));
        // MakeDefault leaves this static value alone, so it would otherwise carry over into other
        // tests.
        BasicStorage.BGMMute = false;
    }

    [Fact]
    public void A_new_player_has_bought_nothing_lately_and_may_have_the_first_offer()
    {
        Start<BasicStorage>();
        DateTime[] past = [BasicStorage.LastBillingTime, BasicStorage.NextSpecialOfferTime, BasicStorage.NextLimitedOfferTime, BasicStorage.LastAutoPopSpecialOfferDate];
        // The defaults lie roughly a year back from now, not at the beginning of the calendar.
        Assert.All(past, time => Assert.InRange((Time.LocalNow - time).TotalDays, 300, 400));
    }

    [Fact]
    public void A_closed_shop_takes_the_piggy_bank_out_of_the_save()
    {
        var storage = Start<BasicStorage>().Storage;
        BasicStorage.PiggyBankProductId = "pig";
        SyncReportModule.StoreEnable = false;
        storage.Save();
        // Opened again before loading, so that the empty id must come from the file and not from a
        // closed shop at loading. The switch is static and has to be put back for other tests too.
        SyncReportModule.StoreEnable = true;
        Assert.True(storage.Load());
        Assert.Equal("", BasicStorage.PiggyBankProductId);
    }

    /// <summary>
    /// Empty ids pass for the type 'Unknown', but with 'Jacket' they make the whole save damaged.
    /// </summary>
    [Theory]
    [InlineData("Unknown", true)]
    [InlineData("Jacket", false)]
    public void Clothes_without_an_id_are_damage(string type, bool isRead)
    {
        StartWithBody<CostumeStorage>($"'CollectCostumes': [{{'ItemType': '{type}', 'CharacterId': '', 'CostumeId': ''}}]");
        Assert.Equal(isRead ? 1 : 0, CostumeStorage.CollectCostumes.Count);
        if (!isRead) ExpectDamage();
    }

    [Fact]
    public void Rigs_chosen_in_the_showroom_count_once_they_are_applied()
    {
        Start<CostumeStorage>();
        CostumeStorage.Mannequins["m1"] = new() { Id = "m1", Rig = "old" };
        (CostumeStorage.OverrideMannequinRig["locked"], CostumeStorage.OverrideMannequinRig["m1"]) = ("new", "new");
        Assert.Equal("new", CostumeStorage.GetRigId("m1"));
        CostumeStorage.ApplyMannequinOverrides();
        Assert.Equal("new", CostumeStorage.Mannequins["m1"].Rig);
        Assert.Empty(CostumeStorage.OverrideMannequinRig);
        Problems.Expect("언락되지 않은 마네킹");
    }

    [Fact]
    public void The_stash_keeps_small_values_and_forgets_what_a_feature_used()
    {
        Start<StashStorage>();
        var set = new StashStorageSet();
        StashStorage.SetInt("Other", 2);
        set.SetInt("Count", -1);
        set.SetDateTime("When", new(2026, 1, 2, 3, 4, 5, DateTimeKind.Utc));
        set.SetString("Name", null);
        // Flags are read from the whole numbers: 2 is true and -1 is false, whatever default is
        // given. The default counts only for "None", which was never set.
        Assert.Equal((true, false, true), (StashStorage.GetBool("Other", false), StashStorage.GetBool("Count", true), StashStorage.GetBool("None", true)));
        Assert.Equal(new DateTime(2026, 1, 2, 3, 4, 5, DateTimeKind.Utc), set.GetDateTime("When", default));
        // A null that was set is a value of its own and wins over the default.
        Assert.Null(set.GetString("Name", "somebody"));

        // Removes what was set through this set; "Other" was set directly on the stash and stays.
        set.RemoveAll(false);
        Assert.Equal(["Other"], StashStorage.IntKeys.Keys);
        Assert.Empty(StashStorage.LongKeys);
        Assert.Empty(StashStorage.StringKeys);
    }

    /// <summary>If the game is closed a few seconds after these changes, none of them may be lost.</summary>
    [Fact]
    public void What_is_changed_through_a_storage_is_saved_by_itself()
    {
        LocalStorage[] storages = [Start<BasicStorage>().Storage, Start<CostumeStorage>().Storage, Start<StashStorage>().Storage];
        StashStorage.SetInt("gone", 1);
        CostumeStorage.Mannequins["m1"] = new() { Id = "m1", Rig = "old" };
        // Writes the state before the changes, with "gone" on disk, so that the check at the end
        // can't be met by this save.
        StorageModule.SaveAllNow();
        StorageModule.FinishSaves();

        BasicStorage.UpdateCharacterArrangementInfo("ZirizHouse", "here", new());
        CostumeStorage.OverrideMannequinRig["m1"] = "here";
        CostumeStorage.ApplyMannequinOverrides();
        StashStorage.RemoveInt("gone");
        // Four steps with an update each give the storages time to save by themselves. FinishSaves
        // then completes what was begun; no save is asked for.
        for (var second = 0; second < 4; second++)
        {
            Host.Step(1);
            GameSystem.Update();
        }
        StorageModule.FinishSaves();
        // The first two files must have got "here", and the third must have lost "gone".
        Assert.Equal([true, true, false], storages.Select(storage => File.ReadAllText(storage.FullPath)).Select(text => text.Contains("here") || text.Contains("gone")));
    }

    [Fact]
    public void The_stash_clears_away_what_older_games_kept()
    {
        StartWithBody<StashStorage>("'IntKeys': [{'Key': 'IsBonusMoveAvailableOnMain', 'Value': 1}, {'Key': 'a', 'Value': 1}, {'Key': 'a', 'Value': 2}]");
        // The retired key is dropped while loading, and of two entries with the same key the later
        // one wins.
        Assert.Equal([new("a", 2)], StashStorage.IntKeys);
    }

    /// <summary>
    /// The old id in a save answers to both names, but the new id in a save doesn't answer to the
    /// old one.
    /// </summary>
    [Theory]
    [InlineData("Story03", "MarinaBeach", true)]
    [InlineData("Story03", "Story03", true)]
    [InlineData("MarinaBeach", "MarinaBeach", true)]
    [InlineData("MarinaBeach", "Story03", false)]
    [InlineData("MarinaBeach", "", false)]
    public void A_region_unlocked_under_its_old_id_is_unlocked(string saved, string asked, bool isUnlocked)
    {
        Start<StoryStorage>();
        StoryStorage.UnlockedEpisodes.Add(saved);
        StoryStorage.CharacterUnlockInfos[saved] = ["kayla"];
        Assert.Equal(isUnlocked, StoryStorage.CheckRegionUnlocked(asked));
        Assert.Equal(isUnlocked, StoryStorage.CheckCharacterUnlocked(asked, "kayla"));
        Assert.False(StoryStorage.CheckCharacterUnlocked(asked, "nobody"));
        // Without a region the character is looked for in whatever is unlocked, so "kayla" is
        // found even in the cases where the asked region isn't.
        Assert.Equal((true, false), (StoryStorage.CheckCharacterUnlocked("kayla"), StoryStorage.CheckCharacterUnlocked("nobody")));
    }

    [Fact]
    public void Changes_of_the_town_under_the_old_id_come_first()
    {
        Start<StoryStorage>();
        PropChangeData first = new(), second = new(), other = new();
        StoryStorage.PropChangeHistory["ZirizHouse"] = [second];
        // Added last but expected first: the order comes from the ids, not from the order of
        // adding. The garden's id merely begins with the same text and must not be mixed in.
        StoryStorage.PropChangeHistory["Story01"] = [first];
        StoryStorage.PropChangeHistory["ZirizHouse_Garden"] = [other];
        Assert.Equal([first, second], StoryStorage.GetPropChangeHistory("ZirizHouse"));
        Assert.Equal([other], StoryStorage.GetPropChangeHistory("ZirizHouse_Garden"));
        Assert.Empty(StoryStorage.GetPropChangeHistory(null));
    }

    [Fact]
    public void The_story_begins_where_the_first_character_lives()
    {
        StartWithBody<StoryStorage>("'CurrentAreaNumber': 1, 'CurrentDayNumber': 1, 'CompletedDayQuests': [], 'CurrentQuests': [], "
            + "'ReceivedRewards': [], 'UnlockedEpisodes': [], 'SeenCutscenes': []");
        // Nothing in the save unlocks "ziriz", so the answer comes from the code. It holds for the
        // character alone and doesn't unlock the region.
        Assert.True(StoryStorage.CheckCharacterUnlocked("ZirizHouse", "ziriz"));
        Assert.False(StoryStorage.CheckRegionUnlocked("ZirizHouse"));
    }
}
