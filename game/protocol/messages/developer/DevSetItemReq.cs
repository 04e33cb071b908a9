namespace Varnok.Protocol;

/// <summary>Sets a balance.</summary>
[ToServer]
public class DevSetItemReq : SuccessRequestBase
{
    public ServerItem? Item;

    [Reply] public List<ServerItem>? TotalItems;
}
