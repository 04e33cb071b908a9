/*
 * Tests the wardrobe screen from entry to exit: trying on, buying, undoing, marks for new pieces,
 * layout and failures. Open and the helpers of the base class drive it, partly by clicks and
 * partly by messages sent straight to its modules. Figure shows what is tried on and Worn what is
 * stored, and many tests compare the two. Checks that follow a step without a wait demand an
 * effect in the same frame, so adding a wait there would weaken them.
 */
using Varnok.Common;

namespace Tessaly.Tests;

public sealed class WardrobeScreenTests : RunningWardrobe
{
    const string GARDEN_TOP = "Jacket/ziriz/f_jacket_04", GARDEN_SKIRT = "Pants/ziriz/f_pants_04";

    static Inventory Purse => GameSystem.FindModule<InventoryModule>()!.Client;

    [Fact]
    public void From_the_payment_on_nothing_interrupts_the_checkout()
    {
        // The 13 tickets have to pay for both garden pieces, and they are set before the screen
        // opens.
        Purse.EventTicket = 13;
        Open(Ziriz);
        // Keeps the portrait from before the purchase. The last check wants another object in its
        // place, which shows that the portrait was made anew.
        var portrait = WardrobeCanvasController.CharacterThumbnails["ziriz"];
        Tap(GARDEN_TOP);
        Tap(GARDEN_SKIRT);
        var closings = 0;
        // The counter starts before the click on OkButton, so that no Closing message can be
        // missed.
        Chore.Execute(CountClosings());
        Game.Click("WardrobeCanvas/OkButton");
        Game.Until(() => DialogModule.FocusedDialog is { IsInteractable: true }, "the question");
        DialogModule.FocusedDialog!.Confirm(DialogConfirmType.Ok);

        Game.Until(IsClosedDespiteClicks, "the checkout");
        UntilClosed();
        Assert.Equal((1, "f_jacket_04", "f_pants_04"), (closings, Worn(CostumeItemType.Jacket, "ziriz"), Worn(CostumeItemType.Pants, "ziriz")));
        Assert.Superset(new HashSet<CostumeItem> { Item(GARDEN_TOP), Item(GARDEN_SKIRT) }, WardrobeModule.CollectCostumes);
        Assert.NotSame(portrait, WardrobeCanvasController.CharacterThumbnails["ziriz"]);

        // Called again and again by the wait until the runway is gone. Each call tries another
        // jacket and asks for the wardrobe to close, and neither may change the figure or cause a
        // second closing.
        bool IsClosedDespiteClicks()
        {
            if (!Runway.IsVisible) return true;
            Tap("Jacket/ziriz/434");
            Assert.Equal("f_jacket_04", Figure.OverrideJacket.CostumeId);
            new BackKeyModule.CloseWardrobeCall().Dispatch();
            return false;
        }

        System.Collections.IEnumerator CountClosings()
        {
            // Runs without an end and counts only when a message resumes it. One message therefore
            // leaves closings at 1.
            for (; ; closings++) yield return WaitFor.Message<WardrobeCanvasController.Closing>();
        }
    }

    [Fact]
    public void What_is_tried_on_shows_at_once_and_is_forgotten_with_the_screen()
    {
        Open(Ziriz);
        Tap(GARDEN_TOP);
        // No frame passes between the tap and this check, so the new skin has to be on the figure
        // at once.
        Assert.Equal(Item(GARDEN_TOP).GetSourceSkin(), Figure.GetRigCharacter().JacketSkin);
        Assert.False(Cell(GARDEN_TOP).IsNew);

        // A click on a locked costume only opens an explanation.
        Tap("Cosmetic/ziriz/braids");
        Assert.Contains("f_jacket_04", SelectedCells());
        Game.Until(() => DialogModule.FocusedDialog is { IsOpened: true }, "the explanation");
        Assert.Equal("Send out 50 butterflies to unlock it. So far: 0", RunningGame.TextOf("DialogCanvas/ContentText"));
        Game.Click("DialogCanvas/OkButton");

        // Leaving by Escape buys nothing: the stored jacket is still f_jacket_01, and no cell
        // remains.
        Game.Press(KeyCode.Escape);
        UntilClosed();
        Assert.Equal("f_jacket_01", Worn(CostumeItemType.Jacket, "ziriz"));
        Assert.Empty(EntitySystem.GetSnapshotList<CostumeItemView>());
    }

