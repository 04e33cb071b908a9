/*
 * Follows what happens by itself when a player enters the town: a sequence of pop-ups, the offer
 * of unlimited hearts from the mail, and the story list. A test first puts its state into the
 * modules and storage, then arrives, and then waits for a dialog, for the end of the sequence or
 * for a free town. Two small modules at the end answer requests at the initial handler priority,
 * so that a test decides what is shown or how taking a mail ends. They have to be registered
 * before the arrival sends its requests.
 */
using System.Collections;
using Varnok.Protocol;

namespace Tessaly.Tests;

public class ArrivalTests : RunningStory
{
    static TownPopupSequenceModule Arrival => GameSystem.FindModule<TownPopupSequenceModule>()!;

    [Fact]
    public void Pop_ups_come_one_at_a_time_and_the_menu_after_them()
    {
        GameSystem.RegisterModule(new EagerFeatures(), groupId: null, ModulePriority.Default);
        GameSystem.FindModule<ServerModule>()!.IsSeasonCoinExchanged = true;
        Arrive();
        var shown = new List<string>();
        // Each turn waits for an open dialog or for the end, and leaves the loop if the end came
        // without a dialog. After 30 frames there must be just one dialog and no menu. Escape then
        // closes the dialog, which lets the sequence go on to the next.
        while (!TownPopupSequenceModule.IsSequenceEnd())
        {
            Game.Until(() => DialogModule.FocusedDialog is { IsOpened: true } || TownPopupSequenceModule.IsSequenceEnd(), "waiting for a pop-up");
            if (DialogModule.FocusedDialog is not { } dialog) break;
            Game.Frames(30);
            Assert.Equal((1, false), (GameSystem.FindModule<DialogModule>()!.GetDialogCount(), RunningGame.Shows("TownMenuCanvas/PlayStage")));
            // A basic dialog is known by its text. Other dialogs have none to read, so their
            // template name is noted, which is how the season shop gets into the expected list.
            shown.Add((dialog as BasicDialog)?.Content ?? dialog.TemplateName);
            Game.Press(KeyCode.Escape);
        }
        // The order counts, not only the content. The special offer and the piggy bank are missing
        // on purpose: their handlers have a text only for requests that really ask to open, so
        // such a request would add an entry and fail here.
        Assert.Equal(
            [
                "comeback", "UI/SeasonShopEndDialog", "attendance", "special costume", "limited offer",
                "hunt ends", "class ends", "events", "hunt begins", "class begins",
            ],
            shown);
        UntilFree();
    }

    [Fact]
    public void A_pop_up_leaves_the_wardrobe_alone_that_is_about_to_open()
    {
        GameSystem.FindModule<ServerModule>()!.IsSeasonCoinExchanged = true;
        Arrive();
        // The request follows the arrival at once, so the wardrobe is on its way when the pop-up
        // falls due. The pop-up must stay away while the wardrobe is open, and the last wait
        // proves that it was put off and not lost.
        new WardrobeCanvasController.EnterRequest().Request();
        Game.Until(() => RunningGame.Shows("WardrobeCanvas/CloseButton") && !TransitionManager.OnTransition, "opening the wardrobe");
        Game.Frames(60);
        Assert.False(RunningGame.Shows("SeasonShopEndDialog"));
        Game.Press(KeyCode.Escape);
        Game.Until(() => RunningGame.Shows("SeasonShopEndDialog"), "waiting for the pop-up");
    }

    [Fact]
    public void A_season_shop_that_is_closed_keeps_no_offer_from_the_player()
    {
        LimitedCostumeMenu.NeedAutoPopUp = true;
        Arrive();
        UntilFree();
        // The flag must still be set and the step not count as shown. If either changed without a
        // dialog, the player would lose the offer.
        Assert.Equal((true, false), (LimitedCostumeMenu.NeedAutoPopUp, Arrival.IsPopupShownSequence(TownPopupSequenceModule.Sequence.Offers)));
    }

    [Fact]
    public void An_arrival_goes_on_after_a_step_that_fails()
    {
        // Without a list of attachments the search for hearts in the mail throws. The town must
        // become free all the same, and the failure must be reported under the name of the chore.
        GameSystem.FindModule<MailModule>()!.Mails.Add(new() { Id = 7, Attachments = null! });
        Arrive();
        UntilFree();
        Game.Problems.Expect("InfiniteHeartUseChore");
    }

