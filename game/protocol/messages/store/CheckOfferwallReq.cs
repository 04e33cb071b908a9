namespace Varnok.Protocol;

/// <summary>Asks the server to look for rewards of the offerwall.</summary>
[ToServer]
public class CheckOfferwallReq : SuccessRequestBase;
