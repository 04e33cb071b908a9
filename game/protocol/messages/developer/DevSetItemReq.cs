namespace Varnok.Protocol;

/// <summary>Sets how many items of a kind a developer's account has.</summary>
[ToServer]
public class DevSetItemReq : SuccessRequestBase
{
    public ServerItem? Item;

    [Reply] public List<ServerItem>? TotalItems;
}
