using System.Collections;

namespace Varnok;

/// <summary>The session with the game server. It counts as open once the player is logged in and all is in step.</summary>
public partial class ServerModule : Module
{
    /// <summary>How long <see cref="TryOpen"/> waits.</summary>
    const float OPEN_TIMEOUT = 5;

    [Injection] readonly LuskModule luskModule = null!;
    [Injection] readonly TSEModule tseModule = null!;
    TSEProtocol? protocol;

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

    /// <summary>Open, and not in a repair, during which every request fails.</summary>
    public bool TakesRequests => IsOpened && tseModule.IsOpened;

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

    /// <summary>A block whose end cannot be read shows as one of a day: the player will try again.</summary>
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
