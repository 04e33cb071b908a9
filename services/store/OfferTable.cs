using Varnok;

namespace Services;

/// <summary>The table of special and limited offers that the server sends.</summary>
public class OfferTable : GameTable<OfferRow>
{
    public const string RESOURCE = "CSV/Offer/Offer";

    /// <summary>The switch in the configuration that stops all offers of the server inside the game.</summary>
    public const string NO_OFFERS = "NoOffers";

    /// <summary>Reads the table, on the main thread. When the file can't be read, that is logged and there are no offers.</summary>
    public static OfferTable Load()
    {
        var table = new OfferTable();
        table.LoadCSV(RESOURCE);
        return table;
    }

    /// <summary>
    /// Returns the offers that can be sold, and reports each other one with its id. An offer with a drawn costume gets the list of possible
    /// ones as "randomCostumes".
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
