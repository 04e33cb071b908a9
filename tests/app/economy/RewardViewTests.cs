/*
 * Shows gifts in a RewardDialog and in RewardBubbles and checks their texts, pictures, places and
 * the ways in which they close. Each test opens a view in the running game, lets frames pass where
 * layout or input needs them, and reads the scene nodes by their path. Bubbles are looked up by
 * name, so the loops over positions and pictures clean up each bubble before they show the next.
 */
using Varnok.Common;
using Varnok.Protocol;

namespace Tessaly.Tests;

public sealed class RewardViewTests : RunningPurse
{
    /// <summary>
    /// Shared by the tests and only read. The test that needs a star as well builds a new list from
    /// it.
    /// </summary>
    static readonly List<ServerItem> gifts =
    [
        ServerItem.NewFreeCoin(500), ServerItem.NewInfiniteItem(ServerItemType.InfiniteHeart, 30),
        ServerItem.NewStackable(ServerItemType.BoosterCube, 2), ServerItem.NewEventTicket(3),
    ];

    [Fact]
    public void The_dialog_shows_what_is_not_skipped_and_shrinks_for_many()
    {
        CostumeItem[] costumes = [CostumeItem.FromUniqueKey("Jacket/ziriz/f_jacket_03"), CostumeItem.FromUniqueKey("Pants/vudivu/m_pants_03")];
        var reward = new EventRewardDB.Item { ServerItems = gifts, CostumeItems = [.. costumes] };
        var dialog = RewardDialog.Show(reward, [ServerItemType.EventTicket], "For you", ok: "", DialogOptions.AutoClose);
        Opened<RewardDialog>();
        string[] kinds = ["FreeCoin", "InfiniteHeart", "BoosterCube"];
        // Each kind writes its amount in its own way: 500 coins as a plain number, 30 of the
        // infinite heart with an m, and 2 boosters with an x.
        Assert.Equal(["500", "30 m", "x2"], kinds.Select(kind => RunningGame.TextOf($"Rewards/{kind}/Text")));
        Assert.False(RunningGame.Shows("Rewards/EventTicket") || RunningGame.Shows("DialogCanvas/OkButton"));
        // Three items and two costumes are on show, as the ticket is skipped. These five are
        // enough to shrink the row.
        Assert.Equal(0.76f, dialog.Tr.FindChildByName("Rewards")!.LocalScale.X, precision: 3);
        Assert.Equal(2, EntitySystem.Count<CostumeItemView>());
        dialog.Close();
        // The costume views need not vanish in the moment of closing, so frames pass before they
        // are counted again.
        game.Frames(120);
        Assert.Equal(0, EntitySystem.Count<CostumeItemView>());
    }

    [Fact]
    public void A_bubble_stays_inside_the_window_and_points_where_it_can()
    {
        var (min, max) = (RectTransformEx.GetWorldCornerMin(DialogCanvas), RectTransformEx.GetWorldCornerMax(DialogCanvas));
        float[] shares = [0.01f, 0.08f, 0.5f, 0.92f, 0.99f];
        // Each style is tried with each side at 25 points, from 1% to 99% of the canvas in both
        // directions.
        var cases = from style in Enum.GetValues<RewardBubble.Style>() from side in Enum.GetValues<RewardBubble.TipDir>()
                    from x in shares from y in shares select (style, side, x, y);
        foreach (var (style, side, x, y) in cases)
        {
            // The product is taken by component, so the shares 0.5 and 0.5 give the middle of the
            // canvas.
            var position = min + (max - min) * new Vector3(x, y, 0);
            var bubble = RewardBubble.Show(new() { RewardItems = gifts, Position = position, Style = style, TipDir = side, Scale = 1.1f });
            game.Frames(12);
            var body = (RectTransform)PlayTarget.Find("DialogCanvas/RewardBubble")!.Transform;
            var (low, high) = (RectTransformEx.GetWorldCornerMin(body), RectTransformEx.GetWorldCornerMax(body));
            Assert.True(low.X > min.X && low.Y > min.Y && high.X < max.X && high.Y < max.Y, $"{style} {side} at {x} {y} is cut off");
            // The body must stay inside everywhere, so near an edge its tip may miss the position.
            // It has to hit only where there is room: for Upper with y up to 0.5 and x from 0.08
            // to 0.92, for other styles with x at 0.5 and y from 0.08 to 0.92. Comparing x with
            // 0.5f is exact, as it comes from the same literal.
            var hasRoom = style == RewardBubble.Style.Upper ? y <= 0.5f && x is > 0.05f and < 0.95f : x == 0.5f && y is > 0.05f and < 0.95f;
            var miss = Vector3.Distance(position, body.FindChildByName("Anchor")!.Position);
            Assert.True(!hasRoom || miss < 0.01f, $"{style} {side} at {x} {y} points {miss} aside");
            bubble.Cleanup();
        }
    }

