namespace Varnok.Protocol;

/// <summary>The first request of each session. The reply tells what the server knows of the player.</summary>
[ToServer]
public class LoginReq : SuccessRequestBase
{
    public string? ClientVersion;
    public string? ProtocolVersion;

    /// <summary>The account's serial number at the platform, which identifies it.</summary>
    public string? LoginKey;
    public string? UserName;
    public string? Secret;

    /// <summary>Proves that the account belongs to the sender. Never log it.</summary>
    public string? QoToken;
    public string? QorCode;
    public AccountLink AccountLink;
    public string? Market;
    public string? Country;
    public string? CountryCode;
    public string? Locale;
    public LangCode LangCode;
    public string? OS;
    public string? Device;
    public string? Ip;
    public string? AdId;
    public DateTime ClockTime;
    public int HeartCount;
    public string? ProtocolFieldSignature;

    [Reply] public LoginResult Result;
    [Reply] public bool IsUpdatedRecommended;
    [Reply] public string ServerName = "";
    [Reply] public DateTime ServerTime;
    [Reply] public bool IsNewUser;
    [Reply] public DateTime UserCreatedTimeUtc;
    [Reply] public long UserId;
    [Reply] public string SnsId = "";
    [Reply] public bool IsSeasonCoinExchanged;
    [Reply] public string Message = "";
}
