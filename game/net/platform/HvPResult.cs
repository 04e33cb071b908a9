namespace Varnok;

/// <summary>How a request to the publisher's platform ended.</summary>
public class HvPResult
{
    public const int SUCCESS = 0;
    public const int MAINTENANCE = -9;

    public int ErrorCode;
    public string ErrorText = "";

    public bool IsSuccess => ErrorCode == SUCCESS;
}

/// <summary>Who is logged in.</summary>
public class HvPLuskUserInfoResult : HvPResult
{
    /// <summary>The account's serial number.</summary>
    public long Qosn;
    public string Token = "";
    public string QorCode = "";
    public string? Name;
}
