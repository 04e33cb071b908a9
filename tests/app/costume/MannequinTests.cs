/*
 * Tests the first mannequin of the showroom: its dialog, its wardrobe, and what is stored of its
 * clothes, body and direction. The constructor loads the showroom and waits until the mannequin is
 * stored, so each test can start with it. Tests open either the wardrobe directly through Open or
 * the dialog, by a message or MannequinDialog.Show. What the figure shows is checked apart from
 * what is stored, because changes count only once they are confirmed.
 */
using Varnok.Common;

namespace Tessaly.Tests;

public sealed class MannequinTests : RunningWardrobe
{
    const string ID = "mannequin_01";

    /// <summary>
    /// The flag is set before the scene loads. Loading goes on over several frames, so the
    /// constructor has to wait for the mannequin's entry before a test may use it.
    /// </summary>
    public MannequinTests()
    {
        BasicStorage.MannequinRegionCutscenePlayed = true;
        Town.LoadScene(TownModule.SHOWROOM_REGION_ID, null, doResourceUnload: true);
        Game.Until(() => CostumeStorage.Mannequins.ContainsKey(ID), "the first mannequin");
    }

    /// <summary>
    /// Looked up on each use, so a test gets the character that is in the town at that moment.
    /// </summary>
    static Character Mannequin => People.FindCharacter(ID)!;

    /// <summary>
    /// The first RigSelectButton changes to the male body, and undo then leaves that body bare,
    /// with a jacket of type Unknown. The second one changes back to the female body, and
    /// confirming there must keep the jacket set at the start.
    /// </summary>
    [Fact]
    public void The_other_body_and_back_leaves_it_dressed()
    {
        Wardrobe.Set(CostumeItemType.Jacket, ID, Item("Jacket/ziriz/f_jacket_01"), skipUnknown: false);
        Open(Mannequin);
        Game.Click("WardrobeCanvas/RigSelectButton");
        Game.Click("WardrobeCanvas/CancelButton");
        Assert.Equal((BodyType.Male, CostumeItemType.Unknown), (Figure.GetBodyType(), Figure.OverrideJacket.ItemType));

        Game.Click("WardrobeCanvas/RigSelectButton");
        Game.Click("WardrobeCanvas/OkButton");
        UntilClosed();
        Assert.Equal(("f_jacket_01", MannequinModule.FEMALE_RIG), (Worn(CostumeItemType.Jacket, ID), CostumeStorage.GetRigId(ID)));
    }

    /// <summary>
    /// Her place beside the mannequin is one field to its left, an offset of (-1, 0). Escape is
    /// pressed only when the dialog takes input, since an earlier key could be lost.
    /// </summary>
    [Fact]
    public void Ziriz_comes_to_a_mannequin_that_is_clicked_and_goes_back_after()
    {
        People.CreateCharacter("ziriz", new PointF(1, 5));
        new TownCanvasController.CharacterSelectionStarted { TargetCharacter = Mannequin }.Dispatch();
        Game.Until(() => Ziriz.Position == Mannequin.Position + new PointF(-1, 0), "Ziriz's way to it");
        Game.Until(() => DialogModule.FocusedDialog is { IsInteractable: true }, "the dialog");
        Game.Press(KeyCode.Escape);
        Game.Until(() => Ziriz.Position == new PointF(1, 5), "her way back");
    }

    /// <summary>
    /// The 120 frames give the view time to settle after the resize. The mannequin's centre must
    /// then be at least 100 from the left edge and 200 left of the button's centre.
    /// </summary>
    [Fact]
    public void One_whose_dialog_is_open_stays_beside_it_when_the_window_gets_narrow()
    {
        new TownCanvasController.CharacterSelectionStarted { TargetCharacter = Mannequin }.Dispatch();
        Game.Until(() => DialogModule.FocusedDialog is { IsInteractable: true }, "the dialog");
        Game.Resize(960, 1080);
        Game.Frames(120);
        Assert.InRange(Camera.WorldToScreen(Mannequin.GetBounds().Center).X, 100, PlayTarget.Centre(PlayTarget.Find("Btn_MannequinSelect_1")!).X - 200);
        Game.Press(KeyCode.Escape);
    }

