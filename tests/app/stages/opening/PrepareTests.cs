/*
 * Checks the dialog in which the player chooses boosters and a partner before a stage, by clicking
 * through it and reading which pictures it shows. Arrive sets the stage and the stock, Prepare
 * opens the dialog, and Looks sums up the three booster slots in a line that can be compared.
 * Tests of tutorials switch them on after Arrive, because Arrive switches them off. Where a
 * picture changes with a delay, some frames have to pass before it is read.
 */
using Varnok.Protocol;

namespace Tessaly.Tests;

public sealed class PrepareTests : OpeningStage
{
    static readonly string[] looks = ["Locked", "Empty", "Deselected", "Check", "Infinity"];

    [Fact]
    public void Boosters_unlock_one_by_one_and_their_own_stage_lends_them()
    {
        // One of each booster is owned, so an unlocked slot looks "Deselected" and not "Empty".
        Arrive(stageNumber: 30, boosters: 1);
        TutorialOptions.IsTutorialOn = true;
        foreach (var key in (string[])["BoosterTutorial14", "BoosterTutorial20", "BoosterTutorial23"]) Tutorial.AddCleared(key);
        // Stages 9, 11 and 13 each lend one booster, shown as "Infinity", and keep the others
        // locked. On the stage after, the lent one has become an ordinary choice. The runway stage
        // has all three, despite its low number.
        foreach (var (id, expected) in ((string, string)[])
        [
            ("Main_008", "Locked Locked Locked"),
            ("Main_009", "Infinity Locked Locked"),
            ("Main_010", "Deselected Locked Locked"),
            ("Main_011", "Locked Infinity Locked"),
            ("Main_012", "Deselected Deselected Locked"),
            ("Main_013", "Locked Locked Infinity"),
            ("RepeatS01_009", "Deselected Deselected Deselected"),
        ])
        {
            var dialog = StagePrepareDialog.Show(StagePlayInfo.CreateWithId(id));
            Await<StagePrepareDialog>();
            // The id is compared with itself only to name the failing case in the message.
            Assert.Equal((id, expected), (id, Looks()));
            dialog.Close();
            game.Frames(30);
        }
    }

    [Fact]
    public void A_new_booster_is_explained_once_and_a_locked_one_holds_the_dialog_until_it_is_read()
    {
        Arrive(stageNumber: 11);
        TutorialOptions.IsTutorialOn = true;
        Prepare();
        game.Frames(30);
        Assert.Equal(I18N.GetText("tutorial_booster2_renew0523"), RunningGame.TextOf("TutorialTextBox/Text"));
        // Escape also removes the tutorial's text and spotlight.
        game.Press(KeyCode.Escape);
        game.Until(() => RunningGame.IsAt(AppStateModule.State.Town), "waiting for the light");

        var dialog = Prepare();
        game.Click("CharacterSelector/ChangeButton");
        // The second time the dialog opens, the explanation must not come back.
        Assert.False(RunningGame.Shows("TutorialTextBox"));
        game.Click("BoosterGroup/Booster1");
        Assert.Equal(I18N.GetText("tutorial_vudivu_boosterDisable1"), RunningGame.TextOf("TutorialTextBox/Text"));
        // The text about the locked booster has to be dismissed before the start button can be
        // used.
        game.Click("TutorialTextBox/Touch");
        game.Click(START);
        // Stage 11 lends the second booster, so it is selected without a click, while the click on
        // the locked first one has no effect.
        Assert.Equal((false, true, true), (dialog.UseBooster1, dialog.UseBooster2, dialog.InfiniteBooster2));
    }

    [Fact]
    public void The_light_on_a_new_booster_follows_it_when_the_window_changes()
    {
        Arrive(stageNumber: 11);
        TutorialOptions.IsTutorialOn = true;
        Prepare();
        game.Frames(30);
        game.Resize(960, 1080);
        // The layout and the light need frames to follow the new size.
        game.Frames(2);
        var light = SceneNodeEx.Find<Image>("TransitionCanvas/FullScreenImage")!.Material!.GetVector("_Focus");
        var booster = PlayTarget.Centre(PlayTarget.Find("Booster2/FocusAnchor")!);
        // The focus runs from -1 to 1, so it is shifted, halved and scaled to pixels: (0, 0)
        // becomes (480, 540). One pixel of difference is allowed.
        Assert.Equal(0, Vector2.Distance(booster, (new Vector2(light.X, light.Y) + Vector2.One) / 2 * new Vector2(960, 1080)), tolerance: 1f);
    }

