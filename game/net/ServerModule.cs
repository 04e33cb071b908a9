using System.Collections;

namespace Varnok;

/// <summary>The session with the game server. There is no server to talk to yet: each login succeeds, at the time of this device.</summary>
public class ServerModule : Module
{
    /// <summary>How long <see cref="TryOpen"/> waits.</summary>
    const float OPEN_TIMEOUT = 5;

    [Injection] readonly LuskModule luskModule = null!;
    [Managed] Chore? loginChore;

    /// <summary>Opening lasts until the player is logged in.</summary>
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

    public State CurrentState { get; private set; }
    public bool IsClosed => CurrentState == State.Closed;
    public bool IsOpening => CurrentState == State.Opening;
    public bool IsOpened => CurrentState == State.Opened;

    // As the last login told.
    public string ServerName { get; private set; } = "";
    public DateTime ServerTimeUtc { get; private set; }
    public long UserId { get; private set; }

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
        loginChore = Chore.Execute(Login);
    }

    public void Close()
    {
        if (IsClosed) return;
        loginChore?.Cancel();
        CurrentState = State.Closed;
        new Closed().Dispatch();
    }

    public override void OnUnregistering() => Close();

    IEnumerator Login()
    {
        yield return WaitFor.Update();
        var login = new LoginReq { ClientVersion = GameSystem.Config["Version"] ?? "", LoginKey = luskModule.Qosn };
        yield return WaitFor.Reply(login);
        if (!login.Success)
        {
            CurrentState = State.Closed;
            new Closed().Dispatch();
            yield break;
        }
        (ServerName, ServerTimeUtc, UserId) = (login.ServerName, login.ServerTime, login.UserId);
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