    [Fact]
    public void A_break_ends_the_arrival_for_good()
    {
        GameSystem.FindModule<ServerModule>()!.IsSeasonCoinExchanged = true;
        Arrive();
        Game.Until(() => RunningGame.Shows("SeasonShopEndDialog"), "waiting for the pop-up");
        // The break comes while the dialog is still open. Neither closing the dialog nor the
        // tutorial's message may start the sequence again, so the current step stays the one that
        // was interrupted.
        new TownPopupSequenceModule.ForceBreak().Dispatch();
        Game.Click("SeasonShopEndDialog/OkButton");
        new TownTutorial.Begin().Dispatch();
        Game.Frames(60);
        Assert.Equal((false, TownPopupSequenceModule.Sequence.ChangeSeasonCoin), (Arrival.IsSequenceRunning(), Arrival.Current));
    }

    [Theory]
    [InlineData("ZirizHouse", true)]
    [InlineData(TownModule.EVENT_REGION_ID, false)]
    public void The_list_of_an_episode_that_waits_opens_by_itself_but_not_in_the_studio(string region, bool opens)
    {
        // The order matters: this call fills in the story up to the end of 2-1's forerunner, and
        // the lines after it set chapter 2, episode 1 by hand, with its first quest open and
        // nothing completed.
        QuestsLine.ClearQuestsUpTo("q013005");
        (StoryStorage.CurrentAreaNumber, StoryStorage.CurrentDayNumber) = (2, 1);
        StoryStorage.CompletedDayQuests.Clear();
        StoryStorage.CurrentQuests.Add("q021001");
        Arrive();
        GameSystem.FindModule<TownModule>()!.LoadScene(region);
        // Waiting for either outcome lets the row without a list finish too, since there the
        // sequence simply ends.
        Game.Until(() => List.IsActive || TownPopupSequenceModule.IsSequenceEnd(), "waiting for the list");
        Assert.Equal((region, opens), (GameSystem.FindModule<TownModule>()!.CurrentRegionId, List.IsActive));
    }

    [Fact]
    public void The_shortest_unlimited_hearts_that_are_still_good_are_offered()
    {
        Mail Letter(int id, int minutes, int daysLeft) => new()
        {
            Id = id,
            ExpiredAtUtc = daysLeft == 0 ? default : TimeModule.UtcNow().AddDays(daysLeft),
            Attachments = [ServerItem.NewCoin(1), ServerItem.NewStackable(ServerItemType.InfiniteHeart, minutes)],
        };
        // Letter 2 has the shortest time, 15 minutes, but has expired. Letters 3 and 4 both bring
        // 30, which beats the 60 of letter 1, and letter 3 is the one expected. With only the
        // expired letter there is no result.
        Assert.Equal((3, 30), TownPopupSequenceModule.FindShortestInfiniteHeart([Letter(1, 60, 1), Letter(2, 15, -1), Letter(3, 30, 0), Letter(4, 30, 1)]));
        Assert.Null(TownPopupSequenceModule.FindShortestInfiniteHeart([Letter(2, 15, -1)]));
    }

    [Fact]
    public void Unlimited_hearts_wait_in_the_mail_while_others_run()
    {
        // An hour of unlimited hearts is already running. The test presses nothing after the
        // arrival, so an offer that waited for an answer would keep the town from becoming free.
        Heart.AddInifiniteTime(TimeSpan.FromHours(1));
        GameSystem.FindModule<MailModule>()!.Mails.Add(new() { Id = 7, Attachments = [ServerItem.NewStackable(ServerItemType.InfiniteHeart, 30)] });
        Arrive();
        UntilFree();
    }

    [Theory]
    [InlineData(MailTakenResult.Ok, null)]
    [InlineData(MailTakenResult.Expired, "desc_isExpiredMail")]
    public void Any_answer_takes_the_mail_with_unlimited_hearts(MailTakenResult result, string? excuse)
    {
        GameSystem.RegisterModule(new Postman(result), groupId: null, ModulePriority.Default);
        Game.Frames(60);
        GameSystem.FindModule<MailModule>()!.Mails.Add(new() { Id = 7, Attachments = [ServerItem.NewStackable(ServerItemType.InfiniteHeart, 30)] });
        Arrive();
        Game.Until(() => DialogModule.FocusedDialog is { IsOpened: true }, "waiting for the offer");
        // Escape counts as an answer as well, and the mail is taken nevertheless. When taking it
        // fails, a second dialog gives the excuse and needs its own click before the town is free.
        Game.Press(KeyCode.Escape);
        if (excuse != null)
        {
            Game.Until(() => (DialogModule.FocusedDialog as BasicDialog)?.Content == I18N.GetText(excuse), "waiting for the excuse");
            Game.Click("BasicDialog/OkButton");
        }
        UntilFree();
        // Hearts run only if the request succeeded, because the module that answers here adds the
        // time only then.
        Assert.Equal(excuse == null, EntitySystem.Get<HeartStatus>()!.HeartState.InfiniteStatus);
    }

