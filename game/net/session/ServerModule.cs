using System.Collections;

namespace Varnok;

/// <summary>The session with the game server, which is open once the player is logged in and the saved data is compared.</summary>
public partial class ServerModule : Module
{
    /// <summary>How many seconds <see cref="TryOpen"/> waits.</summary>
    const float OPEN_TIMEOUT = 5;

    [Injection] readonly LuskModule luskModule = null!;
    [Injection] readonly TSEModule tseModule = null!;
    TSEProtocol? protocol;

    /// <summary>The state of the session. It is opening until the player is logged in and all tasks of the login are done.</summary>
    public enum State { Closed, Opening, Opened }

    public class Opened : MessageBase
    {
        public bool IsUpdatedRecommended;
    }

    public class Closed : MessageBase
    {
        /// <summary>Whether the game is too old for the server and needs an update.</summary>
        public bool IsVersionLow;

        /// <summary>Whether the game is newer than the server, which may then be under maintenance.</summary>
        public bool IsVersionHigh;
        public bool IsBlocked;
        public DateTime BlockEndDateUtc;
        public string BlockReason = "";
    }

    // The tasks of a login, in this order. If one fails, the session closes; a task that no module handles is skipped.
    public class LoginTaskSyncReq : SuccessRequestBase;
    public class LoginTaskBackupReq : SuccessRequestBase;
    public class LoginTaskFriendReq : SuccessRequestBase;

    public State CurrentState { get; private set; }
    public bool IsClosed => CurrentState == State.Closed;
    public bool IsOpening => CurrentState == State.Opening;
    public bool IsOpened => CurrentState == State.Opened;

    /// <summary>Whether requests can be sent now: the session is open and its connection isn't being repaired.</summary>
    public bool TakesRequests => IsOpened && tseModule.IsOpened;

    // These values come from the last login.
    public string ServerName { get; private set; } = "";
    public DateTime ServerTimeUtc { get; private set; }
    public bool IsUserCreated { get; private set; }
    public DateTime UserCreatedTimeUtc { get; private set; }
    public long UserId { get; private set; }
    public string SnsId { get; private set; } = "";

    /// <summary>Whether season coins were exchanged at the login. The town tells the player once, and then clears this.</summary>
    public bool IsSeasonCoinExchanged { get; set; }

    /// <summary>Whether <see cref="PrintLog"/> writes to the log.</summary>
    public bool UseModuleLog { get; set; }

    /// <summary>Opens the session unless it is open, and waits a few seconds for the result.</summary>
    public static IEnumerator TryOpen()
    {
        if (GameSystem.FindModule<ServerModule>() is not { IsOpened: false } server) yield break;
        var answer = WaitFor.Messages<Opened, Closed>();
        answer.Expire(OPEN_TIMEOUT);
        server.Open();
        yield return answer;
    }

    /// <summary>Opens the session, which ends with <see cref="Opened"/> or <see cref="Closed"/>. Needs a logged-in player.</summary>
    public void Open()
    {
        if (protocol == null || !IsClosed || !luskModule.IsLogined) return;
        CurrentState = State.Opening;
        PrintLog("ServerModule: opening");
        loginChore = null;
        stepStartTime = Time.SinceStartup;
        tseModule.Open(DecideEndpoint());
    }

    public void Close()
    {
        if (IsClosed) return;
        CurrentState = State.Closed;
        tseModule.Close();
    }

    public void PrintLog(string text)
    {
        if (UseModuleLog) LogSystem.Info(text);
    }

    public override void OnRegistered()
    {
        protocol = GameSystem.AssemblyCatalog.CreateDefaultProtocol() as TSEProtocol;
        if (protocol == null) LogSystem.Error("ServerModule.OnRegistered(): Protocol not found.");
        tseModule.SetProtocol(protocol);
        ipAddress = Task.Run(GetIpAddress);
    }

    public override void OnUnregistering() => Close();

    [Handler]
    void Handler(TSEModule.Closed msg)
    {
        loginChore.CancelIfNotOnStack();
        CurrentState = State.Closed;
        PrintLog("ServerModule: closed, " + msg.Reason);

        var result = StringConv.ToEnum(msg.Details.GetValueOrDefault("LoginResult"), LoginResult.None, ignoreCase: false);
        var message = msg.Details.GetValueOrDefault("LoginMessage");
        var closed = new Closed
        {
            IsVersionLow = msg.Reason == TSEModule.CloseReason.VersionLow || result == LoginResult.UpdateRequired,
            IsVersionHigh = msg.Reason == TSEModule.CloseReason.VersionHigh,
            IsBlocked = result == LoginResult.Blocked,
        };
        if (closed.IsBlocked) ReadBlock(new KeyValueLine(message), closed);
        if (msg.Details.ContainsKey("LoginResult")) LogSystem.Error($"LoginFailed: {result} / {message}");
        closed.Dispatch();
    }

    /// <summary>Reads why and how long the account is blocked. An unreadable end is shown as one day.</summary>
    static void ReadBlock(KeyValueLine block, Closed closed)
    {
        closed.BlockReason = block["BlockReason"] ?? "";
        try
        {
            closed.BlockEndDateUtc = DateTime.FromBinary(long.Parse(block["BlockEndDate"] ?? ""));
        }
        catch (Exception problem) when (problem is FormatException or OverflowException or ArgumentException)
        {
            closed.BlockEndDateUtc = Time.UtcNow.AddHours(1);
        }
    }
}
