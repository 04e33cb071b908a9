namespace Varnok.Protocol;

/// <summary>Takes mails out of the mailbox, together with the items attached to them.</summary>
[ToServer]
public class TakeMailsReq : SuccessRequestBase
{
    public List<long>? MailIds;

    [Reply] public List<ServerItem>? GainedItems;
    [Reply] public Dictionary<long, MailTakenResult>? TakenResults;
}