    [Theory]
    [InlineData(RewardBubble.Style.Upper), InlineData(RewardBubble.Style.Side)]
    public void A_bubble_shows_each_kind_by_its_own_picture(RewardBubble.Style style)
    {
        // The kinds that join the rocket with another booster show the rocket's picture. An
        // infinite booster has a picture of its own, apart from the one that is counted.
        Dictionary<ServerItemType, string> pictures = new()
        {
            [ServerItemType.FreeCoin] = "coin", [ServerItemType.InfiniteHeart] = "heart_infinity", [ServerItemType.EventTicket] = "ticket",
            [ServerItemType.BoosterRocketAndButterfly] = "booster_rocket", [ServerItemType.InfiniteBoosterRnB] = "booster_rocket_infinity",
            [ServerItemType.BoosterBomb] = "booster_bomb", [ServerItemType.InfiniteBoosterBomb] = "booster_bomb_infinity",
            [ServerItemType.BoosterCube] = "booster_cube", [ServerItemType.InfiniteBoosterCube] = "booster_cube_infinity",
            [ServerItemType.Eraser] = "eraser", [ServerItemType.Scissors] = "scissors", [ServerItemType.Hammer] = "hammer",
        };
        foreach (var (type, picture) in pictures)
        {
            var bubble = RewardBubble.Show(new() { RewardItems = [ServerItem.NewStackable(type, 1)], Style = style });
            Assert.Equal(picture, PlayTarget.Find("RewardItem/Icon")!.GetComponent<Image>()!.Sprite!.Name);
            bubble.Cleanup();
        }
    }

    [Fact]
    public void A_bubble_closes_alone_on_Escape_and_a_click_and_goes_with_its_dialog()
    {
        var dialog = BasicDialog.Show("under", "ok", DialogOptions.AutoClose | DialogOptions.CancelWhenTouchOutside);
        Opened<BasicDialog>();
        // The order matters: Escape and the click must close the bubble and leave the dialog open,
        // which the first check of the next round proves. Closing the dialog itself therefore
        // comes last.
        Action[] ways = [() => game.Press(KeyCode.Escape), () => game.Click("DialogCanvas/Background"), dialog.Close];
        foreach (var close in ways)
        {
            Assert.False(dialog.IsClose);
            var bubble = RewardBubble.Show(new() { RewardItems = [.. gifts, ServerItem.NewStar(1)] });
            // The star cannot be shown and is reported as a problem in each round, so it has to be
            // expected in each round too.
            game.Problems.Expect("cannot show Star");
            close();
            Assert.False(bubble.IsInitialized);
        }
        // The bubble stays open on purpose, as the game may also end while one is visible.
        RewardBubble.Show(new() { RewardItems = gifts });
    }

    [Fact]
    public void A_click_on_a_button_under_a_bubble_does_both_but_not_on_the_one_that_opened_it()
    {
        var dialog = BasicDialog.Show("under", "ok", DialogOptions.None);
        Opened<BasicDialog>();
        var button = dialog.Tr.FindChildByName<Button>("OkButton")!;
        var place = PlayTarget.Centre(button.Node);

        RewardBubble.Show(new() { RewardItems = gifts });
        Click();
        Assert.Equal((true, false), (dialog.IsConfirmed, EntitySystem.IsExist<RewardBubble>()));

        // The button is selected now, as after a click that opens a bubble.
        dialog.ResetInput();
        // ResetInput has taken back the first confirmation, so IsConfirmed below tells of the
        // second click alone.
        RewardBubble.Show(new() { RewardItems = gifts });
        Click();
        Assert.Equal((false, false), (dialog.IsConfirmed, EntitySystem.IsExist<RewardBubble>()));

        void Click()
        {
            // Down and up go in one after the other with two frames after each, so the game sees a
            // press and then a release at one place, whatever lies on top there.
            foreach (var kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp])
            {
                Input.Inject(new(kind) { Position = place });
                game.Frames(2);
            }
        }
    }
}
