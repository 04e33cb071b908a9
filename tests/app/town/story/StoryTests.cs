/*
 * Checks the story list and what surrounds it: which quests are open, what they cost, what an
 * episode or chapter still owes at its end, and which group of quests a player gets. Most tests
 * fill in the progress, the account or a table row first and then enter the town, because the
 * arrival and the opening of the list work from that state. Afterwards they compare the stored
 * story with what the screen shows. Some start one of the story's routines as a chore and press
 * keys until it ends. Quest ids carry chapter, episode and number, so q012001 is the first quest
 * of 1-2.
 */
namespace Tessaly.Tests;

public class StoryTests : RunningStory
{
    /// <summary>
    /// After q011004 two quests open together, at 70 percent. With q011005 done as well only
    /// q011006 remains, at 80. A finished episode is still at 100 when the next one's first quest
    /// is already open, and the count falls to 0 once that quest is done. After q032005 nothing is
    /// left to open.
    /// </summary>
    [Theory]
    [InlineData("q011001", "1-1", "q011002", 30)]
    [InlineData("q011004", "1-1", "q011005 q011006", 70)]
    [InlineData("q011005", "1-1", "q011006", 80)]       // the next one waits for both
    [InlineData("q011008", "1-2", "q012001", 100)]
    [InlineData("q012001", "1-2", "q012002", 0)]        // the opening quest does not count
    [InlineData("q013005", "2-1", "q021001", 100)]
    [InlineData("q021002", "2-1", "q021003 q021004", 20)]
    [InlineData("q032005", "3-2", "", 100)]
    public void Opening_the_list_brings_the_quests_that_are_due(string done, string episode, string open, int percent)
    {
        QuestsLine.ClearQuestsUpTo(done);
        Arrive();
        OpenList();
        Assert.Equal((episode, open, percent), (StoryValues.Episode(), string.Join(' ', StoryStorage.CurrentQuests), List.ProgressStatus));
        // An empty string means that no quest is open, and only then does the list show its layout
        // for completion.
        Assert.Equal((open == "", true), (RunningGame.Shows("TodoList/CompleteLayout"), RunningGame.Shows("PlayerStatusCanvas/StarStatus")));
        // The gift box shows until the episode in the list is complete.
        Assert.Equal(percent < 100, RunningGame.Shows("TownStoryDialogV2/GiftBox"));
    }

    [Fact]
    public void The_star_counter_stands_beside_the_title_of_the_list_in_a_narrow_window()
    {
        QuestsLine.ClearQuestsUpTo("q011004");
        Game.Resize(1120, 720);
        Arrive();
        OpenList();
        Game.Frames(60);
        var title = SceneNodeEx.Find<RectTransform>("TownStoryDialogV2/TitleTab")!;
        // The star's bounds are converted into the coordinates of the title, since the two lie on
        // different canvases and their own numbers can't be compared. The star's left edge must
        // then lie to the right of the title's right edge.
        var star = RectUtility.BoundsIn(SceneNodeEx.Find<RectTransform>("PlayerStatusCanvas/StarStatus/Image")!, title);
        Assert.True(star.Min.X > title.Rect.xMax, $"{star.Min.X} lies on {title.Rect}");
    }

    [Theory]
    [InlineData("q011008", true)]       // an episode waits to be begun
    [InlineData("q011004", false)]
    public void The_mark_of_the_story_button_goes_with_the_first_look_unless_an_episode_waits(string done, bool stays)
    {
        QuestsLine.ClearQuestsUpTo(done);
        Arrive();
        UntilFree();
        // The mark is there on arrival in both rows. The difference shows only after the list has
        // been opened and closed once.
        Assert.True(RunningGame.Shows("StoryQuest/NewMark"));
        OpenList();
        Game.Press(KeyCode.Escape);
        UntilFree();
        Assert.Equal(stays, RunningGame.Shows("StoryQuest/NewMark"));
    }

