namespace Varnok.Protocol;

/// <summary>Announces a payment before the store is asked for it.</summary>
[ToServer]
public class PreparePayReq : SuccessRequestBase
{
    public string? ProductId;

    /// <summary>The coins in the piggy bank, when that is bought.</summary>
    public int IntArg1;
}
