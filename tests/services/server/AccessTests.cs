using System.Text;

namespace Services.Tests;

public class AccessTests : ServedAccounts
{
    const string NEW_ACCOUNT = "stage 1";

    [Fact]
    public void The_first_login_makes_the_account_and_later_ones_find_it()
    {
        var created = Now;
        var first = LogIn(new Caller(), "2", "other");
        Now = Now.AddDays(1);
        Restart();
        var second = LogIn(new Caller(), "2", "other");

        Assert.Equal((true, 2, created), (first.IsNewUser, first.UserId, first.UserCreatedTimeUtc));
        Assert.Equal((false, 2, created), (second.IsNewUser, second.UserId, second.UserCreatedTimeUtc));
        Assert.Equal((LoginResult.OK, "Test", Now, DateTimeKind.Utc), (second.Result, second.ServerName, second.ServerTime, second.ServerTime.Kind));
        Assert.Equal(NEW_ACCOUNT, Describe(Stored));
    }

    [Fact]
    public void The_sync_leaves_nothing_absent()
    {
        var sync = Ask(new SyncReqV3());
        Assert.All(Samples.FieldsOf(typeof(SyncReqV3)), field => Assert.NotNull(field.GetValue(sync)));
        Assert.Equal([0, 3, 4, 5, 6, 8, 9, 14, 15, 19, 20], sync.TotalItems!.Select(item => (int)item.Type));
        Assert.Equal((1, 26, true), (sync.MainStageNumber, sync.MainStageLimit, sync.StoreEnable));
        Assert.Empty(sync.InAppPayInfo!.BoughtIds!);
    }

    [Theory]
    [InlineData(KEY, "a guess", "", LoginResult.QoTokenInvalid)]
    [InlineData(KEY, "", "", LoginResult.QoTokenInvalid)]
    [InlineData("nobody yet", "", "", LoginResult.QoTokenInvalid)]
    [InlineData("", TOKEN, "", LoginResult.ParameterInvalid)]
    [InlineData(KEY, TOKEN, "-428710538,0", LoginResult.ProtocolFieldSignatureInvalid)]
    public void A_refused_login_learns_nothing_and_ends_the_one_before(string key, string token, string signatures, LoginResult result)
    {
        var login = Ask(new LoginReq { LoginKey = key, QoToken = token, ProtocolFieldSignature = signatures });
        Assert.Equal((false, result, 0), (login.Success, login.Result, login.UserId));
        Assert.False(Ask(new SyncReqV3()).Success);
    }

    [Fact]
    public void A_key_is_only_a_name()
    {
        var login = LogIn(new Caller(), "' OR 1=1; DELETE FROM accounts; --", "x");
        Assert.Equal((true, 2), (login.IsNewUser, login.UserId));
        Assert.Equal(NEW_ACCOUNT, Describe(Stored));
    }

    [Fact]
    public void The_token_is_neither_stored_nor_logged()
    {
        LogIn(new Caller(), KEY, TOKEN + "?");
        Service.Dispose();
        Assert.DoesNotContain(TOKEN, Encoding.Latin1.GetString(File.ReadAllBytes(DatabasePath)) + string.Concat(Lines));
    }

