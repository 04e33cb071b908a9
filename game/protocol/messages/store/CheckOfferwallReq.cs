namespace Varnok.Protocol;

/// <summary>Asks the server to look for rewards that the player has earned at the offerwall.</summary>
[ToServer]
public class CheckOfferwallReq : SuccessRequestBase;