    /// <summary>
    /// Jacket 434 is in sight when the screen opens, the garden skirt is not. After one visit only
    /// the jacket has lost its mark.
    /// </summary>
    [Fact]
    public void Only_marks_that_were_in_sight_are_gone_the_next_time()
    {
        Open(Ziriz);
        Assert.True(Cell("Jacket/ziriz/434").IsNew);
        Game.Click("WardrobeCanvas/CloseButton");
        UntilClosed();
        Open(Ziriz);
        Assert.Equal((false, true), (Cell("Jacket/ziriz/434").IsNew, Cell(GARDEN_SKIRT).IsNew));
    }

    [Fact]
    public void A_second_click_on_a_tab_finds_the_first_new_piece()
    {
        // The first visit uses up the marks of the pieces in sight, so that those unlocked by the
        // win afterwards are the first new ones.
        Open(Ziriz);
        Game.Click("WardrobeCanvas/CloseButton");
        UntilClosed();
        AccountLine.Win(stage: 20);
        Open(Ziriz);
        Game.Click("WardrobeCanvas/JacketTab");
        Game.Frames(60);
        var viewport = PlayTarget.Find("WardrobeCanvas/JacketContent")!.GetComponent<ScrollRect>()!.Viewport!;
        // Compares the upper edge of the cell with that of the viewport, in the viewport's
        // coordinates: the list must have scrolled until the piece is at the top, to within 1.
        Assert.Equal(viewport.Rect.yMax, RectUtility.BoundsIn(Cell("Jacket/ziriz/f_jacket_05").Tr, viewport).Max.Y, tolerance: 1);
    }

    [Fact]
    public void Undo_takes_back_colours_and_their_marks()
    {
        Open(Ziriz);
        Game.Click("WardrobeCanvas/CustomizeTab");
        var swatch = Swatches().First(view => !view.IsDefault);
        Select(swatch);
        Assert.Same(swatch.PresetItem, Figure.OverrideHairColor);

        Game.Click("WardrobeCanvas/CancelButton");
        // Null stands for the character's own colour, so undo has to remove the preset, and the
        // mark must return to the default swatch alone.
        Assert.Null(Figure.OverrideHairColor);
        Assert.True(Assert.Single(Swatches(), view => view.IsSelected).IsDefault);

        // The character's own colour is never stored as a preset, even where one looks the same.
        Select(Swatches().First(view => !view.IsDefault));
        Select(Swatches().Single(view => view is { IsDefault: true, PresetItem: not null }));
        Assert.Null(Figure.OverrideHairColor);

        static void Select(CustomizeColorItemView swatch) => new CustomizeColorItemView.Selected { View = swatch }.DispatchTo(swatch.Receiver);

        // Takes a new snapshot on each call, so marks are read as they are after the last step.
        static IEnumerable<CustomizeColorItemView> Swatches() =>
            EntitySystem.GetSnapshotList<CustomizeColorItemView>().Where(view => view.ItemType == CostumeItemType.HairColor);
    }

    [Fact]
    public void Nobody_who_asks_twice_waits_for_ever()
    {
        // The first request is still under way when the second comes, and the second must be
        // answered at once, with a refusal. Append evaluates the third request when the wardrobe
        // is already open, and that one is refused too.
        var entries = new[] { Enter(), Enter() };
        Assert.True(entries[1].IsTriggered);
        Game.Until(() => entries[0].IsTriggered, "the first entry");
        Assert.Equal([true, false, false], entries.Append(Enter()).Select(entry => entry.Req.Success));

        // The same rule for the screenshot mode: the second request gets its answer while the
        // first still waits.
        var (first, second) = (Pose(), Pose());
        Assert.Equal((false, true), (first.IsTriggered, second.IsTriggered));

        static ChoreSignalReply<WardrobeCanvasController.EnterRequest> Enter() => WaitFor.Reply(new WardrobeCanvasController.EnterRequest());
        static ChoreSignal Pose() => WaitFor.Reply(new RunwayCanvasController.ScreenshotModeReqeust { Type = ScreenshotModeType.Cutscene });
    }

