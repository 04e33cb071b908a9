namespace Varnok.Protocol;

/// <summary>Asks friends for a life.</summary>
[ToServer]
public class SendHeartAskingMailsReq : SuccessRequestBase
{
    public List<long>? ReceiverIds;
}
