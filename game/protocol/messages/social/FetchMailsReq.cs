namespace Varnok.Protocol;

/// <summary>Fetches the mails in the player's mailbox.</summary>
[ToServer]
public class FetchMailsReq : SuccessRequestBase
{
    [Reply] public List<Mail>? Mails;
}