    [Theory]
    [InlineData("q011006", true)]       // the next one brings a jacket or pants
    [InlineData("q011001", false)]
    public void The_list_shows_the_clothes_that_a_quest_brings(string done, bool hasClothes)
    {
        QuestsLine.ClearQuestsUpTo(done);
        Arrive();
        OpenList();
        Game.Frames(120);
        // Both pictures are expected together or not at all, because the quest offers a choice
        // between two pieces.
        Assert.Equal((hasClothes, hasClothes), (RunningGame.Shows("TodoList/RewardBg1/rewardImage"), RunningGame.Shows("TodoList/RewardBg2/rewardImage")));
    }

    [Fact]
    public void A_quest_that_is_not_open_costs_nothing()
    {
        SetAccount(stage: 30, stars: 5);
        Arrive();
        // Nothing has been cleared, so q012002 isn't among the current quests. Had the price been
        // taken before that check, 3 of the 5 stars would be left.
        Chore.Execute(Story.ClearQuest("q012002", cost: 2));
        Game.Problems.Expect("CurrentQuests에 존재하지 않는");
        Assert.Equal(5, SyncResources.Star);
        Assert.Empty(StoryStorage.CompletedDayQuests);
    }

    [Fact]
    public void Without_enough_stars_the_list_offers_a_stage()
    {
        QuestsLine.ClearQuestsUpTo("q011005");
        // One star is less than the next quest costs. Closing the dialog leads back to a list that
        // can be closed, while OK leaves the list for the dialog of a stage. The star must not be
        // spent in either case.
        SetAccount(stage: 7, stars: 1);
        Arrive();
        OpenList();
        Game.Click("TodoList/StartStoryQuest");
        Game.Click("NeedStarDialog/CloseButton");
        Assert.True(List.IsClosable());
        Game.Click("TodoList/StartStoryQuest");
        Game.Click("NeedStarDialog/OkButton");
        Game.Until(() => RunningGame.Shows("StagePrepareDialog"), "waiting for the stage's dialog");
        Assert.Equal((1, false), (SyncResources.Star, List.IsActive));
    }

    [Fact]
    public void A_step_that_fails_after_a_quest_gives_the_town_back()
    {
        SkipScenesOf("q011001");
        SetAccount(stage: 30, stars: 1);
        Arrive();
        OpenList();
        Game.Click("TodoList/StartStoryQuest");

        // Makes the search for new quests fail, which is the last step.
        GameDB.QuestTable.Find("q011002")!.UnlockCondition = null!;
        UntilFree();
        Game.Problems.Expect(nameof(NullReferenceException));
        // The star is spent and the quest counts as completed, although the search for new quests
        // failed afterwards. The failure must not undo the quest or keep the town blocked.
        Assert.Equal((0, 1), (SyncResources.Star, StoryStorage.CompletedDayQuests.Count));
    }

    [Theory]
    [InlineData("q012005", false, "EpisodeClearDialog/Notice")]     // before the list has moved on
    [InlineData("q012005", true, "EpisodeClearDialog/Notice")]
    [InlineData("q013005", true, "ChapterClearDialog/CancelButton")]
    public void What_an_episode_still_owes_comes_on_arrival(string done, bool hasMovedOn, string owed)
    {
        QuestsLine.ClearQuestsUpTo(done);
        BasicStorage.IsEvaluated = true;
        // A copy, because the stored list may lose its last entry below and is compared with this
        // one at the end.
        var gifts = StoryStorage.ReceivedRewards.ToList();
        var cards = StoryStorage.StoryClearInfo.Count;
        // Makes one thing owed. If the progress holds cards of finished chapters, these are
        // removed. Otherwise the last gift is taken away, as if it had not been received.
        if (cards > 0) StoryStorage.StoryClearInfo.Clear();
        else StoryStorage.ReceivedRewards.Remove(gifts[^1]);
        if (hasMovedOn) new StoryQuest().ProcessCompleteCurrentEpisode();
        // Read only after the list may have moved on, so that the comparison covers just what the
        // arrival itself pays.
        var coins = SyncResources.Coin;

        new AppStateModule.StartTownCall().Dispatch();
        Game.Until(() => RunningGame.Shows(owed) && BackKeyModule.IsBackKeyEnable(), "waiting for " + owed);
        Game.Press(KeyCode.Escape);
        UntilFree();
        Assert.Equal(gifts, StoryStorage.ReceivedRewards);
        // A gift that is made up for brings 100 coins. A card only has to be shown again and
        // recorded, so there the coins stay as they were.
        Assert.Equal((cards, cards > 0 ? coins : coins + 100), (StoryStorage.StoryClearInfo.Count, SyncResources.Coin));
    }

