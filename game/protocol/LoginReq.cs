namespace Varnok.Protocol;

/// <summary>The first request of each session. The reply tells what the server knows of the player.</summary>
public class LoginReq : SuccessRequestBase
{
    public string ClientVersion = "";
    public string LoginKey = "";
    public string AdId = "";

    // What comes back.
    public bool IsUpdatedRecommended;
    public string ServerName = "";
    public DateTime ServerTime;
    public bool IsNewUser;
    public DateTime UserCreatedTimeUtc;
    public long UserId;
    public string SnsId = "";
    public bool IsSeasonCoinExchanged;
}
