using Varnok;

namespace Services;

/// <summary>The special and the limited offers that the server sends at a login.</summary>
public class OfferTable : GameTable<OfferRow>
{
    public const string RESOURCE = "CSV/Offer/Offer";

    /// <summary>The switch of the configuration under which the embedded server sends none.</summary>
    public const string NO_OFFERS = "NoOffers";

    /// <summary>On the main thread. A file that cannot be read is logged, and offers nothing.</summary>
    public static OfferTable Load()
    {
        var table = new OfferTable();
        table.LoadCSV(RESOURCE);
        return table;
    }

    /// <summary>
    /// The rows that can be sold; each other is told once, with its id. An offer whose costume is drawn gets the pieces of its product
    /// as "randomCostumes".
    /// </summary>
    public List<OfferRow> Sound(List<ProductRow> products, Action<string, string> complain)
    {
        List<OfferRow> sound = [];
        foreach (var row in Rows)
        {
            var missing = row.Products.Where((name, index) => Find(name) == null && (index, name) != (0, LimitedOfferDialog.FREE)).FirstOrDefault();
            if (sound.Exists(each => each.Id == row.Id)) complain(row.Id, "the id is there twice");
            else if (row.Products.Count is 0 or > OfferRow.MOST_PRODUCTS) complain(row.Id, "it must have one to three products");
            else if (missing != null) complain(row.Id, $"Products names {missing}, which is missing");
            else
            {
                if (Find(row.Products[0])?.OneCostumeOf is [_, ..] pieces) row.Args += ",randomCostumes=" + string.Join('|', pieces);
                sound.Add(row);
            }
        }
        return sound;

        ProductRow? Find(string name) => products.Find(product => product.Id == name);
    }
}
