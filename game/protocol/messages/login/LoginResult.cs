namespace Varnok.Protocol;

/// <summary>How a login ended.</summary>
public enum LoginResult
{
    None,
    Unknown,
    OK,
    GameTypeInvalid,
    ParameterInvalid,
    UpdateRequired,
    ProtocolFieldSignatureInvalid,
    QoTokenInvalid,
    LoginFailed,
    Maintenance,
    Blocked,
    AccountSuspended,
}