    [Theory]
    [InlineData(960, 720)]
    [InlineData(1680, 720)]
    public void A_chapters_card_covers_windows_of_any_shape(int width, int height)
    {
        Game.Resize(width, height);
        Arrive();
        UntilFree();
        ChapterClearDialog.Show(GameDB.ChapterTable.Rows[0].Id);
        Game.Until(() => RunningGame.Shows("ChapterClearDialog/CancelButton"), "waiting for the card");
        Game.Frames(2);
        var card = PlayTarget.Find("ChapterClearDialog/CancelButton")!.Transform.Parent!;
        var picture = (RectTransform)card.GetChild(0);
        // What the scaled picture has beyond its card on each axis: 0 is an exact fit, and less
        // than -0.1 means a bare strip. The horizontal scale is used for both axes.
        var rest = picture.Rect.Size * picture.LocalScale.X - ((RectTransform)card).Rect.Size;
        Assert.True(rest is { X: > -0.1f, Y: > -0.1f }, $"{rest} of the window is bare");
    }

    [Fact]
    public void An_episodes_end_shows_only_the_clothes_that_were_chosen()
    {
        Arrive();
        var scene = TownCutsceneData.Load(StoryQuest.GetClearCutscenes("q012005")[0])!;
        var choice = scene.GetActionList().OfType<TownCutsceneRewardAction>().Single().RewardInfo!;
        // Takes the second piece on offer, so that a result which merely returns the first one
        // would fail. Only this piece is put into the collection.
        var chosen = choice.GetRewardItems()[1];
        CostumeStorage.CollectCostumes.Add(chosen);
        Assert.Equal([chosen], EpisodeClearDialog.CostumesOf(chapter: 1, episode: 2));
    }

    [Fact]
    public void An_episode_begins_with_full_lives_however_soon_escape_is_pressed()
    {
        Arrive();
        Heart.Use(3);
        var start = Chore.Execute(Story.ShowEpisodeStartDialog());
        Game.Until(() => RunningGame.Shows("EpisodeStartDialog"), "waiting for the dialog");
        // Presses Escape over and over while the routine runs, at most 600 times, so that a dialog
        // that can't be left fails the test and doesn't hang it.
        for (var i = 0; i < 600 && start.IsExecuting; i++) Game.Press(KeyCode.Escape);
        Assert.Equal((true, 5), (start.IsDone, Heart.CurrentState.Count));
        // The canvas of the dialogs must be back at its order of 50 even if the dialog was cut
        // short.
        Assert.Equal(50, SceneNodeEx.Find<Canvas>("UIRoot/DialogCanvas")!.SortingOrder);
    }

    [Fact]
    public void The_lives_of_an_episode_fly_to_their_counter_which_then_goes_on_counting()
    {
        Arrive();
        Heart.Use(3);
        var start = Chore.Execute(Story.ShowEpisodeStartDialog());
        var counter = EntitySystem.Get<HeartStatus>()!;
        // Three of five lives are used, so the counter starts at 2. It must reach 5 while the
        // dialog still shows its caption.
        Assert.Equal(2, counter.HeartState.Count);
        Game.Until(() => RunningGame.Shows("EpisodeStartDialog/Caption"), "waiting for the lives");
        Assert.Equal(5, counter.HeartState.Count);
        for (var i = 0; i < 600 && start.IsExecuting; i++) Game.Press(KeyCode.Escape);
        Heart.Use(1);
        // Using one more life has to bring the counter from 5 to 4. A counter that kept the value
        // set for the flight would stay at 5.
        Assert.Equal(4, counter.HeartState.Count);
    }

