namespace Varnok.Protocol;

/// <summary>Sets the main stage that a developer plays next.</summary>
[ToServer]
public class DevSetStageReq : SuccessRequestBase
{
    public int StageNumber;
}
