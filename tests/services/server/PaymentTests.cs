/*
 * Plays both sides of a purchase: PaymentLedger writes the store's record into the test's folder,
 * and HandIn sends the server a receipt with the record's product and stamp. The server must find
 * the record, grant the goods of the item, remember the payment and remove the record. The
 * offerwall works through a text file of dates in the same folder, which the server turns into
 * mails. The tests then compare the reply, the stored balance and what is left in the ledger.
 */
using static Varnok.Protocol.ServerItemType;

namespace Services.Tests;

/// <summary>Tests what the server grants for entries in the records of the store and the offerwall.</summary>
public class PaymentTests : ServedAccounts
{
    /// <summary>
    /// A new ledger for each use, so what it returns is read from the folder and not remembered
    /// from an earlier call.
    /// </summary>
    PaymentLedger Ledger => new(Folder);

    [Fact]
    public void A_receipt_brings_the_goods_of_its_own_product_once()
    {
        var payment = Ledger.Add("shop_coins_1");
        var paid = HandIn("small", payment);
        Assert.Equal("900 Coin(Cash), 100 Coin(Free), InfiniteHeart 30 Minutes, Costume Jacket/a/b, Costume Pants/a/c", Describe(paid.VariedItems));
        Assert.Equal((true, false), (paid.InAppPayInfo!.IsCoin1Bought, paid.InAppPayInfo.IsCoin2Bought));
        Assert.Equal(["shop_coins_1"], paid.InAppPayInfo.BoughtIds!);
        Assert.Empty(Ledger.All());
        // 2000 coins to begin with and 900 + 100 from the one payment that counts.
        Assert.Equal((PayReqResult.Duplicated, 3000), (HandIn("small", payment).Result, Stored[Coin]));

        // The account begins anew with 2000 coins, but the receipt stays used up, so giving up an
        // account doesn't make it valid again.
        Ask(new CancelMembershipReq());
        LogIn(Me);
        Assert.Equal((PayReqResult.Duplicated, 2000), (HandIn("small", payment).Result, Stored[Coin]));
    }

    /// <summary>
    /// The ledger holds one payment, for shop_bank. The rows name an unknown item, an item of
    /// another product, a product that the stamp wasn't issued for, an invented stamp, and one in
    /// the form of a path. Null stands for the real stamp.
    /// </summary>
    [Theory]
    [InlineData("unknown", "shop_bank", null, PayReqResult.NoSuchItem)]
    [InlineData("small", "shop_bank", null, PayReqResult.StampInvalid)]
    [InlineData("small", "shop_coins_1", null, PayReqResult.StampInvalid)]
    [InlineData("bank", "shop_bank", "made-up", PayReqResult.StampInvalid)]
    [InlineData("bank", "shop_bank", "../Platform", PayReqResult.StampInvalid)]
    public void A_receipt_that_the_store_does_not_bear_out_brings_nothing(string item, string product, string? stamp, PayReqResult result)
    {
        var payment = Ledger.Add("shop_bank");
        var refused = HandIn(item, new(product, stamp ?? payment.Stamp));
        Assert.Equal((result, 2000), (refused.Result, Stored[Coin]));
        Assert.Empty(Ask(new SyncReqV3()).InAppPayInfo!.BoughtIds!);
        // The refusals must not use up the real payment.
        Assert.True(HandIn("bank", payment).Success);
    }

    [Fact]
    public void A_payment_that_the_store_had_no_time_to_forget_is_not_granted_again()
    {
        var payment = Ledger.Add("shop_coins_1");
        var file = Directory.GetFiles(Path.Combine(Folder, "Store")).Single();
        var record = File.ReadAllBytes(file);
        HandIn("small", payment);
        // Puts the record back, as if the store had granted the goods but stopped before it could
        // delete it. The second receipt must pay nothing and clear the record away.
        File.WriteAllBytes(file, record);
        Assert.Equal((PayReqResult.Duplicated, 3000), (HandIn("small", payment).Result, Stored[Coin]));
        Assert.Empty(Ledger.All());
    }

    /// <summary>
    /// 1800 is paid as announced, 9000 is cut to the item's ArgMax of 2500, and -1 adds nothing,
    /// though the payment still succeeds.
    /// </summary>
    [Theory]
    [InlineData(1800, 3800)]
    [InlineData(9000, 4500)]
    [InlineData(-1, 2000)]
    public void The_piggy_bank_pays_what_was_announced_even_after_a_restart(int announced, int coins)
    {
        Ask(new PreparePayReq { ProductId = "shop_bank", IntArg1 = announced });
        Restart();
        // The item is named by its product id here, not by "bank"; the server accepts both.
        Assert.Equal((true, coins), (HandIn("shop_bank", Ledger.Add("shop_bank")).Success, Stored[Coin]));
    }

    [Fact]
    public void Offers_begin_on_the_day_of_the_last_login_before_stage_15()
    {
        var made = Now.Date;
        Assert.Equal(made, Stored.OfferDayZero);
        // The syncs come one, two and three days after the account was made. The one at stage 14
        // is the last that moves the day, so it ends at two.
        foreach (var stage in (int[])[3, 14, 15])
        {
            Prepare(account => account.StageNumber = stage);
            Now = Now.AddDays(1);
            Ask(new SyncReqV3());
        }
        Assert.Equal(made.AddDays(2), Stored.OfferDayZero);
    }

    [Fact]
    public void No_drawn_costume_comes_twice()
    {
        // Four payments for a draw of three costumes. The query is lazy: the payments are made
        // when Order reads it, and reading it again would make four more.
        var drawn = Enumerable.Range(0, 4).SelectMany(_ => HandIn("beach", Ledger.Add("shop_beach")).VariedItems!).Select(item => item.Desc);
        Assert.Equal(["Jacket/a/1", "Jacket/a/2", "Jacket/a/3"], drawn.Order());
    }

    [Fact]
    public void Each_day_of_the_offerwall_brings_one_mail()
    {
        // The file is written anew each time. The same date again brings no second mail, and a
        // line that is no date is skipped without losing the one after it.
        foreach (var (days, mails) in new[] { ("", 0), ("2026-06-10", 1), ("2026-06-10", 1), ("2026-06-10\nsoon\n2026-06-11", 2) })
        {
            File.WriteAllText(Path.Combine(Folder, "Offerwall.txt"), days);
            Assert.True(Ask(new CheckOfferwallReq()).Success);
            Assert.Equal(Enumerable.Repeat("8: 200 Coin(Free)", mails),
                Ask(new FetchMailsReq()).Mails!.Select(mail => $"{mail.Content}: {Describe(mail.Attachments)}"));
        }
    }

    [Fact]
    public void A_login_brings_what_the_offerwall_owes_but_never_waits_for_its_file()
    {
        var file = Path.Combine(Folder, "Offerwall.txt");
        File.WriteAllText(file, "2026-06-10");
        // The file is locked, so the server can't read it, and the sync must succeed all the same.
        using (File.Open(file, FileMode.Open, FileAccess.Read, FileShare.None)) Assert.True(Ask(new SyncReqV3()).Success);
        for (var login = 0; login < 2; login++) Assert.True(Ask(new SyncReqV3()).Success);
        // Without the file, the mail can only come from the syncs before, not from the fetch.
        File.Delete(file);
        Assert.Single(Ask(new FetchMailsReq()).Mails!, mail => mail.Content == "8");
    }

    PayReq HandIn(string item, PaymentLedger.Payment payment) =>
        Ask(new PayReq { ItemId = item, LuskBillingInfo = new() { ProductId = payment.ProductId, StampToken = payment.Stamp } });
}
