/*
 * Success is OK, which is 2; 0 is None, the value before any reply.
 */
namespace Varnok.Protocol;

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
