namespace Varnok;

public partial class LuskModule
{
    /// <summary>How far a login had come.</summary>
    public enum AuthStep { None, EnterLusk, Login, Guest }

    public class LoginFinished : SuccessMessageBase
    {
        public int ErrorCode;
        public AuthStep Step;
    }

    public class LogoutFinished : SuccessMessageBase
    {
        public int ErrorCode;
    }

    /// <summary>The login that was begun while the game loaded; a usual one follows.</summary>
    public class OnLoadingLoginFailed : SuccessMessageBase;

    /// <summary>The platform knows nobody here yet, so a login follows.</summary>
    public class EnterLuskFinished : MessageBase;

    /// <summary>Somebody is logged in; who it is comes next.</summary>
    public class AuthFinished : MessageBase;

    /// <summary>Asks the platform anew; the answer stands in <see cref="IsMaintenance"/>.</summary>
    public class IsMaintenanceReq : RequestBase;

    public class AccountChanged : MessageBase;

    public class AccountLinkResult : MessageBase
    {
        public bool Result;
    }
}
