using Services;

namespace Workbench;

/// <summary>The words of play scripts for offers and the piggy bank.</summary>
static class OfferValues
{
    [PlayWith("offers")]
    static void Offers(PlayHead head, bool isMet) => head.Config.TryAdd(OfferTable.NO_OFFERS, $"{!isMet}");

    [PlayWith("piggy-bank")]
    static void PiggyBank(PlayHead head, bool isMet) => head.Config.TryAdd(PiggyBankModule.NO_PIGGY_BANK, $"{!isMet}");

    [PlayValue("special-offer")] static string SpecialOffer() => OrNone(BasicStorage.LastSpecialOfferId);
    [PlayValue("limited-offer")] static string LimitedOffer() => OrNone(BasicStorage.LastLimitedOfferId);
    [PlayValue("bank-coins")] static int BankCoins() => PiggyBankModule.CurrentCoin;

    [PlayValue("bank")]
    static string Bank() => BasicStorage.PiggyBankProductId switch { PiggyBankModule.TYPE_A_PID => "first", PiggyBankModule.TYPE_B_PID => "second", _ => "none" };

    /// <summary>"deposit 300": fills the piggy bank as stages do that have paid so many coins.</summary>
    [PlayStep("deposit")]
    static PlayAction Deposit(PlayLine line) => int.TryParse(line.Rest, out var coins)
        ? _ => PlayRoutine.Once(() => GameSystem.FindModule<PiggyBankModule>()!.AddCoin(coins))
        : throw line.Wants("a number of coins");

    /// <summary>"offer-clock -960": sets the clock of offers and piggy bank so many hours off.</summary>
    [PlayStep("offer-clock")]
    static PlayAction OfferClock(PlayLine line) => int.TryParse(line.Rest, out var hours)
        ? _ => PlayRoutine.Once(() =>
        {
            BasicStorage.TimeAdjustForDev = TimeSpan.FromHours(hours);
            StorageModule.Save<BasicStorage>();
        })
        : throw line.Wants("whole hours");

    /// <summary>"draw-offer so0042": draws special offers until that one comes, so that a play doesn't depend on luck.</summary>
    [PlayStep("draw-offer")]
    static PlayAction DrawOffer(PlayLine line)
    {
        var id = line.Text("the id of an offer");
        return play => play.Until(() =>
        {
            var offers = GameSystem.FindModule<SpecialOfferModule>()!;
            offers.ForceFinishSpecialOffer();
            return offers.UpdateSpecialOffer() && offers.GetCurrentSpecialOfferId() == id;
        }, "it is never drawn");
    }

    static string OrNone(string? id) => string.IsNullOrEmpty(id) ? "none" : id;
}
