namespace Varnok.Protocol;

/// <summary>Makes the server forget which stages a developer has played.</summary>
[ToServer]
public class DevResetPlayRecordReq : SuccessRequestBase;