    /// <summary>
    /// No frame passes between the click and the removal, so whatever the click started meets a
    /// character that is gone. The 60 frames give a dialog the time to appear by mistake.
    /// </summary>
    [Fact]
    public void One_that_goes_with_its_map_right_after_the_click_opens_nothing()
    {
        new TownCanvasController.CharacterSelectionStarted { TargetCharacter = Mannequin }.Dispatch();
        People.RemoveCharacter(ID);
        Game.Frames(60);
        Assert.Null(DialogModule.FocusedDialog);
    }

    [Fact]
    public void Undo_on_a_bare_mannequin_leaves_nothing_to_buy()
    {
        Open(Mannequin);
        Tap("Jacket/ziriz/f_jacket_04");
        Game.Click("WardrobeCanvas/CancelButton");
        Assert.Empty(SelectedCells());
    }

    /// <summary>
    /// The order matters, as the body button toggles. Had the way out by CloseButton stored the
    /// male body, the second round would lead back to the female one and the last comparison would
    /// fail.
    /// </summary>
    [Fact]
    public void Body_and_direction_are_kept_only_when_the_player_confirms()
    {
        Change("CloseButton");
        Assert.Equal((MannequinModule.FEMALE_RIG, false), Kept());
        Change("OkButton");
        Assert.Equal((MannequinModule.MALE_RIG, true), Kept());
        Open(Mannequin);
        Assert.True(Figure.FlipX);

        static (string?, bool) Kept() => (CostumeStorage.GetRigId(ID), CostumeStorage.GetMannequinFlipX(ID));

        // Waits for the end of the screen, so that the values are read, and the wardrobe opened
        // again, only after it is gone.
        void Change(string wayOut)
        {
            Open(Mannequin);
            Game.Click("WardrobeCanvas/RigSelectButton");
            Game.Click("WardrobeCanvas/FlipButton");
            Game.Click("WardrobeCanvas/" + wayOut);
            UntilClosed();
        }
    }

    /// <summary>
    /// The colour is given to ziriz first, so that finding "coral" on the mannequin proves that it
    /// was copied along with her jacket.
    /// </summary>
    [Fact]
    public void It_takes_over_a_partners_look_with_the_dye()
    {
        Wardrobe.Set(CostumeItemType.HairColor, "ziriz", "coral");
        MannequinDialog.Show(Mannequin);
        Game.Click("Btn_MannequinSelect_2");
        Assert.Equal(("f_jacket_01", "coral"), (Worn(CostumeItemType.Jacket, ID), Worn(CostumeItemType.HairColor, ID)));
        Game.Press(KeyCode.Escape);
    }

    [Fact]
    public void Its_dialog_waits_out_of_the_way_until_the_wardrobe_closes()
    {
        var dialog = MannequinDialog.Show(Mannequin);
        Game.Until(() => dialog.IsOpened, "the dialog");
        Game.Click("Btn_MannequinDressroom");
        // Waits for the wardrobe to be visible and for the state to be Town again, because a tap
        // during the transition would come too early.
        Game.Until(() => Runway.IsVisible && RunningGame.IsAt(AppStateModule.State.Town), "the wardrobe");
        Tap("Jacket/ziriz/f_jacket_07");
        Game.Click("DialogCanvas/OkButton");
        // The tap opened a dialog of its own, and closing that one must not bring the mannequin's
        // dialog back while the wardrobe is open.
        Assert.False(dialog.IsVisible);

        // The first Escape leaves the wardrobe and the second closes the dialog that has returned.
        // Each wait between them makes sure that the key reaches the right one.
        Game.Press(KeyCode.Escape);
        UntilClosed();
        Game.Until(() => dialog.IsInteractable, "the dialog again");
        Game.Press(KeyCode.Escape);
        Game.Until(() => dialog.IsClosed, "its end");
    }
}
