using System.Collections;

namespace Varnok;

// What each step of an arrival brings up. Whoever is asked replies once its pop-up has closed, with success if there was one.
public partial class TownPopupSequenceModule
{
    const int MAX_FACEBOOK_SUGGEST_COUNT = 5;

    [Injection] readonly LuskModule luskModule = null!;
    [Injection] readonly ServerModule serverModule = null!;

    /// <summary>None for a step that does not belong to this kind of arrival.</summary>
    IEnumerator? RoutineOf(Sequence step) => step switch
    {
        Sequence.ComebackReward when isFromTitle => Ask(new ComebackRewardModule.Check()),
        Sequence.ChangeSeasonCoin => TellOfExchangedSeasonCoins(),
        Sequence.CheckAttendance => Ask(new AttendanceModule.CheckAttendanceRequest { FromPopupSequence = true }),
        Sequence.SeasonEvents => Ask(new SpecialCostumeEventModule.OpenDialogReq()),
        Sequence.Offers => ShowOffers(),
        Sequence.RegularEvents => ShowRegularEvents(),
        Sequence.FacebookSuggest when !isFromTitle => SuggestAccount(),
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
        if (LimitedCostumeMenu.NeedAutoPopUp) yield return Present(ShowSeasonShop());
        yield return Ask(new SpecialOfferModule.OpenLimitedOfferReq());
        yield return Ask(new SpecialOfferModule.OpenSpecialOfferReq { UpdateOnly = IsPopupShownSequence(Sequence.Offers) });
        yield return Ask(new PiggyBankModule.OpenDialogReq { Update = true, NotOpen = IsPopupShownSequence(Sequence.Offers) });
    }

    static IEnumerator ShowSeasonShop()
    {
        if (EntitySystem.Get<LimitedCostumeMenu>() is { } shop && shop.IsOnSale() && !shop.IsAllCollected())
            yield return shop.ShowEventDialog()?.WaitForClose();
    }

    /// <summary>What has ended comes before what begins.</summary>
    IEnumerator ShowRegularEvents()
    {
        var studio = GameSystem.FindModule<NonstopEventModule>()!;
        yield return Ask(new ButterflyCollectingEventModule.OpenDialogReq { FinishOnly = true });
        yield return Ask(new TailorClassEventModule.OpenDialogReq { FinishOnly = true });
        yield return WaitForNextSequenceReady();
        if (NonstopEventDataManager.IsFinishPopupAble())
            yield return Present(studio.NoticeEventEnd(BasicStorage.LastPlayedNonstopEventSeason, menuHideInstantly: false));
        yield return Ask(new EventManagerModule.DisplayEventPopupRequest());
        yield return Ask(new ButterflyCollectingEventModule.OpenDialogReq());
        yield return Ask(new TailorClassEventModule.OpenDialogReq());
        yield return WaitForNextSequenceReady();
        if (studio.IsEventBegin()) yield return Present(studio.NoticeEventBegin(NonstopEventDataManager.CurrentSeason));
    }

    IEnumerator SuggestAccount()
    {
        yield return WaitForNextSequenceReady();
        if (serverModule.SnsId.Length > 0 || !TownOptions.FacebookSuggestTest && !IsAccountSuggestionDue()) yield break;
        if (FacebookSuggestDialog.Show() is { } dialog) yield return Present(dialog.WaitForClose());
    }

    /// <summary>Five times at most, once a day, after a stage, and only where there is an account to link.</summary>
    bool IsAccountSuggestionDue() =>
        !EnginePlatform.IsForPC && EnginePlatform.IsPlayer && luskModule.IsLogined && !luskModule.IsSnsConnected(QoSnsType.FaceBook)
        && Level.IsReached(TownOptions.FacebookSuggestMinLevel) && BasicStorage.FacebookSuggestCount < MAX_FACEBOOK_SUGGEST_COUNT
        && StagePlayStateModule.IsPlayedToday() && BasicStorage.LastFacebookSuggestTime.Date != TimeModule.Now().Date;
}
