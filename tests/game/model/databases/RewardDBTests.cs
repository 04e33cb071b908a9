/*
 * Tests how reward texts and table rows become items, for finished episodes and for events. The
 * first test calls the two text readers directly. The others fill a table, load GameDB and only
 * then call Load of the reward class, which builds its data from the loaded rows.
 */
namespace Varnok.Tests;

public sealed class RewardDBTests : IDisposable
{
    readonly DataContent content = new();

    public void Dispose() => content.Dispose();

    /// <summary>
    /// The number after the underscore is the count, and without a usable one the count is 1, as
    /// for Eraser_many_5. Upper and lower case don't matter. Each reader takes only certain types:
    /// SeasonCoin is refused for an episode but not for an event, and Heart for both.
    /// </summary>
    [Theory]
    [InlineData("Eraser", "Eraser 1", "Eraser 1")]
    [InlineData("eraser_3", "Eraser 3", "Eraser 3")]
    [InlineData("Eraser_many_5", "Eraser 1", "Eraser 1")]
    [InlineData("SeasonCoin_5", "", "SeasonCoin 5")]
    [InlineData("Heart_1", "", "")]
    [InlineData("Erasor_3", "", "")]
    public void Item_texts_give_what_their_table_grants(string text, string ofEpisode, string ofEvent)
    {
        Assert.Equal(ofEpisode, string.Concat(ClearRewardDB.ReadItemReward("row", [text]).Select(item => $"{item.Type} {item.Count}")));
        Assert.Equal(ofEvent, string.Concat(EventRewardDB.ReadServerItemReward("row", [text]).Select(item => $"{item.Type} {item.Count}")));
        // A reader that refuses a text also reports it, so the report must be expected here.
        if (ofEpisode == "") content.Problems.Expect("ClearReward");
        if (ofEvent == "") content.Problems.Expect("EventReward");
    }

    [Fact]
    public void An_event_takes_its_own_reward_before_that_of_its_type()
    {
        content.Rows("EventReward", "EventId,Kind,ServerItem,CostumeItem", "r1,Fair_Default,1,Eraser,", "r2,fair2026,2,Hammer,Jacket/ziriz/coat");
        Assert.True(content.Load());
        EventRewardDB.Load();
        // For kind 1 the event has no row, so the row of its type with _Default steps in. Kind 2
        // has a row of its own. Kind 3 has neither, and an empty reward without an id comes back
        // instead of an error.
        Assert.Equal("Fair_Default", EventRewardDB.Get("fair2026", "Fair", 1).EventId);
        Assert.Equal(new CostumeItem(CostumeItemType.Jacket, "ziriz", "coat"), Assert.Single(EventRewardDB.Get("fair2026", "Fair", 2).CostumeItems!));
        Assert.Null(EventRewardDB.Get("fair2026", "Fair", 3).Id);
    }

    [Fact]
    public void An_episode_without_a_reward_has_no_id_and_coins_are_shown_first()
    {
        content.Rows("ClearReward", "ChapterNum,EpisodeNum,Coin,Item", "r,1,3,50,Eraser_2");
        Assert.True(content.Load());
        ClearRewardDB.Load();
        // The only row is for episode 3, so the list is filled up with empty rewards for episodes
        // 1 and 2. An episode's index is therefore its number less one.
        Assert.Equal([null, null, "r"], ClearRewardDB.Data[0].Select(reward => reward.Id));
        Assert.Equal([(ServerItemType.Coin, 50), (ServerItemType.Eraser, 2)], ClearRewardDB.ConvertToServerItems(ClearRewardDB.Data[0][2]).Select(item => (item.Type, item.Count)));
        // An empty reward, such as one of those fillers, can be converted too and gives no items.
        Assert.Empty(ClearRewardDB.ConvertToServerItems(default));
    }
}
