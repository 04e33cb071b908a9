/*
 * Tests the event tickets: the machine that grants them, the miles gained by using them, and the
 * balance between tickets earned and prices. Grants are followed through the requests in
 * SyncStorage and through skipped time, while miles are set directly in the user record. The last
 * test plays nothing and sums over the loaded tables.
 */
using Varnok.Protocol;

namespace Tessaly.Tests;

public sealed class TicketTests : RunningWardrobe
{
    const int FIRST_REMINDER = 2001;

    static TicketMachineModule Machine => GameSystem.FindModule<TicketMachineModule>()!;
    static RunwayMileage Mileage => GameSystem.FindModule<RunwayMileage>()!;

    [Fact]
    public void Free_grants_come_every_eight_hours_and_adverts_count_by_themselves()
    {
        // Before stage 18 is won the machine gives nothing, so this check has to come before the
        // win.
        Assert.False(Machine.TryReceiveTicket(adReward: false));
        AccountLine.Win(stage: 18);
        Assert.Equal("ticketMachine_1", Grant(adReward: false));
        Assert.Contains(FIRST_REMINDER, BasicStorage.LocalPushes.Keys);
        // One second before the eight hours are over, a free grant is refused while two adverts
        // pay as numbers 1 and 2. One second later the free grant is number 2, so adverts have not
        // moved its count.
        Time.Skip(TimeSpan.FromHours(8) - TimeSpan.FromSeconds(1));
        Assert.Equal(["", "ticketMachineAd_1", "ticketMachineAd_2"], [Grant(adReward: false), Grant(adReward: true), Grant(adReward: true)]);
        Time.Skip(TimeSpan.FromSeconds(1));
        Assert.Equal("ticketMachine_2", Grant(adReward: false));

        // The reward id is read from the last request only after a success. After a refusal, the
        // last request would be that of an earlier grant.
        static string? Grant(bool adReward) =>
            Machine.TryReceiveTicket(adReward) ? SyncStorage.Requests.OfType<EventRewardedReq>().Last().RewardId : "";
    }

    [Fact]
    public void A_machine_without_tickets_puts_on_no_show()
    {
        AccountLine.Win(stage: 18);
        // Empties the reward in the loaded table before the dialog opens, so that the machine has
        // nothing to hand out.
        EventRewardDB.Get(TicketMachineModule.EVENT_ID, null, kind: 1).ServerItems.Clear();
        Machine.ShowDialog();
        Game.Click("TicketMachineDialog/OkButton");
        Game.Problems.Expect("no tickets to give");
        // The failed attempt must not use up the grant: the machine can still give one, and the
        // status is still in track mode.
        Assert.True(EntitySystem.Get<EventTicketStatus>()!.IsTrackMode && Machine.CanReceiveTicket());
        Game.Click("TicketMachineDialog/Back");
    }

    [Fact]
    public void The_miles_pass_the_tiers_and_each_pays_once()
    {
        (int Miles, int Tier, float Progress, bool Waits)[] cases = [(0, 0, 0, false), (5, 1, 0, true), (40, 3, 0.5f, true), (500, 8, 1, true)];
        // Each case names the miles, the tier in progress, the share of that tier and whether a
        // reward waits. 5 miles stand at the very start of tier 1, 40 are halfway through tier 3,
        // and 500 fill tier 8 to the end.
        foreach (var expected in cases)
        {
            UserRecord.Dev_Set(UserRecordType.UseEventTicket, expected.Miles);
            var tier = Mileage.GetCurrentInProgress();
            Assert.Equal(expected, (Mileage.Value, tier, Mileage.GetProgress(tier), Mileage.ExistReward));
        }
        var erasers = SyncResources.GetCount(ServerItemType.Eraser);
        // The miles are still at 500 from the last case, so both tiers are reached. Tier 0 pays at
        // the first call and refuses the second, and tier 1 pays independently of it.
        Assert.Equal([true, false, true], [Mileage.GainReward(0), Mileage.GainReward(0), Mileage.GainReward(1)]);
        Assert.Equal(erasers + 1, SyncResources.GetCount(ServerItemType.Eraser));
        Assert.Contains(Item("Cosmetic/vudivu/glasses"), Wardrobe.GetAllValidCostumes("vudivu").Values.SelectMany(items => items));
    }

    /// <summary>
    /// The three values put the marker at the start, in the middle and at the end of the miles.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(40)]
    [InlineData(500)]
    public void The_miles_open_where_the_player_is(int miles)
    {
        UserRecord.Dev_Set(UserRecordType.UseEventTicket, miles);
        var dialog = RunwayMileageDialog.Show(DialogOptions.AutoClose);
        Game.Until(() => dialog.IsOpened, "the dialog");
        var viewport = dialog.Tr.FindChildByName<RectTransform>("Viewport")!;
        // The marker's bounds are converted to the viewport's coordinates, since the two
        // rectangles could not be compared otherwise.
        var marker = RectUtility.BoundsIn(dialog.Tr.FindChildByName<RectTransform>("Marker")!, viewport);
        Assert.InRange(marker.Center.X, viewport.Rect.x, viewport.Rect.xMax);
    }

    [Fact]
    public void The_stages_pay_for_the_last_tier_and_there_is_enough_on_sale_to_spend_it_on()
    {
        // Tiers count from 0, so the last one is the count less one, and its upper bound is the
        // number of miles needed in all.
        var lastTier = Mileage.GetRange(Mileage.GetEventCount() - 1).Max;
        var stages = GameDB.StageTable.Rows.Where(row => row.Group is "Main" or "RepeatS01");
        Assert.InRange(stages.Sum(row => SyncReportModule.GetTicketReward(StagePlayInfo.CreateWithId(row.Id))), lastTier, int.MaxValue);

        // Costumes that are not for sale are left out, so the prices add up only what tickets can
        // be spent on.
        var onSale = RigDB.GetAllValidCostumes()!.Where(item => CostumeSaleDB.Exist(item.GetUniqueKey(), includeNoSale: false));
        Assert.InRange(onSale.Sum(item => CostumePrice.GetPrice(item).EventTicket), lastTier, int.MaxValue);
    }
}
