/*
 * Turns a day number into the items of its gift and draws them into that day's slot. SetupSlot
 * runs for one day at a time and takes its items from GetRewardItems. The closing animation asks
 * the same method for today's costume, so the slot and the animation agree on which costumes have
 * become coins. The look of a slot follows from comparing its day with LastRewardDayNumber.
 */
namespace Varnok;

// The part of the dialog that fills the slot of each day.
public partial class DailyRewardDialog
{
    /// <summary>The coins that replace a costume which the player got in an earlier run of these days.</summary>
    const int COINS_FOR_A_COSTUME = 100;

    static readonly Color32 pastRim = new(0x6B, 0x5D, 0x84), costumeRim = new(0x35, 0x1E, 0x70), plainRim = new(0x6E, 0x3F, 0x22);

    [Managed] readonly List<Chore> thumbnailChores = [];

    /// <summary>Finds the picture of an item's kind in a slot; null when the dialog has none.</summary>
    public static Transform? FindView(Transform rewardTr, ServerItemType type) =>
        rewardTr.FindChildByExactPath($"{(ServerItemTypeUtil.IsServerOnlyType(type) ? ServerItemType.Coin : type)}");

    /// <summary>
    /// Builds a new list, so the removal below leaves the table's row whole; a day without a row
    /// gives an empty list.
    /// </summary>
    public List<ServerItem> GetRewardItems(int day)
    {
        var row = RewardType == DailyRewardType.FirstDailyReward ? GameDB.GetFirstDailyRewardItems(day) : GameDB.GetBasicDailyRewardItems(RewardTable, day);
        List<ServerItem> items = row == null ? [] : [.. row.Values];
        // With 3 as the past day, days 1 to 3 go on to the replacement and day 4 returns here;
        // with -1 every slot's day does.
        if (day > RewardDayNumberInPast) return items;
        items.RemoveAll(item => item.Type is ServerItemType.EventTicket or ServerItemType.SeasonCoin);
        return items.ConvertAll(item => item.Type == ServerItemType.Costume ? ServerItem.NewFreeCoin(COINS_FOR_A_COSTUME) : item);
    }

    void SetupSlot(Transform slotTr, int day)
    {
        var items = GetRewardItems(day);
        var isPast = day < LastRewardDayNumber;
        var bringsCostume = !isPast && items.Exists(item => item.Type == ServerItemType.Costume);
        slotTr.LocalScale = Vector3.One;
        slotTr.SetChildActiveByName("Day", day != LastRewardDayNumber);
        slotTr.SetChildActiveByName("Today", day == LastRewardDayNumber);
        // Stays hidden until InAnimation reveals it on today's slot.
        slotTr.SetChildActiveByName("Check", active: false);
        // If day 3 was just granted, days 1 and 2 are done, 4 lies open, and 5 onwards are
        // covered.
        slotTr.SetChildActiveByName("Cover", day > LastRewardDayNumber + 1);
        slotTr.SetChildActiveByName("Done", isPast);
        slotTr.SetChildActiveByName("DoneCheck", isPast);
        foreach (var effect in slotTr.FindChilds<UIEffect>()) effect.Enabled = isPast;
        foreach (var selector in slotTr.FindChilds<ImageSelector>()) selector.SetActive(bringsCostume);
        foreach (var rim in slotTr.FindChilds<TextOutline>()) rim.Color = isPast ? pastRim : bringsCostume ? costumeRim : plainRim;
        TextExForLocalize.SetText(slotTr.FindChildByPath<Text>("Day/Text")!, I18N.GetFormatText("label_dayNumber", day));

        var rewardTr = slotTr.FindChildByName("Reward")!;
        // FlightsOfToday takes the active views as today's gift, so views without an item must
        // stay hidden.
        rewardTr.SetChildrenActive(false);
        foreach (var item in items)
            if (FindView(rewardTr, item.Type) is { } view) UpdateRewardItemView(view, item);
            else LogSystem.Error($"보상 타입 {item.Type}에 대한 오브젝트를 찾을 수 없음");
    }

    void UpdateRewardItemView(Transform view, ServerItem item)
    {
        view.SetActive(true);
        if (item.Type != ServerItemType.Costume) TextExForLocalize.SetText(view.FindChildByName<Text>("Text")!, ItemAmount.Of(item.Type, item.Count));
        else thumbnailChores.Add(Chore.Execute(CostumeThumbnailModule.ShowOn(view.FindChildByName<Image>("Image")!, CostumeItem.FromUniqueKey(item.Desc!))));
    }
}
