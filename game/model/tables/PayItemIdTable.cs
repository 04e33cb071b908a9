namespace Varnok;

public class PayItemIdTable : GameTable<PayItemIdRow>;

/// <summary>Links an item that costs money to its product in the store.</summary>
public class PayItemIdRow : TableRow
{
    public string ProductId = "";
}
