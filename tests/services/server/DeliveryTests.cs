/*
 * Takes one account through a payment, mails and purchases, logs in again, and compares the totals
 * in SyncReqV3 with what was really handed out. Several steps are repeated or bound to fail, so a
 * total that counts requests instead of gifts comes out wrong. The restart between giving and
 * reading means that the totals must come from the stored account.
 */
using Varnok.Common;
using static Varnok.Protocol.ServerItemType;

namespace Services.Tests;

/// <summary>Tests that the server counts the lives, minutes and costumes that it gives, so that clients find missed ones.</summary>
public class DeliveryTests : ServedAccounts
{
    [Fact]
    public void What_was_handed_out_is_told_at_every_login()
    {
        Prepare(account => account[Coin] = 9000);
        var payment = new PaymentLedger(Folder).Add("shop_coins_1");
        for (var i = 0; i < 2; i++)
            Ask(new PayReq { ItemId = "small", LuskBillingInfo = new() { ProductId = payment.ProductId, StampToken = payment.Stamp } });

        AccountFile.Deliver(Folder, KEY, new Mail { Type = MailType.Heart, SenderId = 9001 });
        AccountFile.Deliver(Folder, KEY, new Mail { Attachments = [ServerItem.NewStackable(ServerItemType.Heart, 3), ServerItem.NewInfiniteItem(InfiniteHeart, 60)] });
        // Expired a second ago, so its cap must be missing from the totals.
        AccountFile.Deliver(Folder, KEY, new Mail { Attachments = [ServerItem.NewCostume("Cosmetic/a/cap")], ExpiredAtUtc = Now.AddSeconds(-1) });
        for (var i = 0; i < 2; i++) Ask(new TakeMailsReq { MailIds = [1, 2, 3] });

        Ask(new PurchaseReq { Kind = PurchaseKind.MoreTurnLv1 });
        Ask(new PurchaseReq { Kind = PurchaseKind.MoreTurnLv1 });
        Assert.False(Ask(new PurchaseReq { Kind = (PurchaseKind)99 }).Success);
        Ask(new PurchaseCostumeReq { TotalPrice = 100, Costumes = [CostumeItem.FromUniqueKey("Jacket/a/b"), CostumeItem.FromUniqueKey("Jacket/a/d"), default] });

        // Developers are allowed here for the DevResetPlayRecordReq below.
        Restart(developers: true);
        // Heart 4 is one for the mail of type Heart and three attached; InfiniteHeart 90 is 30
        // from the payment and 60 from a mail. Jacket/a/b is paid for and then bought again, but
        // listed once.
        Assert.Equal(["Heart 4", "InfiniteHeart 90", "Costume Jacket/a/b", "Costume Jacket/a/d", "Costume Pants/a/c", "None MoreTurnLv1 2"], Told());
        Ask(new DevResetPlayRecordReq());
        Assert.Empty(Told());
    }

    IEnumerable<string> Told() => Ask(new SyncReqV3()).TotalItems!.Where(item => !Account.HasBalance(item.Type))
        .Select(item => string.Join(' ', new[] { $"{item.Type}", item.Desc, item.Count > 0 ? $"{item.Count}" : "" }.Where(word => word != "")));
}
