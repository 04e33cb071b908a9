using Varnok.Protocol;

namespace Services;

/// <summary>Decides whether players may log in. A refused login gets a kick, whose details choose the dialog that is shown.</summary>
public sealed class LoginGate
{
    const string LOGIN_RESULT_KEY = "LoginResult";
    const string LOGIN_MESSAGE_KEY = "LoginMessage";

    public static readonly LoginGate Open = new(null);

    public static readonly LoginGate UpdateRequired = new(new() { [LOGIN_RESULT_KEY] = nameof(LoginResult.UpdateRequired) });

    /// <summary>Refuses all logins. The client speaks of maintenance when it is told that it is newer than the server.</summary>
    public static readonly LoginGate Maintenance = new(new()
    {
        [TSEProtocol.RESULT_KEY] = TSEProtocol.RESULT_PROTOCOL_VERSION_HIGH,
        [LOGIN_RESULT_KEY] = nameof(LoginResult.Maintenance),
    });

    readonly Dictionary<string, string>? details;

    LoginGate(Dictionary<string, string>? details) => this.details = details;

    /// <param name="reason">A number from 1 to 6 that chooses the text for the player.</param>
    public static LoginGate Blocked(DateTime untilUtc, int reason) => new(new()
    {
        [LOGIN_RESULT_KEY] = nameof(LoginResult.Blocked),
        [LOGIN_MESSAGE_KEY] = $"BlockEndDate={untilUtc.ToBinary()},BlockReason={reason}",
    });

    internal Dictionary<string, string>? Kick() => details == null ? null : new(details);
}
