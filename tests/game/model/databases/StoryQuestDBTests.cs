/*
 * Tests how quests are sorted into chapters and episodes, what they cost in total and when an
 * episode is done. The constructor fills the Quest and QuestGroup tables, loads GameDB and then
 * has StoryQuestDB build its data from them, in this order. All tests share these six rows, so a
 * change to one row can alter the numbers expected elsewhere.
 */
using Varnok.Model;

namespace Varnok.Tests;

public sealed class StoryQuestDBTests : IDisposable
{
    readonly DataContent content = new();

    public StoryQuestDBTests()
    {
        // The costs are powers of two, so a sum shows exactly which quests went into it. Quest f
        // belongs to the group winter and stays out of the episodes until that group is chosen.
        // Chapter 2 has no quest for its second episode.
        content.Rows("Quest", "ChapterNum,EpisodeNum,Cost,QuestGroupId,UnlockCondition,Icon,IsEpisodeFirst,Desc_English",
            "a,1,1,1,,,quest_top,,",
            "b,2,1,2,default,,quest_cleaning,,",
            "c,2,3,4,,,quest_conversation,True,Talk",
            "d,2,3,8,,c,quest_conversation,,",
            "e,2,3,16,,c|d,quest_hair,,",
            "f,2,1,32,winter,,quest_hair,,");
        content.Rows("QuestGroup", "ChapterNum,EpisodeNum", "winter,2,1");
        Assert.True(content.Load());
        StoryQuestDB.Reload();
    }

    public void Dispose() => content.Dispose();

    [Fact]
    public void Quests_stand_in_their_episode_and_a_group_takes_its_place()
    {
        // The episode without quests still has its place, so that an index always fits the episode
        // number.
        Assert.Equal(["1:a", "1:b", "2:", "3:c d e"], Episodes());
        // The default group is already in place and an unknown group has no row, so neither call
        // changes anything.
        StoryQuestDB.OverrideDataByQuestGroup("default");
        StoryQuestDB.OverrideDataByQuestGroup("summer");
        Assert.Equal(["1:a", "1:b", "2:", "3:c d e"], Episodes());

        var groups = new Dictionary<int, int, string>();
        // The keys count from zero: 1 and 0 mean chapter 2, episode 1. There f replaces b, and
        // Reload takes the override back.
        groups.Add(1, 0, "winter");
        StoryQuestDB.OverrideDataByQuestGroup(groups);
        Assert.Equal(["1:a", "1:f", "2:", "3:c d e"], Episodes());
        StoryQuestDB.Reload();
        Assert.Equal(["1:a", "1:b", "2:", "3:c d e"], Episodes());

        static IEnumerable<string> Episodes() =>
            StoryQuestDB.Data.SelectMany(chapter => chapter.Select((episode, index) => $"{index + 1}:{string.Join(' ', episode.Keys)}"));
    }

    /// <summary>
    /// Quests of earlier episodes count even where no condition names them: c has none, yet costs 1
    /// + 2 + 4 = 7. For e all five add up to 31, and f with its 32 is never part of it.
    /// </summary>
    [Theory]
    [InlineData("a", 1)]
    [InlineData("c", 1 + 2 + 4)]
    [InlineData("e", 1 + 2 + 4 + 8 + 16)]       // c counts once, though d needs it too
    [InlineData("nothing", -1)]
    public void Stars_add_up_to_the_quest(string id, int expected)
    {
        Assert.Equal(expected, StoryQuestDB.CalcCostSum(id));
        // An unknown id gives -1 and is also reported by name.
        if (expected < 0) content.Problems.Expect(id);
    }

    /// <summary>The player is in the third episode of the second chapter, whose quests c, d and e cost 4, 8 and 16 stars.</summary>
    [Theory]
    [InlineData("a", "", true)]
    [InlineData("b", "", true)]
    [InlineData("c", "c d", false)]
    [InlineData("c", "c d e", true)]
    [InlineData("later", "c d e", false)]
    public void An_episode_is_completed_with_its_last_quest(string quest, string cleared, bool isCompleted)
    {
        (StoryStorage.CurrentAreaNumber, StoryStorage.CurrentDayNumber) = (2, 3);
        // Splitting an empty text gives one empty id, which matches no quest. So a and b count as
        // completed only because their episodes lie before the current one.
        StoryStorage.CompletedDayQuests.AddRange(cleared.Split(' '));
        // The id "later" isn't in the table, so this row stands for an episode after the current
        // one, which isn't completed whatever was cleared.
        var row = GameDB.QuestTable[quest] ?? new QuestRow { ChapterNum = 3, EpisodeNum = 1 };
        Assert.Equal(isCompleted, StoryStorage.IsEpisodeCompleted(row));
    }

    /// <summary>
    /// Quests c and d have the same icon. c is marked as the first of its episode, and this goes
    /// before the icon.
    /// </summary>
    [Theory]
    [InlineData("a", QuestType.Costume)]
    [InlineData("b", QuestType.Cleaning)]
    [InlineData("c", QuestType.NewEpisode)]
    [InlineData("d", QuestType.Conversation)]
    [InlineData("e", QuestType.Cosmetic)]
    public void The_icon_tells_what_a_quest_is_about(string id, QuestType expected) => Assert.Equal(expected, StoryQuestDB.GetQuestType(GameDB.QuestTable[id]!));

    [Fact]
    public void A_description_falls_back_to_English_and_then_to_the_id()
    {
        I18N.Code = LangCode.ZH_TW;
        // Only c has an English text, and no row has one for the chosen language. So c falls back
        // once, and d down to its id.
        Assert.Equal(("Talk", "d"), (StoryQuestDB.GetLocalizedDesc(GameDB.QuestTable["c"]!), StoryQuestDB.GetLocalizedDesc(GameDB.QuestTable["d"]!)));
    }
}
