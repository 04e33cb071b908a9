/*
 * Reports what Sound finds wrong with the offers, then tests each offer that it returns against
 * the products, texts, dialogs and event rewards. The priority splits them: with 0 an offer runs
 * for its RemainTime and must hold no costume, otherwise it needs an UntilDay and, but for two
 * types, a dialog template. Finally the products of the piggy banks must exist.
 */
using Services;

namespace Workbench;

/// <summary>Checks that every offer can begin, has its dialog and its name, and sells things that exist.</summary>
static class OfferCheck
{
    [ChecksTables]
    public static void Run(TableProblems problems)
    {
        // The check of products reports their mistakes.
        var products = ProductTable.Load().Sound((_, _) => { });
        var offers = OfferTable.Load().Sound(products, (id, problem) => problems.At(OfferTable.RESOURCE, id).Expect(condition: false, problem));
        foreach (var row in offers)
        {
            var at = problems.At(OfferTable.RESOURCE, row.Id);
            var args = new SpecialOfferModule.SpecialOfferArgs(new(row.Args));
            at.Refers("packageName", args.PackageName, GameDB.TextTable.Contains);
            // Only the field that belongs to the offer's priority counts: with priority 0, a
            // RemainTime of 0 is reported even if UntilDay is set.
            at.Expect(args.Priority == 0 ? args.RemainTime > 0 : row.UntilDay > 0, "it lasts no time");
            at.Expect(row.SentFrom <= row.SentTo, "SentTo is before SentFrom");
            if (args.Priority == 0)
            {
                var dresses = products.Exists(each => row.Products.Contains(each.Id) && each.Costumes.Count + each.OneCostumeOf.Count > 0);
                at.Expect(!dresses, "the coin shop also sells it in a stage, where nobody can dress");
            }
            else if (args.Type is not (SpecialOfferModule.CHRISTMAS or SpecialOfferModule.BEACH_CONTEST))
                at.Refers("its dialog", LimitedOfferDialog.TemplateOf(args), name => Resources.Exists(name, typeof(SceneNode)));
            // The rest concerns offers that begin with a free gift. Reading the first product
            // needs a row with at least one.
            if (row.Products[0] != LimitedOfferDialog.FREE) continue;
            at.Expect(args.Priority != 0 && args.SamePidEnable, "only with a priority and samePidEnable does its gift count as taken");
            // Event id and kind must match in the same row; a reward of the right event but
            // another kind does not do.
            var hasReward = GameDB.EventRewardTable.Rows.Exists(reward => reward.EventId == args.EventRewardId && reward.Kind == args.EventRewardKind);
            at.Expect(hasReward, "its gift has no event reward");
        }
        foreach (var bank in (string[])[PiggyBankModule.TYPE_A_PID, PiggyBankModule.TYPE_B_PID])
            problems.At(ProductTable.RESOURCE, bank).Expect(products.Exists(each => each.ProductId == bank), "this piggy bank is missing");
    }
}
