namespace Varnok.Protocol;

/// <summary>Sends friends a life.</summary>
[ToServer]
public class SendHeartMailsReq : SuccessRequestBase
{
    public List<long>? ReceiverIds;
}
