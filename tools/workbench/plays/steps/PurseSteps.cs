using System.Collections;

namespace Workbench;

/// <summary>The steps that show counters, rewards and arrivals without the screens from which they usually come.</summary>
static class PurseSteps
{
    /// <summary>"title": returns to the title, whatever is open. A new arrival takes less time this way than after a restart.</summary>
    [PlayStep("title")]
    static PlayAction Title(PlayLine line) => line.Bare(GoToTitle);

    /// <summary>"counters Default,EventTicket": shows only these counters in the status bar, with an event that ends in a day.</summary>
    [PlayStep("counters")]
    static PlayAction Counters(PlayLine line)
    {
        if (!Enum.TryParse(line.Rest, out StatusType shown)) throw line.Wants("names of StatusType, joined by commas");
        var call = new PlayerStatus.SetVisibleCall { Tag = nameof(PurseSteps), VisibleStatus = StatusType.None, ForcedVisibleStatus = shown };
        return _ => PlayRoutine.Once(() =>
        {
            new EventTimeStatus.SetEventInfoCall { EventInfo = new() { Id = "Play", IsClockTime = true, End = TimeModule.Now().AddDays(1) } }.Dispatch();
            call.Dispatch();
        });
    }

    /// <summary>"reward Hammer_1 Jacket/ziriz/f_jacket_03": gives these items, and shows them in the reward dialog.</summary>
    [PlayStep("reward")]
    static PlayAction Reward(PlayLine line) => _ => PlayRoutine.Once(() =>
    {
        var words = line.Words.ToLookup(word => word.Contains(CostumeItem.SEPARATOR));
        var reward = new EventRewardDB.Item
        {
            Id = "Play",
            ServerItems = EventRewardDB.ReadServerItemReward("Play", [.. words[false]]),
            CostumeItems = EventRewardDB.ReadCostumeItemReward("Play", [.. words[true]]),
        };
        GameSystem.FindModule<SyncReportModule>()!.GainEventReward(reward.Id, reward);
        RewardDialog.Show(reward, I18N.GetText("desc_welcomBack_01"), I18N.GetText("btn_receive"), DialogOptions.AutoClose);
    });

    /// <summary>"bubble X Y [Side]": shows a reward bubble that points at that place of a picture of 1280 x 720.</summary>
    [PlayStep("bubble")]
    static PlayAction Bubble(PlayLine line)
    {
        if (line.Words is not [var first, var second, .. var more] || !float.TryParse(first, out var x) || !float.TryParse(second, out var y)
            || more is not ([] or ["Side"]))
            throw line.Wants("X Y, and perhaps 'Side'");
        var style = more is [] ? RewardBubble.Style.Upper : RewardBubble.Style.Side;
        return _ => PlayRoutine.Once(() =>
        {
            var canvas = SceneNodeEx.Find<RectTransform>("UIRoot/DialogCanvas")!;
            var (min, max) = (RectTransformEx.GetWorldCornerMin(canvas), RectTransformEx.GetWorldCornerMax(canvas));
            RewardBubble.Show(new()
            {
                Items = [new(RewardBubble.ItemType.Coin, 200), new(RewardBubble.ItemType.InfiniteCube, 30), new(RewardBubble.ItemType.Eraser, 1)],
                Position = min + (max - min) * new Vector3(x / PlayTarget.PICTURE_WIDTH, 1 - y / PlayTarget.PICTURE_HEIGHT, 0),
                Style = style,
                Text = I18N.GetText("title_reward"),
            });
        });
    }

    static IEnumerator GoToTitle(PlayRunner play)
    {
        new AppStateModule.ExitCall { ForceToReturnTitle = true }.Dispatch();
        yield return play.Until(() => GameSystem.FindModule<AppStateModule>()!.CurrentState == AppStateModule.State.Title, "the title does not come");
    }
}
