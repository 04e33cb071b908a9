namespace Varnok.Protocol;

/// <summary>Takes mails out of the box, with what is attached to them.</summary>
[ToServer]
public class TakeMailsReq : SuccessRequestBase
{
    public List<long>? MailIds;

    [Reply] public List<ServerItem>? GainedItems;
    [Reply] public Dictionary<long, MailTakenResult>? TakenResults;
}
