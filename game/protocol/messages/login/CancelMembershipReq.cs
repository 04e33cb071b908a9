namespace Varnok.Protocol;

/// <summary>Deletes the account for good.</summary>
[ToServer]
public class CancelMembershipReq : SuccessRequestBase
{
    [Reply] public AccountState AccountState;
}
