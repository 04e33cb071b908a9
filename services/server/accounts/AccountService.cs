using Varnok;
using Varnok.Protocol;

namespace Services;

/// <summary>
/// Answers the game's requests from the file of accounts. Each request is one transaction, which is on the disk before its reply can leave.
/// Only one thread may create, call and dispose it.
/// </summary>
public sealed class AccountService : IDisposable
{
    readonly AccountSettings settings;
    readonly Database database;
    readonly GameClock clock;

    /// <exception cref="NewerSchemaException"/>
    /// <exception cref="IOException">The file can't be opened or created.</exception>
    public AccountService(AccountSettings settings)
    {
        this.settings = settings;
        var path = AccountFile.PathIn(settings.Folder);
        try
        {
            database = Database.Open(path);
        }
        catch (InvalidDataException damage)
        {
            settings.Warn($"The accounts are damaged and were set aside as {AccountFile.SetAside(path)}. {damage.Message}");
            WasDamaged = true;
            database = Database.Open(path);
        }
        clock = new GameClock(database, settings);
    }

    /// <summary>Whether the file could not be read and a new one was begun, which the player should be told.</summary>
    public bool WasDamaged { get; }

    public LoginGate Gate { get; set; } = LoginGate.Open;

    /// <summary>Fills in the reply's members and its success flag. A request that fails changes nothing.</summary>
    /// <returns>Null, or the details of a kick that is sent in place of the reply.</returns>
    public Dictionary<string, string>? Answer(Caller caller, SuccessRequestBase request)
    {
        request.Success = false;
        if (request is LoginReq)
        {
            caller.UserId = 0;
            if (Gate.Kick() is { } kick) return kick;
        }
        try
        {
            request.Success = database.Transact(() =>
                request is LoginReq login ? Logins.LogIn(database, clock, settings, login) : Serve(caller, request));
        }
        catch (Exception error)
        {
            // Whatever went wrong, the transaction is undone, and the next request may succeed.
            settings.Warn($"{request.GetType().Name} of user {caller.UserId} failed: {error}");
            ClearReply(request);
        }
        if (request is LoginReq { Success: true } accepted) caller.UserId = accepted.UserId;
        if (request is PayReq pay) Payments.Consume(settings, pay);
        if (request is CancelMembershipReq { Success: true }) caller.UserId = 0;
        return null;
    }

    public void Dispose() => database.Dispose();

    bool Serve(Caller caller, SuccessRequestBase request)
    {
        if (database.LoadAccount(caller.UserId) is not { } account) return false;
        var visit = new Visit(account, database, settings, clock.Read());
        if (request is CancelMembershipReq cancel) return Logins.DeleteAccount(visit, cancel);
        if (account.StageNumber <= SpecialOfferModule.LIMITED_OFFER_STAGE) account.LastEarlyVisitUtc = visit.UtcNow;
        if (!Route(visit, request)) return false;
        database.Save(account);
        return true;
    }

    static bool Route(Visit visit, SuccessRequestBase request) => request switch
    {
        SyncReqV3 sync => Logins.Sync(visit, sync),
        PostReportReq report => Reports.Apply(visit, report),

        ProbeSolidTimestampsReq probe => Backups.Probe(visit, probe),
        DownloadStorySolidReq download => Backups.Download(visit, download),
        DownloadStoryCharacterSolidReq download => Backups.Download(visit, download),
        DownloadStoryPropSolidReq download => Backups.Download(visit, download),
        DownloadCostumeSolidReq download => Backups.Download(visit, download),
        DownloadStashSolidReq download => Backups.Download(visit, download),
        UploadStorySolidReq upload => Backups.Upload(visit, upload),
        UploadStoryCharacterSolidReq upload => Backups.Upload(visit, upload),
        UploadStoryPropSolidReq upload => Backups.Upload(visit, upload),
        UploadCostumeSolidReq upload => Backups.Upload(visit, upload),
        UploadStashSolidReq upload => Backups.Upload(visit, upload),

        PurchaseReq purchase => Purchases.Buy(visit, purchase),
        PurchaseCostumeReq purchase => Purchases.Buy(visit, purchase),
        PurchaseBySeasonCoinReq purchase => Purchases.Buy(visit, purchase),

        PreparePayReq prepare => Payments.Prepare(visit, prepare),
        PayReq pay => Payments.Grant(visit, pay),
        RestoredPayReq restore => Payments.Restore(visit, restore),
        ReportPayFailReq failure => Payments.NoteFailure(visit, failure),
        GetInAppPayAdditionalInfoReq info => Payments.Describe(info),
        CheckOfferwallReq => OfferwallRewards.Check(visit),

        FirstDailyRewardReq claim => DailyRewards.Claim(visit, claim),
        BasicDailyRewardReq claim => DailyRewards.Claim(visit, claim),

        RegisterFriendsReq register => Friendships.Register(visit, register),
        SendHeartAskingMailsReq ask => Friendships.AskForHearts(visit, ask),
        SendHeartMailsReq send => Friendships.SendHearts(visit, send),
        FetchMailsReq fetch => Mailbox.Fetch(visit, fetch),
        TakeMailsReq take => Mailbox.Take(visit, take),

        _ => visit.Settings.AllowsDevelopers && DeveloperRequests.Serve(visit, request),
    };

    /// <summary>Clears what was already written into a reply, as it must not tell of changes that were undone.</summary>
    static void ClearReply(RequestBase request)
    {
        var blank = (RequestBase)Activator.CreateInstance(request.GetType())!;
        blank.FlagValue = request.FlagValue;
        VarnokSerializeRoutine.MergeRequestReply(request, blank);
    }
}
