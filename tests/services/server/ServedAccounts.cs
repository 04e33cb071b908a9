using Microsoft.Data.Sqlite;
using static Varnok.Protocol.VarnokSerializeRoutine;

namespace Services.Tests;

/// <summary>
/// Base class of tests with the server's accounts in a new folder, small tables and a clock that stands still. A warning that the test
/// hasn't taken makes it fail.
/// </summary>
public abstract class ServedAccounts : IDisposable
{
    protected const string KEY = "1001", TOKEN = "the-token-of-1001";

    protected readonly string Folder = Directory.CreateTempSubdirectory("accounts").FullName;
    protected readonly List<string> Lines = [], Warnings = [];
    protected readonly Caller Me = new();
    protected DateTime Now = new(2026, 6, 10, 12, 0, 0, DateTimeKind.Utc);
    protected AccountService Service;

    /// <summary>The server's tables. Changes take effect after a restart.</summary>
    protected ServerTables Tables = new()
    {
        MainStageLimit = 26,
        FirstDailyRewards = Enumerable.Range(1, 8).ToDictionary(day => day, day => new[] { ServerItem.NewFreeCoin(day) }),
        BasicDailyRewards = Enumerable.Range(0, 21).ToDictionary(n => ((BasicDailyRewardTable)(n / 7), n % 7 + 1), _ => new[] { ServerItem.NewStar(1) }),
        PayItems =
        [
            new() { Id = "small", ProductId = "shop_coins_1", CashCoin = 900, FreeCoin = 100, InfiniteHeart = 30, Costumes = "Jacket/a/b, Pants/a/c" },
            new() { Id = "bank", ProductId = "shop_bank", ArgMax = 2500 },
            new() { Id = "beach", ProductId = "shop_beach" },
        ],
        CostumeDraws = new Dictionary<string, string[]> { ["shop_beach"] = ["Jacket/a/1", "Jacket/a/2", "Jacket/a/3"] },
        Neighbours = Neighbour.All,
    };

    protected ServedAccounts()
    {
        Service = Start();
        LogIn(Me);
    }

    /// <summary>The account as it is on the disk, read through a separate connection.</summary>
    protected Account Stored => AccountFile.Read(Folder, KEY)!;

    protected string DatabasePath => AccountFile.PathIn(Folder);

    public void Dispose()
    {
        Service.Dispose();
        Directory.Delete(Folder, recursive: true);
        Assert.Empty(Warnings);
        GC.SuppressFinalize(this);
    }

    protected AccountService Start(bool developers = false) =>
        new(new AccountSettings(Folder, "Test", Tables, () => Now, Lines.Add) { AllowsDevelopers = developers, StoreFolder = Folder, Warn = Warnings.Add });

    protected void Restart(bool developers = false)
    {
        Service.Dispose();
        Service = Start(developers);
        LogIn(Me);
    }

    protected LoginReq LogIn(Caller caller, string key = KEY, string token = TOKEN) => Ask(new LoginReq { LoginKey = key, QoToken = token }, caller);

    /// <summary>Sends a request to the accounts. Request and reply are written as bytes and read again, as on a connection.</summary>
    protected T Ask<T>(T request, Caller? caller = null) where T : SuccessRequestBase
    {
        var type = request.GetType();
        var received = (SuccessRequestBase)DeserializeReq(Samples.Reader(Samples.Bytes(writer => SerializeReq(writer, request))), type);
        Assert.Null(Service.Answer(caller ?? Me, received));
        MergeRequestReply(request, DeserializeRep(Samples.Reader(Samples.Bytes(writer => SerializeRep(writer, received))), type));
        return request;
    }

    protected void Prepare(Action<Account> change) => AccountFile.Prepare(Folder, KEY, TOKEN, Now, change);

    /// <summary>Changes the database without the server's knowledge.</summary>
    protected void Tamper(string sql)
    {
        using var connection = new SqliteConnection($"Data Source={DatabasePath};Pooling=False");
        connection.Open();
        using var command = new SqliteCommand(sql, connection);
        command.ExecuteNonQuery();
    }

    /// <summary>Returns the stage, and the balances that are not those of a new account, such as "stage 2, 2050 Coin, 1 Star".</summary>
    protected static string Describe(Account account)
    {
        var first = FirstBalances.Items.ToDictionary(item => item.Type, item => item.Count);
        var changed = account.Totals().Where(item => item.Count != first.GetValueOrDefault(item.Type));
        return string.Join(", ", [$"stage {account.StageNumber}", .. changed.Select(item => item.Dump())]);
    }

    protected static string Describe(IEnumerable<ServerItem>? items) => string.Join(", ", items!.Select(item => item.Dump()));
}
