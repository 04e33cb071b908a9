using Varnok;
using Varnok.Common;

namespace Services;

/// <summary>The table of all that is sold for money: the store uses its names and prices, the server its goods.</summary>
public class ProductTable : GameTable<ProductRow>
{
    public const string RESOURCE = "CSV/Product/Product";

    /// <summary>Reads the table, on the main thread. When the file can't be read, that is logged and nothing is sold.</summary>
    public static ProductTable Load()
    {
        var table = new ProductTable();
        table.LoadCSV(RESOURCE);
        return table;
    }

    /// <summary>Returns the products that can be sold. Reports each mistake, with the id of its row, and removes only that.</summary>
    public List<ProductRow> Sound(Action<string, string> complain)
    {
        if (Count == 0) complain(RESOURCE, "there are no products");
        List<ProductRow> sound = [];
        foreach (var row in Rows)
        {
            if (sound.Exists(each => each.Id == row.Id)) complain(row.Id, "the id is there twice");
            else if (row.Price <= 0) complain(row.Id, "it has no price");
            else if (row.ArgMin < 0 || row.ArgMin > row.ArgMax) complain(row.Id, "ArgMin is not between 0 and ArgMax");
            else
            {
                row.Goods.RemoveAll(good => IsFaulty(ProductRow.ReadGood(good) == null, $"{good} is nothing that can be sold"));
                row.Costumes.RemoveAll(IsBrokenKey);
                row.OneCostumeOf.RemoveAll(IsBrokenKey);
                sound.Add(row);
            }

            bool IsBrokenKey(string key) => IsFaulty(CostumeItem.ReadUniqueKey(key) == null, $"{key} is not the key of a costume");

            bool IsFaulty(bool isFaulty, string problem)
            {
                if (isFaulty) complain(row.Id, problem);
                return isFaulty;
            }
        }
        return sound;
    }
}
