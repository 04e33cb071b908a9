/*
 * Reports what Sound finds wrong with the products, then tests each product that it returns for
 * its texts, costumes, content and place in the shop. The two sets of places grow over the whole
 * loop, since a clash shows only between rows. The payment ids come last, as they are looked up
 * among the same products.
 */
using Services;

namespace Workbench;

/// <summary>Checks that every product can be sold, has a name, and shares its place in the coin shop with no other.</summary>
static class ProductCheck
{
    [ChecksTables]
    public static void Run(TableProblems problems)
    {
        var products = ProductTable.Load().Sound((id, problem) => problems.At(ProductTable.RESOURCE, id).Expect(condition: false, problem));
        HashSet<int> shortPlaces = [], longPlaces = [];
        foreach (var row in products)
        {
            var at = problems.At(ProductTable.RESOURCE, row.Id);
            var args = new BillingModule.PayItemArgs(new(row.ToPayItem().ArgsForClient));
            at.Expect(GameDB.TextTable.Contains(row.Title), $"Title names {row.Title}, which is missing");
            at.Refers("descTextKey", args.DescTextKey, GameDB.TextTable.Contains);
            at.Refers("Costumes", row.Costumes, LookCheck.IsWearable);
            at.Refers("OneCostumeOf", row.OneCostumeOf, LookCheck.IsWearable);
            at.Expect(row.Goods.Count + row.Costumes.Count + row.ArgMax > 0, "it brings nothing");
            // Place 0 means that the product is not in this list, so any number of rows may have
            // it. Add returns false for a place already taken: of two rows with place 3, the
            // second is reported.
            at.Expect(args.ShopItemFirst == 0 || shortPlaces.Add(args.ShopItemFirst), "its place in the short list is taken");
            at.Expect(args.ShopItem == 0 || longPlaces.Add(args.ShopItem), "its place in the long list is taken");
            var isInShop = args.ShopItemFirst != 0 || args.ShopItem != 0;
            // A product outside both lists may bring costumes.
            at.Expect(!isInShop || row.Costumes.Count + row.OneCostumeOf.Count == 0, "the coin shop also opens in a stage, where nobody can dress");
        }
        foreach (var row in GameDB.PayItemIdTable.Rows)
            problems.At("CSV/PayItemId/PayItemId", row.Id).Refers("ProductId", row.ProductId, id => products.Exists(each => each.ProductId == id));
    }
}