    [Fact]
    public void The_buttons_beside_a_new_costume_are_whole_in_half_a_screen()
    {
        // The window is resized before the wardrobe opens, so the layout starts at the narrow
        // width. The list is then hidden and the mode for cutscenes requested, as the checked
        // buttons belong to CutsceneMenu.
        Game.Resize(960, 1080);
        Open(Ziriz);
        new WardrobeCanvasController.HideCall { Immediately = true }.Dispatch();
        new RunwayCanvasController.ScreenshotModeReqeust { Type = ScreenshotModeType.Cutscene }.Request();
        Game.Frames(60);
        var window = SceneNodeEx.Find<RectTransform>("UIRoot")!;
        foreach (var button in (string[])["ScreenshotButton", "LogoButton", "ExitButton"])
            Assert.Empty(LayoutRules.Broken(PlayTarget.Find("CutsceneMenu/" + button)!, window));
    }

    [Fact]
    public void The_runway_follows_the_window_and_forgets_its_zoom_when_it_goes()
    {
        Open(Ziriz);
        Game.Click("WardrobeCanvas/CosmeticTab");
        Assert.Equal((2, new Vector2(-340, -270)), (Runway.RunwayZoom, Runway.RunwayPosition));
        Game.Resize(960, 720);
        Game.Frames(60);
        Assert.Equal(1.5f, Runway.RunwayZoom, tolerance: 0.01f);
        Assert.Equal(960, SceneNodeEx.Find<RectTransform>("RunwayCanvas/Runway")!.Rect.height, tolerance: 0.1f);

        // Zooms in once more and hides the runway without a frame between, so the reset must also
        // win over a zoom that has just begun.
        Runway.ZoomCanvas(zoomIn: true, xPos: 0);
        new RunwayCanvasController.HideCall { Immediately = true }.Dispatch();
        Game.Frames(60);
        Assert.Equal((1, 0), (Runway.RunwayZoom, Runway.RunwayPosition.Y));
    }

    [Fact]
    public void A_wardrobe_that_fails_while_it_opens_can_be_opened_again()
    {
        PlantedFailure.In("Enter");
        Game.Click("TownMenuCanvas/Wardrobe");
        // Waits until no chore is being advanced, so the second click comes after the failed entry
        // has ended. It succeeds only if the failure left no entry marked as running.
        Game.Until(() => Chore.Advancing == null, "the failure");
        Game.Problems.Expect(PlantedFailure.MESSAGE);
        Game.Click("TownMenuCanvas/Wardrobe");
        Game.Until(() => RunningGame.Shows("WardrobeCanvas/OkButton"), "the second entry");
    }

    [Fact]
    public void A_broken_costume_holds_up_no_other_thumbnail()
    {
        // The second to fourth keys cannot be drawn. 434 appears twice, and both requests must get
        // the same sprite object.
        string[] keys = ["Jacket/ziriz/434", "Jacket/nobody/379", "HairColor/ziriz/red", "Cosmetic/ziriz/wig", "Jacket/ziriz/434", "Jacket/ziriz/436"];
        var replies = Array.ConvertAll(keys, key => WaitFor.Reply(new CostumeThumbnailModule.ThumbnailRequest { Item = Item(key) }));
        // The last request is not answered within the call, so the work is spread over frames. Two
        // frames later each one has an answer, the failed ones with Success false.
        Assert.False(replies[^1].IsTriggered);
        Game.Frames(2);
        Assert.All(replies, reply => Assert.True(reply.IsTriggered));
        Assert.Equal([true, false, false, false, true, true], replies.Select(reply => reply.Req.Success));
        Assert.Same(replies[0].Req.Sprite, replies[4].Req.Sprite);
        Game.Problems.Expect("nobody");
        Game.Problems.Expect("HairColor");
        Game.Problems.Expect("Cosmetic/ziriz/wig");
    }
}
