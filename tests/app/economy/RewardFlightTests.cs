/*
 * Sends reward icons from a source on the dialog canvas to the counters of the town and checks
 * that each flight ends and leaves nothing behind, also when its dialog, its source or the town is
 * gone. Icon hooks the two callbacks of a flight to the fields copies and ends, and AssertAllOver
 * compares these with the state of the bar. xUnit makes a new instance for each test, so both
 * fields begin empty, but within one test they add up.
 */
using static Varnok.TownUtility;

namespace Tessaly.Tests;

public sealed class RewardFlightTests : RunningPurse
{
    static readonly ItemFlyType[] kinds = [.. Enum.GetValues<ItemFlyType>().Where(kind => kind != ItemFlyType.Invalid)];

    /// <summary>
    /// Filled by FuncOnSetup in the order of setup. Destroyed icons stay in the list, so copies[^1]
    /// is the newest one and the count only grows.
    /// </summary>
    readonly List<Transform> copies = [];
    int ends;

    [Fact]
    public void Every_kind_lands_on_its_counter_though_its_dialog_closes()
    {
        foreach (var kind in kinds)
        {
            var dialog = ImageTemplateDialog.Show("UI/StarDescDialog", DialogOptions.AutoClose);
            Opened<ImageTemplateDialog>();
            var sender = Chore.Execute(ItemFlyChore(Icon(kind, dialog.Tr.FindChildByName("Picture")!)));
            // After ten frames the flight loses both the dialog that holds its source and the
            // chore that sent it. It must land without them.
            game.Frames(10);
            dialog.Close();
            sender.Cancel();

            var counter = Bar.FindStatus(GetPlayerStatusTypefromItemFlyType(kind));
            // A kind for which the bar has no widget lands on the PlayStage icon instead.
            var goal = counter?.GetIconTransform() ?? TransformEx.Find("TownMenuCanvas/PlayStage/Icon")!;
            game.Until(() => copies[^1].LocalScale.X < 0.5f, "waiting for the landing");
            Assert.True(goal.Node.ActiveInHierarchy && Vector3.Distance(goal.Position, copies[^1].Position) < 0.02f, $"{kind} has missed");
            game.Frames(20);
            AssertAllOver(copies.Count);
        }
    }

    [Fact]
    public void A_flight_that_cannot_be_made_ends_all_the_same()
    {
        var source = NewSource();
        var flights = Chore.Execute(ItemFlyChore([Icon(ItemFlyType.EventTicket, source) with { Delay = 0.5f }, Icon(ItemFlyType.Invalid, source)]));
        // The source goes before the ticket's delay of 0.5 is over, and the second icon has no
        // valid kind. The list must still come to its end.
        SceneNodeEx.Destroy(source.Node);
        Finish(flights);
        AssertAllOver(1);

        // The counter to which the icon flies disappears with the town.
        Chore.Execute(ItemFlyChore(Icon(ItemFlyType.Coin, NewSource()) with { FlyDelay = 100 }));
        game.GoTo(AppStateModule.State.Title, new AppStateModule.ExitCall());
        // The 1 from above is still in ends, so 2 means that the coin's flight, held back by its
        // FlyDelay, has ended with the town.
        Assert.Equal((2, false), (ends, (bool)copies[0]));
    }

    [Theory]
    [InlineData("Move"), InlineData("EndAfterLanding")]
    public void Whoever_waits_for_a_flight_goes_on_though_it_has_failed(string routine)
    {
        PlantedFailure.In(routine);
        Finish(Chore.Execute(ItemFlyChore(Icon(ItemFlyType.Coin, NewSource()))));
        game.Problems.Expect(PlantedFailure.MESSAGE);
        AssertAllOver(1);
    }

    [Fact]
    public void The_first_list_to_land_leaves_the_second_its_counter()
    {
        var first = Chore.Execute(ItemFlyChore(Icon(ItemFlyType.EventTicket, NewSource())));
        var second = Chore.Execute(ItemFlyChore(Icon(ItemFlyType.SeasonCoin, NewSource()) with { Delay = 1 }));
        Finish(first);
        // The second list is still busy because of its delay, so only the ticket's counter may go.
        Assert.Equal("Default+SeasonCoin", PurseValues.Counters());
        Finish(second);
        AssertAllOver(2);
    }

    [Fact]
    public void Each_heart_adds_its_life_when_it_lands_or_cannot_fly()
    {
        Heart.Remove_Dev();
        // Ten minutes are 600 seconds of charging. The last check finds them again, within 595 to
        // 610, though three lives were added.
        Time.Skip(TimeSpan.FromMinutes(10));
        var source = NewSource();
        var hearts = Chore.Execute(EntitySystem.Get<HeartStatus>()!.FlyAndAddHeart(source, count: 3));
        game.Frames(18);
        // No heart has landed after 18 frames. The source goes now, and all three lives must
        // arrive all the same.
        Assert.Equal(0, Heart.CurrentState.Count);
        SceneNodeEx.Destroy(source.Node);
        Finish(hearts);
        Assert.Equal("3", RunningGame.TextOf("HeartStatus/CountText"));
        // The waiting time for the next life is kept.
        Assert.InRange(Heart.GetChargeElapsedTime(), 595, 610);
    }

    static RectTransform NewSource() => EngineObject.Instantiate(Coins.GetIconTransform(), DialogCanvas);

    ItemFlyData Icon(ItemFlyType kind, Transform source) =>
        new() { Type = kind, Tr = source, CanvasTr = DialogCanvas, FuncOnSetup = copies.Add, FuncOnEnd = () => ends++ };

    void AssertAllOver(int flights)
    {
        Assert.Equal((flights, "Default", "rest"), (ends, PurseValues.Counters(), PurseValues.Bar()));
        // A destroyed Transform converts to false, so this finds icons that are still alive.
        Assert.DoesNotContain(copies, copy => copy);
    }
}