    [Theory]
    [InlineData(900, 0, "Empty Check Empty")]
    [InlineData(899, 899, "Empty Empty Empty")]
    public void A_missing_booster_is_bought_if_the_coins_suffice(int coins, int coinsAfter, string expected)
    {
        // The two cases lie on either side of the price: 900 coins are just enough and leave 0,
        // while 899 buy nothing and stay untouched. A bought booster is selected right away.
        Arrive(stageNumber: 30);
        SetBalance(ServerItemType.Coin, coins);
        Prepare();
        game.Click("BoosterGroup/Booster2");
        game.Click("BoosterBuyDialog/OkButton");
        game.Until(() => Dialog.CurrentDialog is not BoosterBuyDialog, "buying");
        game.Frames(60);
        Assert.Equal((coinsAfter, expected), (SyncResources.Coin, Looks()));
        // If the player couldn't pay, the shop has opened instead.
        Assert.Equal(coinsAfter == 0, Dialog.CurrentDialog is StagePrepareDialog);
    }

    [Fact]
    public void An_infinite_period_selects_its_booster_and_its_end_takes_it_away_at_once()
    {
        Arrive(stageNumber: 30);
        var dialog = Prepare();
        InfiniteBooster.AddInfiniteTime(ServerItemType.InfiniteBoosterBomb, TimeSpan.FromMinutes(5));
        Assert.Equal(("Empty Empty Infinity", true), (Looks(), dialog.UseBooster3));
        Time.Skip(TimeSpan.FromMinutes(6));
        // Read without a frame in between: the choice must end with the period, although the
        // picture may take up to 70 frames to follow.
        Assert.False(dialog.UseBooster3);
        game.Frames(70);
        Assert.Equal("Empty Empty Empty", Looks());
    }

    [Theory]
    [InlineData(30, PartnerCharacter.Vudivu, PartnerCharacter.Vudivu)]
    [InlineData(17, PartnerCharacter.Ziriz, PartnerCharacter.Ziriz)]
    [InlineData(21, PartnerCharacter.Vudivu, PartnerCharacter.Ziriz)]
    public void A_click_swaps_the_partners_unless_the_stage_has_its_own(int stageNumber, PartnerCharacter playing, PartnerCharacter saved)
    {
        // Stage 30 leaves the choice free, so the click changes both who plays and what is saved.
        // Stages 17 and 21 bring their own partner, and the click leaves the saved one alone: on
        // 21 Vudivu plays while Ziriz stays saved.
        Arrive(stageNumber);
        Prepare();
        game.Frames(30);
        game.Click("CharacterSelector/FrontCharacterArea");
        game.Click(START);
        UntilPlayerMayMove();
        Assert.Equal((playing, (int)saved), (EntitySystem.Get<StageData>()!.PlayInfo.Partner, StashStorage.GetInt("SelectedCharacter", 0)));
    }

    [Fact]
    public void Without_a_life_the_stage_does_not_start()
    {
        Arrive(stageNumber: 30);
        Heart.Remove_Dev();
        var dialog = Prepare();
        game.Click(START);
        Assert.False(dialog.IsConfirmed);
        // Something other than the prepare dialog must be in front after the refused start.
        Assert.NotSame(dialog, Dialog.CurrentDialog);
    }

    [Fact]
    public void A_second_start_is_ignored_and_leaving_the_town_takes_the_dialog_along()
    {
        Arrive(stageNumber: 30);
        var dialog = Prepare();
        // Asks again while the dialog is open; the same instance must stay in front.
        new PlayStageMenu.PlayCurrentStageCall().Dispatch();
        game.Frames(30);
        Assert.Same(dialog, Dialog.CurrentDialog);
        game.GoTo(AppStateModule.State.Title, new AppStateModule.ExitCall());
        game.Frames(120);
        Assert.Equal(0, GameSystem.FindModule<DialogModule>()!.GetDialogCount());
    }

    /// <summary>
    /// Goes through the slots in order and adds a word for each picture that shows, so a slot with
    /// two pictures or none also breaks the comparison.
    /// </summary>
    static string Looks() => string.Join(' ', from slot in Enumerable.Range(1, 3)
                                              from look in looks
                                              where RunningGame.Shows($"BoosterGroup/Booster{slot}/{look}")
                                              select look);
}
