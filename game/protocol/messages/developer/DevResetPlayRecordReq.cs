namespace Varnok.Protocol;

/// <summary>Forgets which stages were played.</summary>
[ToServer]
public class DevResetPlayRecordReq : SuccessRequestBase;