    [Fact]
    public void A_card_without_a_picture_can_still_be_left()
    {
        Arrive();
        // No template has this name, so loading the picture fails. The row is changed after the
        // arrival, just before the card is asked for.
        GameDB.ChapterTable.Find("chapter1")!.EndingTemplate = "Lost";
        var card = Chore.Execute(Story.ShowChapterClearDialog(chapterNumber: 1));
        Game.Until(() => RunningGame.Shows("ChapterClearDialog") && BackKeyModule.IsBackKeyEnable(), "waiting for the card");
        Game.Click("ChapterClearDialog/CancelButton");
        Assert.NotEmpty(Game.Problems.Take());
        Assert.True(card.IsDone);
        UntilFree();
    }

    [Theory]
    [InlineData(true, "", "group_2_2_b", "q022101")]
    [InlineData(false, "", "default", "q022001")]
    [InlineData(true, "XX", "default", "q022001")]
    public void A_quest_group_is_for_its_players_and_for_good(bool isDigitListed, string country, string group, string firstQuest)
    {
        var row = GameDB.QuestGroupTable.Find("group_2_2_b")!;
        // The first row lists the last character of the player's own number and no country, which
        // fits. The second lists a character that doesn't match, and the third adds a country that
        // isn't the player's, so both get the default group.
        row.LastQosnDigit = [isDigitListed ? GameSystem.FindModule<LuskModule>()!.Qosn[^1..] : "x"];
        row.CountryCode = country == "" ? [] : [country];
        QuestsLine.ClearQuestsUpTo("q021005");
        Arrive();
        OpenList();

        // The conditions change after the group has been chosen, and the group is then decided
        // once more. The first choice must hold, whether it was the special group or the default.
        row.LastQosnDigit = row.CountryCode = [];
        row.EntryEndTime = isDigitListed ? default : row.EntryEndTime;
        GameSystem.FindModule<QuestGroupModule>()!.DecideQuestGroup(chapterNumber: 2, episodeNumber: 2);
        StoryQuestDB.Reload();
        new ServerModule.Opened().DispatchTo(GameSystem.FindModule<QuestGroupModule>()!);
        // The indexes start at 0, so [1][1] is chapter 2, episode 2. The reloaded quest data must
        // contain the quests of the chosen group at the same place, or the current quest could not
        // be found.
        Assert.Equal(group, StoryStorage.QuestGroups.Raw[1][1]);
        Assert.Equal([firstQuest], StoryStorage.CurrentQuests);
        Assert.Contains(firstQuest, StoryQuestDB.Data[1][1].Keys);
    }

    [Fact]
    public void A_quest_group_holds_without_a_login()
    {
        QuestsLine.ClearQuestsUpTo("q021005");
        // The group is written straight into the storage, at the indexes of chapter 2, episode 2,
        // and the server's message is not sent. The list must still follow the group's own quests,
        // from q022101 to q022103.
        StoryStorage.QuestGroups.Add(1, 1, "group_2_2_b");
        StoryStorage.CurrentDayNumber = 2;
        StoryStorage.CompletedDayQuests.Clear();
        StoryStorage.CompletedDayQuests.Add("q022101");
        Arrive();
        OpenList();
        Assert.Equal(["q022103"], StoryStorage.CurrentQuests);
    }

    [Fact]
    public void A_developer_jumps_to_a_quest_with_all_that_leads_to_it()
    {
        Arrive();
        Story.JumpTo(GameDB.QuestTable.Find("q013004")!);
        // Only the quests of the same episode are listed as completed, while the scenes of earlier
        // episodes count as seen too. The scene tc_st01e03s04 must stay unseen, so that it can
        // still play.
        Assert.Equal(["q013001", "q013002", "q013003"], StoryStorage.CompletedDayQuests);
        Assert.Equal(["q013004"], StoryStorage.CurrentQuests);
        Assert.Superset(new HashSet<string> { "tc_st01e02s05", "tc_st01e03s03" }, StoryStorage.SeenCutscenes.ToHashSet());
        Assert.DoesNotContain("tc_st01e03s04", StoryStorage.SeenCutscenes);
    }
}
