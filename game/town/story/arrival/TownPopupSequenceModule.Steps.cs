using System.Collections;

namespace Varnok;

// This part has the steps of an arrival. What they ask for replies when its pop-up has closed, with success if there was one.
public partial class TownPopupSequenceModule
{
    const int MAX_FACEBOOK_SUGGEST_COUNT = 5;
    const float HOURS_BETWEEN_NEWS = 6, LONGEST_WAIT_FOR_NEWS = 3;

    /// <summary>The stage up to which the tutorial leads the player to the to-do list, so that it needn't open by itself.</summary>
    const int LAST_GUIDED_STAGE = 4;

    [Injection] readonly LuskModule luskModule = null!;
    [Injection] readonly ServerModule serverModule = null!;
    [Injection] readonly TownModule townModule = null!;

    /// <summary>Returns the routine of a step; null if it doesn't belong to this kind of arrival.</summary>
    IEnumerator? RoutineOf(Sequence step) => step switch
    {
        Sequence.ComebackReward when isFromTitle => Ask(new ComebackRewardModule.Check()),
        Sequence.ChangeSeasonCoin => TellOfExchangedSeasonCoins(),
        Sequence.CheckAttendance => Ask(new AttendanceModule.CheckAttendanceRequest { FromPopupSequence = true }),
        Sequence.InfiniteHeart when isFromTitle => InfiniteHeartUseChore(),
        Sequence.SeasonEvents => Ask(new SpecialCostumeEventModule.OpenDialogReq()),
        Sequence.Offers => ShowOffers(),
        Sequence.RegularEvents => ShowRegularEvents(),
        Sequence.FacebookSuggest when !isFromTitle => SuggestAccount(),
        Sequence.Evaluation when !isFromTitle => EvaluationChore(),
        Sequence.BuyHeart when !isFromTitle => OfferLives(),
        Sequence.TodoList => ShowTodoList(),
        _ => null,
    };

    IEnumerator Ask<T>(T request) where T : SuccessRequestBase
    {
        yield return WaitForNextSequenceReady();
        yield return WaitFor.Reply(request);
        if (request.Success) AddPopupShownSequence(Current);
    }

    /// <summary>Waits for the end of a pop-up, and marks the step as one that showed something.</summary>
    IEnumerator Present(IEnumerator popup)
    {
        yield return popup;
        AddPopupShownSequence(Current);
    }

    /// <summary>Asks which events and offers there are now. By itself, the server tells that only at a login.</summary>
    IEnumerator LearnNews()
    {
        if (!serverModule.TakesRequests) yield break;
        if ((TimeModule.UtcNow() - GameSystem.FindModule<SyncReportModule>()!.ShopItemsTime).TotalHours < HOURS_BETWEEN_NEWS) yield break;
        var answer = WaitFor.Message<EventScheduleModule.EventInfoUpdated>();
        answer.Expire(LONGEST_WAIT_FOR_NEWS);
        new SyncReportModule.UpdateShopItemsReq().Request();
        yield return answer;
    }

    IEnumerator CloseMissedEpisode()
    {
        if (GameSystem.FindModule<StoryQuest>()!.FindMissedClosing() is not { } closing) yield break;
        yield return WaitForNextSequenceReady();
        yield return TownCanvasController.Block();
        yield return Present(closing);
    }

    /// <summary>Introduces what the last win has brought, if the program ended before the player was shown it.</summary>
    IEnumerator IntroduceMissedBooster()
    {
        yield return WaitForNextSequenceReady();
        if (NewBoosterDialog.ShowExpected() is { } introduction) yield return Present(introduction.WaitForClose());
    }

    IEnumerator TellOfExchangedSeasonCoins()
    {
        yield return WaitForNextSequenceReady();
        if (!serverModule.IsSeasonCoinExchanged) yield break;
        serverModule.IsSeasonCoinExchanged = false;
        yield return Present(TemplateDialog.Show("UI/SeasonShopEndDialog", DialogOptions.AutoClose | DialogOptions.CancelWhenTouchOutside).WaitForClose());
    }

    /// <summary>Shows the offers that are due. The limited one may always open, the others only if no offer has.</summary>
    IEnumerator ShowOffers()
    {
        yield return WaitForNextSequenceReady();
        if (FindNewSeasonShop() is { } shop) yield return Present(shop.ShowEventDialog().WaitForClose());
        yield return Ask(new SpecialOfferModule.OpenLimitedOfferReq());
        yield return Ask(new SpecialOfferModule.OpenSpecialOfferReq { UpdateOnly = IsPopupShownSequence(Sequence.Offers) });
        yield return Ask(new PiggyBankModule.OpenDialogReq { Update = true, NotOpen = IsPopupShownSequence(Sequence.Offers) });
    }

