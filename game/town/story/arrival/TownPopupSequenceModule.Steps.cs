using System.Collections;

namespace Varnok;

// What each step of an arrival brings up. Whoever is asked replies once its pop-up has closed, with success if there was one.
public partial class TownPopupSequenceModule
{
    const int MAX_FACEBOOK_SUGGEST_COUNT = 5;

    /// <summary>Up to this stage the tutorial leads to the list.</summary>
    const int LAST_GUIDED_STAGE = 4;

    [Injection] readonly LuskModule luskModule = null!;
    [Injection] readonly ServerModule serverModule = null!;
    [Injection] readonly TownModule townModule = null!;

    /// <summary>None for a step that does not belong to this kind of arrival.</summary>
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

    IEnumerator CloseMissedEpisode()
    {
        if (GameSystem.FindModule<StoryQuest>()!.FindMissedClosing() is not { } closing) yield break;
        yield return WaitForNextSequenceReady();
        TownCanvasController.SetBlockStatus(true);
        yield return Present(closing);
        TownCanvasController.SetBlockStatus(false);
    }

    IEnumerator TellOfExchangedSeasonCoins()
    {
        yield return WaitForNextSequenceReady();
        if (!serverModule.IsSeasonCoinExchanged) yield break;
        serverModule.IsSeasonCoinExchanged = false;
        yield return Present(TemplateDialog.Show("UI/SeasonShopEndDialog", DialogOptions.AutoClose | DialogOptions.CancelWhenTouchOutside).WaitForClose());
    }

    /// <summary>The limited offer may always open; the others only while no offer has.</summary>
    IEnumerator ShowOffers()
    {
        yield return WaitForNextSequenceReady();
        if (FindNewSeasonShop() is { } shop) yield return Present(shop.ShowEventDialog().WaitForClose());
        yield return Ask(new SpecialOfferModule.OpenLimitedOfferReq());
        yield return Ask(new SpecialOfferModule.OpenSpecialOfferReq { UpdateOnly = IsPopupShownSequence(Sequence.Offers) });
        yield return Ask(new PiggyBankModule.OpenDialogReq { Update = true, NotOpen = IsPopupShownSequence(Sequence.Offers) });
    }

    /// <summary>None while it is closed: it shows itself when it opens, and keeps no other offer from the player until then.</summary>
    static LimitedCostumeMenu? FindNewSeasonShop() =>
        LimitedCostumeMenu.NeedAutoPopUp && EntitySystem.Get<LimitedCostumeMenu>() is { } shop && shop.IsOnSale() && !shop.IsAllCollected() ? shop : null;

    /// <summary>What has ended comes before what begins.</summary>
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

    /// <summary>Five times at most, once a day, after a stage, and only where there is an account to link.</summary>
    bool IsAccountSuggestionDue() =>
        !EnginePlatform.IsForPC && EnginePlatform.IsPlayer && luskModule.IsLogined && !luskModule.IsSnsConnected(QoSnsType.FaceBook)
        && !GameSystem.IsConfigOn(FacebookSuggestDialog.NO_INVITATION)
        && Level.IsReached(TownOptions.FacebookSuggestMinLevel) && BasicStorage.FacebookSuggestCount < MAX_FACEBOOK_SUGGEST_COUNT
        && StagePlayStateModule.IsPlayedToday() && BasicStorage.LastFacebookSuggestTime.Date != TimeModule.Now().Date;

    /// <summary>For whoever comes back from a lost stage with nothing left to play with.</summary>
    IEnumerator OfferLives()
    {
        yield return WaitForNextSequenceReady();
        if (Heart.BuyAtTown && !Heart.CanUse(1)) yield return Present(Heart.Buy(Chime));
        yield return WaitForNextSequenceReady();
        if (IsPopupShownSequence(Sequence.BuyHeart)) BatteryPack.BuyAtTown = false;
        else if (BatteryPack.BuyAtTown && !BatteryPack.CanUse(1)) yield return Present(BatteryPack.Buy(Chime));

        static void Chime() => SoundModule.PlaySound("AddLife");
    }

    /// <summary>The list opens by itself after the early wins, and once a run while an episode waits to be begun. The photo studio has no list.</summary>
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

        // It also closes for the scene of a quest.
        yield return WaitFor.Condition(() => GameSystem.FindModule<TownStoryDialogV2>() is not { IsBusy: true });
    }
}
