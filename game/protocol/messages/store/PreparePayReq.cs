namespace Varnok.Protocol;

/// <summary>Announces a payment before the store is asked for it.</summary>
[ToServer]
public class PreparePayReq : SuccessRequestBase
{
    public string? ProductId;

    /// <summary>For the piggy bank: the coins in it.</summary>
    public int IntArg1;
}
