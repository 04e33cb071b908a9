namespace Varnok.Protocol;

/// <summary>Sets the main stage that is played next.</summary>
[ToServer]
public class DevSetStageReq : SuccessRequestBase
{
    public int StageNumber;
}
