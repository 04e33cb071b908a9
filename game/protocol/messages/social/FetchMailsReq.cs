namespace Varnok.Protocol;

/// <summary>Asks what lies in the mailbox.</summary>
[ToServer]
public class FetchMailsReq : SuccessRequestBase
{
    [Reply] public List<Mail>? Mails;
}