    /// <summary>Returns the seasonal shop if it is new and open. While closed, it mustn't keep other offers from the player.</summary>
    static LimitedCostumeMenu? FindNewSeasonShop() =>
        LimitedCostumeMenu.NeedAutoPopUp && EntitySystem.Get<LimitedCostumeMenu>() is { } shop && shop.IsOnSale() && !shop.IsAllCollected() ? shop : null;

    /// <summary>Shows first which events have ended, and then which ones begin.</summary>
    IEnumerator ShowRegularEvents()
    {
        var studio = GameSystem.FindModule<NonstopEventModule>()!;
        var seasons = GameSystem.FindModule<NonstopEventDataManager>()!;
        yield return Ask(new ButterflyCollectingEventModule.OpenDialogReq { FinishOnly = true });
        yield return Ask(new TailorClassEventModule.OpenDialogReq { FinishOnly = true });
        yield return WaitForNextSequenceReady();
        if (seasons.IsFinishPopupAble())
            yield return Present(studio.NoticeEventEnd(BasicStorage.LastPlayedNonstopEventSeason!, menuHideInstantly: false));
        yield return Ask(new EventManagerModule.DisplayEventPopupRequest());
        yield return Ask(new ButterflyCollectingEventModule.OpenDialogReq());
        yield return Ask(new TailorClassEventModule.OpenDialogReq());
        yield return WaitForNextSequenceReady();
        if (studio.IsEventBegin()) yield return Present(studio.NoticeEventBegin(seasons.CurrentSeason));
    }

    IEnumerator SuggestAccount()
    {
        yield return WaitForNextSequenceReady();
        if (serverModule.SnsId.Length > 0 || !TownOptions.FacebookSuggestTest && !IsAccountSuggestionDue()) yield break;
        yield return Present(FacebookSuggestDialog.Show().WaitForClose());
    }

    /// <summary>Whether to suggest an account: five times at most, once a day, after a stage, and only if there is one to link.</summary>
    bool IsAccountSuggestionDue() =>
        !EnginePlatform.IsForPC && EnginePlatform.IsPlayer && luskModule.IsLogined && !luskModule.IsSnsConnected(QoSnsType.FaceBook)
        && !GameSystem.IsConfigOn(FacebookSuggestDialog.NO_INVITATION)
        && Level.IsReached(TownOptions.FacebookSuggestMinLevel) && BasicStorage.FacebookSuggestCount < MAX_FACEBOOK_SUGGEST_COUNT
        && StagePlayStateModule.IsPlayedToday() && BasicStorage.LastFacebookSuggestTime.Date != TimeModule.Now().Date;

    /// <summary>Offers lives or battery packs to a player who comes back from a lost stage without any.</summary>
    IEnumerator OfferLives()
    {
        yield return WaitForNextSequenceReady();
        if (Heart.BuyAtTown && !Heart.CanUse(1)) yield return Present(Heart.Buy(Chime));
        yield return WaitForNextSequenceReady();
        if (IsPopupShownSequence(Sequence.BuyHeart)) BatteryPack.BuyAtTown = false;
        else if (BatteryPack.BuyAtTown && !BatteryPack.CanUse(1)) yield return Present(BatteryPack.Buy(Chime));

        static void Chime() => SoundModule.PlaySound("AddLife");
    }

    /// <summary>Opens the to-do list after early wins, and once in a run of the game while an episode waits. The studio has none.</summary>
    IEnumerator ShowTodoList()
    {
        yield return WaitForNextSequenceReady();
        if (TownModule.IsEventRegion(townModule.CurrentRegionId)) yield break;
        var isEarlyWin = IsMainStageCleared && !GameSystem.IsConfigOn(TownTutorial.SKIP_SWITCH)
            && Level.IsCleared(LAST_GUIDED_STAGE) && !Level.IsCleared(TutorialOptions.AutoQuestListPopUpLevelUntil);
        if (!isEarlyWin && !(ExecutionCount == 0 && StoryQuest.HasEpisodeFirstQuest())) yield break;
        TownStoryDialogV2.ShowDialog(delay: 0);
        yield return WaitFor.Message<TownStoryDialogV2.DialogClosed>();
        AddPopupShownSequence(Sequence.TodoList);

        // The list also closes for the cutscene of a quest, so this waits until that is over.
        yield return WaitFor.Condition(() => GameSystem.FindModule<TownStoryDialogV2>() is not { IsBusy: true });
    }
}
