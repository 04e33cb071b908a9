using System.Collections;

namespace Varnok;

/// <summary>The session with the game server. There is no server to talk to yet: each login succeeds, at the time of this device.</summary>
public partial class ServerModule : Module
{
    /// <summary>How long <see cref="TryOpen"/> waits.</summary>
    const float OPEN_TIMEOUT = 5;

    [Injection] readonly LuskModule luskModule = null!;
    [Managed] Chore? loginChore;

    /// <summary>Opening lasts until the player is logged in and the tasks of the login are done.</summary>
    public enum State { Closed, Opening, Opened }

    public class Opened : MessageBase
    {
        public bool IsUpdatedRecommended;
    }

    public class Closed : MessageBase
    {
        /// <summary>The server wants a newer client.</summary>
        public bool IsVersionLow;

        /// <summary>The client is newer than the server, which may be under maintenance.</summary>
        public bool IsVersionHigh;
        public bool IsBlocked;
        public DateTime BlockEndDateUtc;
        public string BlockReason = "";
    }

    // The tasks of a login, in their order. One that fails closes the session; one that nobody takes does not.
    public class LoginTaskSyncReq : SuccessRequestBase;
    public class LoginTaskBackupReq : SuccessRequestBase;
    public class LoginTaskFriendReq : SuccessRequestBase;

    public State CurrentState { get; private set; }
    public bool IsClosed => CurrentState == State.Closed;
    public bool IsOpening => CurrentState == State.Opening;
    public bool IsOpened => CurrentState == State.Opened;

    // As the last login told.
    public string ServerName { get; private set; } = "";
    public DateTime ServerTimeUtc { get; private set; }
    public bool IsUserCreated { get; private set; }
    public DateTime UserCreatedTimeUtc { get; private set; }
    public long UserId { get; private set; }
    public string SnsId { get; private set; } = "";

    /// <summary>The town says so once, and clears it.</summary>
    public bool IsSeasonCoinExchanged { get; set; }

    /// <summary>Lets <see cref="PrintLog"/> write.</summary>
    public bool UseModuleLog { get; set; }

    /// <summary>Opens the session unless it is open, and waits a moment for it.</summary>
    public static IEnumerator TryOpen()
    {
        if (GameSystem.FindModule<ServerModule>() is not { IsOpened: false } server) yield break;
        var answer = WaitFor.Messages<Opened, Closed>();
        answer.Expire(OPEN_TIMEOUT);
        server.Open();
        yield return answer;
    }

    /// <summary><see cref="Opened"/> or <see cref="Closed"/> follows. Does nothing while nobody is logged in, or when it is open.</summary>
    public void Open()
    {
        if (!IsClosed || !luskModule.IsLogined) return;
        CurrentState = State.Opening;
        PrintLog("ServerModule: opening");
        loginChore = Chore.Execute(Login);
    }

    public void Close()
    {
        if (IsClosed) return;
        loginChore.CancelIfNotOnStack();
        CurrentState = State.Closed;
        PrintLog("ServerModule: closed");
        new Closed().Dispatch();
    }

    public void PrintLog(string text)
    {
        if (UseModuleLog) LogSystem.Info(text);
    }

    public override void OnUnregistering() => Close();

    IEnumerator Login()
    {
        yield return WaitFor.Update();
        var login = new LoginReq { ClientVersion = GameSystem.Config["Version"] ?? "", LoginKey = luskModule.Qosn, AdId = adId };
        yield return WaitFor.Reply(login);
        if (!login.Success)
        {
            Close();
            yield break;
        }
        (ServerName, ServerTimeUtc, UserId, SnsId) = (login.ServerName, login.ServerTime, login.UserId, login.SnsId);
        (IsUserCreated, UserCreatedTimeUtc, IsSeasonCoinExchanged) = (login.IsNewUser, login.UserCreatedTimeUtc, login.IsSeasonCoinExchanged);

        foreach (var task in (SuccessRequestBase[])[new LoginTaskSyncReq(), new LoginTaskBackupReq(), new LoginTaskFriendReq()])
        {
            yield return WaitFor.Reply(task);
            if (task.IsHandledButFailed)
            {
                LogSystem.Error($"LoginFailed: {task.GetType().Name} FAILED!");
                Close();
            }
            if (!IsOpening) yield break;
        }
        CurrentState = State.Opened;
        new Opened { IsUpdatedRecommended = login.IsUpdatedRecommended }.Dispatch();
    }

    /// <summary>Answers in the server's place.</summary>
    [RequestHandler]
    void Handler(LoginReq req)
    {
        (req.ServerName, req.ServerTime) = ("Embedded", Time.UtcNow);
        req.UserId = long.TryParse(req.LoginKey, out var key) ? key : 0;
        req.ReplyResult(true);
    }
}
