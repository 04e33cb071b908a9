namespace Varnok.Protocol;

/// <summary>Asks for further texts about the products.</summary>
[ToServer]
public class GetInAppPayAdditionalInfoReq : SuccessRequestBase
{
    [Reply] public Dictionary<string, string>? ProductIdToInfo;
}