    [Fact]
    public void Nothing_is_served_before_a_login()
    {
        Restart(developers: true);
        foreach (var type in Samples.Requests.Except([typeof(LoginReq)]))
            Assert.False(Ask(Acceptable(type), new Caller()).Success, type.Name);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Every_request_is_served_but_those_of_developers_only_with_the_right(bool developers)
    {
        Restart(developers);
        foreach (var type in Samples.Requests)
        {
            Prepare(account => account[ServerItemType.Coin] = account[ServerItemType.SeasonCoin] = 50_000);
            LogIn(Me);
            var needsRight = type.Name.StartsWith("Dev") || type == typeof(ConsoleCommandReq) || type == typeof(PayReq);
            Assert.True(Ask(Acceptable(type)).Success == (developers || !needsRight), type.Name);
        }
    }

    [Fact]
    public void A_deleted_account_is_gone_for_all_its_sessions()
    {
        var (second, newcomer) = (new Caller(), new Caller());
        LogIn(second);
        Ask(new StoryRewardedReq { PostReportId = 5, RewardedItems = [ServerItem.NewStar(3)] });
        Ask(new UploadStashSolidReq { Solid = new() });

        Assert.Equal(AccountState.Deleted, Ask(new CancelMembershipReq()).AccountState);
        Assert.True(LogIn(newcomer, KEY, "a new token").IsNewUser);

        Assert.False(Ask(new SyncReqV3()).Success);
        Assert.False(Ask(new SyncReqV3(), second).Success);
        Assert.Equal((NEW_ACCOUNT, 0), (Describe(Stored), Stored.LastReportId));
        Assert.Null(Ask(new DownloadStashSolidReq(), newcomer).Solid);
    }

    [Fact]
    public void A_closed_gate_kicks_and_makes_no_account()
    {
        var caller = new Caller();
        Service.Gate = LoginGate.Blocked(Now, reason: 3);
        var kick = Service.Answer(caller, new LoginReq { LoginKey = "2", QoToken = "other" })!;

        Assert.Equal(("Blocked", $"BlockEndDate={Now.ToBinary()},BlockReason=3"), (kick["LoginResult"], kick["LoginMessage"]));
        Assert.Equal(0, caller.UserId);
        Assert.Null(AccountFile.Read(Folder, "2"));
    }

    [Fact]
    public void Hostile_requests_upset_nothing_and_reach_no_other_account()
    {
        Restart(developers: true);
        Ask(new UploadStashSolidReq { Solid = new() { IntKeys = { ["mine"] = 1 } } });
        AccountFile.Deliver(Folder, KEY, new Mail { Attachments = [ServerItem.NewCoin(5)] });
        var before = Everything();
        var (enemy, random, served) = (new Caller(), new Random(1), 0);
        foreach (var type in Samples.Requests)
        {
            for (var round = 0; round < 40; round++)
            {
                LogIn(enemy, $"enemy {type.Name} {round / 10}", "token");
                var sound = Acceptable(type);
                if (sound is LoginReq login) login.QoToken = "a guess";
                if (sound is PostReportReq report) report.PostReportId = round + 1;
                if (TryRead(Samples.Spoiled(Samples.Bytes(writer => VarnokSerializeRoutine.SerializeReq(writer, sound)), random), type) is not { } request)
                    continue;
                if (Ask(request, enemy).Success) served++;
                Assert.All(Ask(new SyncReqV3(), enemy).TotalItems ?? [], item => Assert.True(item.Count >= 0));
            }
        }
        Assert.True(served > 500, $"only {served} were served");
        Assert.Equal(before, Everything());

        byte[] Everything() => Samples.Bytes(writer =>
        {
            VarnokSerializeRoutine.SerializeRep(writer, Ask(new SyncReqV3()));
            VarnokSerializeRoutine.SerializeRep(writer, Ask(new DownloadStashSolidReq()));
        });
    }

    static SuccessRequestBase? TryRead(byte[] bytes, Type type)
    {
        try
        {
            return (SuccessRequestBase)VarnokSerializeRoutine.DeserializeReq(Samples.Reader(bytes), type);
        }
        catch (EndOfStreamException)
        {
            return null;
        }
    }

    SuccessRequestBase Acceptable(Type type) => (SuccessRequestBase)Samples.Filled(type) switch
    {
        LoginReq => new LoginReq { LoginKey = KEY, QoToken = TOKEN },
        PurchaseReq => new PurchaseReq(),
        PreparePayReq => new PreparePayReq { ProductId = "shop_bank" },
        PayReq => new PayReq { ItemId = "small" },
        TakeMailsReq => new TakeMailsReq { MailIds = [1, 1] },
        FirstDailyRewardReq => new FirstDailyRewardReq { LocalTime = Now },
        BasicDailyRewardReq => new BasicDailyRewardReq { LocalTime = Now },
        ConsoleCommandReq => new ConsoleCommandReq { CommandLine = "usercount" },
        var filled => filled,
    };
}
