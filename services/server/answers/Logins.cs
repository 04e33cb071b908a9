using Varnok;
using Varnok.Protocol;

namespace Services;

/// <summary>Answers logins, the synchronisation that follows each of them, and the deletion of an account.</summary>
static class Logins
{
    const int LONGEST_LOGIN_KEY = 64;

    static readonly VarnokProtocol protocol = new();

    /// <summary>Logs a player in. The first login with a key creates its account; from then on only the same token opens it.</summary>
    public static bool LogIn(Database database, GameClock clock, AccountSettings settings, LoginReq login)
    {
        if (login.LoginKey is not { Length: > 0 and <= LONGEST_LOGIN_KEY } key) return Refuse(LoginResult.ParameterInvalid);
        if (login.ProtocolFieldSignature is { Length: > 0 } signatures && !protocol.CheckFieldSignatures(signatures, out _))
            return Refuse(LoginResult.ProtocolFieldSignatureInvalid);
        if (login.QoToken is not { Length: > 0 } token) return Refuse(LoginResult.QoTokenInvalid);

        clock.Follow();
        var utcNow = clock.Read();
        var id = database.FindAccount(key);
        if (id != 0 && !database.IsTokenOf(id, token)) return Refuse(LoginResult.QoTokenInvalid);
        var account = database.LoadAccount(id != 0 ? id : database.CreateAccount(key, token, utcNow))!;
        database.Execute("UPDATE accounts SET last_login = 1 + (SELECT max(last_login) FROM accounts) WHERE id = ?1", account.Id);

        login.Result = LoginResult.OK;
        login.ServerName = settings.ServerName;
        login.ServerTime = utcNow;
        login.IsNewUser = id == 0;
        login.UserCreatedTimeUtc = account.CreatedUtc;
        login.UserId = account.Id;
        login.SnsId = account.SnsId;
        return true;

        bool Refuse(LoginResult result)
        {
            settings.Log($"A login was refused: {result}");
            login.Result = result;
            return false;
        }
    }

    /// <summary>Sends everything that the client needs after a login. Empty lists are sent, too, as the client takes them over.</summary>
    public static bool Sync(Visit visit, SyncReqV3 sync)
    {
        var (account, tables) = (visit.Account, visit.Tables);
        MailRound.Make(visit);

        sync.LastPostReportId = account.LastReportId;
        sync.PayItems = [.. tables.PayItems];
        sync.StageAdjustRows = [.. tables.StageAdjustments];
        sync.StageFixRows = [.. tables.StageFixes];
        sync.EventInfos = [.. tables.Events(visit.UtcNow, account)];
        sync.SpecialOffers = [.. tables.SpecialOffers(visit.UtcNow, account)];
        sync.MainStageNumber = account.StageNumber;
        sync.MainStageLimit = tables.MainStageLimit;
        sync.RepeatStageGroup = tables.RepeatStageGroup;
        sync.TotalItems = [.. account.Totals(), .. Deliveries.Totals(visit)];
        sync.SnsId = account.SnsId;
        sync.Friends = Friendships.All(visit);
        sync.Mails = Mailbox.All(visit);
        sync.InAppPayInfo = Payments.Summary(visit);
        sync.DailyRewardSolid = account.Attendance;
        sync.StoreEnable = visit.Settings.StoreFolder != null;
        return true;
    }

    /// <summary>Deletes the player's account; the rows of all other tables go with it.</summary>
    public static bool DeleteAccount(Visit visit, CancelMembershipReq cancel)
    {
        visit.Database.Execute("DELETE FROM accounts WHERE id = ?1", visit.Account.Id);
        cancel.AccountState = AccountState.Deleted;
        return true;
    }
}
