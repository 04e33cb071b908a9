using Varnok;
using Varnok.Common;

namespace Services;

/// <summary>All that is sold for money: the store takes names and prices from it, the server the goods.</summary>
public class ProductTable : GameTable<ProductRow>
{
    public const string RESOURCE = "CSV/Product/Product";

    /// <summary>On the main thread. A file that cannot be read is logged, and sells nothing.</summary>
    public static ProductTable Load()
    {
        var table = new ProductTable();
        table.LoadCSV(RESOURCE);
        return table;
    }

    /// <summary>The rows that can be sold. Each fault is told once, with the id of its row, and taken out; the rest stays.</summary>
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
