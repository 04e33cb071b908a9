namespace Varnok;

public class PayItemIdTable : GameTable<PayItemIdRow>;

/// <summary>An item for money, and the product of the store behind it.</summary>
public class PayItemIdRow : TableRow
{
    public string ProductId = "";
}