    /// <summary>
    /// The clicks are separated by spaces and pressed in turn. The second row says no on the first
    /// page and OK on the page after it, which must still not count as a liking.
    /// </summary>
    [Theory]
    [InlineData(true, "OkButton", true)]
    [InlineData(true, "CancelButton Dialog_1/OkButton", false)]
    [InlineData(false, "CancelButton", false)]
    [InlineData(false, "CloseButton", false)]
    public void Only_a_yes_on_the_first_page_is_a_liking(bool isTypeA, string clicks, bool likes)
    {
        Arrive();
        var dialog = EvaluationDialog.Show(isTypeA, DialogOptions.AutoClose);
        // Starts as null, so the comparison also fails if the dialog never hands over an answer.
        // The listener has to run before the first click, or the input could pass unheard.
        bool? answer = null;
        Chore.Execute(Listen());
        foreach (var button in clicks.Split(' ')) Game.Click("EvaluationDialog/" + button);
        Assert.Equal(likes, answer);

        IEnumerator Listen()
        {
            yield return dialog.WaitForInput();
            answer = dialog.IsConfirmed;
        }
    }

    /// <summary>Answers instead of everything that may open a dialog on arrival, and always has something to show.</summary>
    sealed class EagerFeatures : Module
    {
        [RequestHandler(HandlerPriority.Initial)] bool Handler(ComebackRewardModule.Check request) => Show(request, "comeback");
        [RequestHandler(HandlerPriority.Initial)] bool Handler(AttendanceModule.CheckAttendanceRequest request) => Show(request, "attendance");
        [RequestHandler(HandlerPriority.Initial)] bool Handler(SpecialCostumeEventModule.OpenDialogReq request) => Show(request, "special costume");
        [RequestHandler(HandlerPriority.Initial)] bool Handler(SpecialOfferModule.OpenLimitedOfferReq request) => Show(request, "limited offer");
        [RequestHandler(HandlerPriority.Initial)] bool Handler(EventManagerModule.DisplayEventPopupRequest request) => Show(request, "events");

        /// <summary>
        /// A null text means that there is nothing to show: the request gets a negative reply and
        /// no dialog opens.
        /// </summary>
        [RequestHandler(HandlerPriority.Initial)]
        bool Handler(SpecialOfferModule.OpenSpecialOfferReq request) => Show(request, request.UpdateOnly ? null : "special offer");

        [RequestHandler(HandlerPriority.Initial)]
        bool Handler(PiggyBankModule.OpenDialogReq request) => Show(request, request.NotOpen ? null : "piggy bank");

        [RequestHandler(HandlerPriority.Initial)]
        bool Handler(ButterflyCollectingEventModule.OpenDialogReq request) => Show(request, request.FinishOnly ? "hunt ends" : "hunt begins");

        [RequestHandler(HandlerPriority.Initial)]
        bool Handler(TailorClassEventModule.OpenDialogReq request) => Show(request, request.FinishOnly ? "class ends" : "class begins");

        /// <summary>
        /// Returns true at once to claim the request, while the reply comes later from the chore,
        /// after the dialog has closed. That delay makes the sequence wait for the player before
        /// its next step.
        /// </summary>
        static bool Show(SuccessRequestBase request, string? text)
        {
            Chore.Execute(Answer());
            return true;

            IEnumerator Answer()
            {
                if (text != null) yield return BasicDialog.Wait(text, "OK", DialogOptions.AutoClose);
                request.ReplyResult(text != null);
            }
        }
    }

    sealed class Postman(MailTakenResult result) : Module
    {
        [RequestHandler(HandlerPriority.Initial)]
        bool Handler(MailModule.TakeMailsReq request)
        {
            // There must be exactly one mail in the request, or Single throws. The result is
            // written under the existing key before the reply, so the sender can read it when the
            // reply arrives.
            request.MailIds[request.MailIds.Keys.Single()] = result;
            if (result == MailTakenResult.Ok) Heart.AddInifiniteTime(TimeSpan.FromMinutes(30));
            request.ReplyResult(result == MailTakenResult.Ok);
            return true;
        }
    }
}
