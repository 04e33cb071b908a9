/*
 * Drives a whole game against its server and checks that balances and saves agree after logins,
 * lost replies and broken connections. Gain books coins through SyncReportModule, which shows them
 * at once and keeps them in a journal until the server confirms them; Settle waits until that
 * journal is empty. On hooks into replies, so a test can change one or act at that very moment,
 * and has to be called before the reply can arrive. Expected balances start from 2000 coins.
 */
using Varnok.Common;
using Varnok.Protocol;

namespace Tessaly.Tests;

/// <summary>Tests the journal and the backup of the whole game, with the real server.</summary>
public sealed class SyncTests : IDisposable
{
    readonly RunningGame game = new();

    public SyncTests() => game.StartUp();

    static ServerModule Server => GameSystem.FindModule<ServerModule>()!;
    static SyncReportModule Reports => GameSystem.FindModule<SyncReportModule>()!;
    /// <summary>
    /// The balances that the server has confirmed. SyncResources also counts what still waits in
    /// the journal, so the two can differ until it is empty.
    /// </summary>
    static Inventory Confirmed => GameSystem.FindModule<InventoryModule>()!.Server;

    public void Dispose() => game.Dispose();

    [Fact]
    public void What_is_reported_during_a_login_is_not_overtaken()
    {
        // The reply to this request comes in the middle of a login, so 1 coin is reported there
        // and 10 right after it: 2000 + 1 + 10.
        On<ProbeSolidTimestampsReq>(_ => Gain(1));
        LogInAgain();
        Gain(10);
        Settle();
        Assert.Equal((2011, 2011), (SyncResources.Coin, Confirmed.Coin));
    }

    [Fact]
    public void A_report_whose_confirmation_was_lost_is_paid_once()
    {
        // The server has paid the first coin, but the game is told that it failed. Both reports
        // are therefore still stored when the connection is closed, and sending the first again
        // must give 2011, not 2012.
        var isFirst = true;
        On<StoryRewardedReq>(reply =>
        {
            reply.Success = !isFirst;
            isFirst = false;
        });
        Gain(1);
        game.Until(() => !isFirst, "waiting for the reply");
        Server.Close();
        Gain(10);
        Assert.Equal(2, SyncStorage.Requests.Count);
        LogInAgain();
        Assert.Equal((2011, true), (SyncResources.Coin, Reports.IsJournalEmpty));
    }

    [Fact]
    public void A_purchase_waits_for_the_coins_that_pay_it()
    {
        // The Hammer costs 3800. The server's 2000 coins do not cover that before it has heard of
        // these 20 x 100, so the purchase has to come after the reports: 4000 - 3800 = 200.
        for (var i = 0; i < 20; i++) Gain(100);
        Ask(new SyncReportModule.PurchaseReq { Kind = PurchaseKind.Hammer });
        Assert.Equal((200, 4, 3800), (SyncResources.Coin, SyncResources.Hammer, UserRecord.Get(UserRecordType.UseCoin).IntArg));
    }

    [Fact]
    public void A_purchase_sends_again_what_the_server_has_refused()
    {
        var replies = 0;
        On<StoryRewardedReq>(reply => reply.Success = replies++ > 0);
        Gain(2000);
        game.Until(() => replies > 0, "waiting for the refusal");
        Ask(new SyncReportModule.PurchaseReq { Kind = PurchaseKind.Hammer });
        Assert.Equal((200, true), (SyncResources.Coin, Reports.IsJournalEmpty));
    }

    [Fact]
    public void Balances_do_not_jump_back_while_reports_wait()
    {
        List<int> shown = [];
        GameSystem.Dispatcher.RegisterHandler<Inventory.ItemUpdated>(msg => shown.Add(msg.Value));
        Gain(1);
        Gain(10);
        Gain(100);
        Settle();
        // If the confirmation of the first coin replaced the shown balance while 10 and 100 still
        // wait, an extra step back to 2001 would appear here.
        Assert.Equal([2001, 2011, 2111], shown);
    }

    [Fact]
    public void A_gift_does_not_undo_what_the_server_has_yet_to_hear()
    {
        List<int> shown = [];
        GameSystem.Dispatcher.RegisterHandler<Inventory.ItemUpdated>(msg => shown.Add(msg.Value));
        // These 10 coins are gained just before the game reads the gift, so the server has not
        // heard of them. The gift must go on top, 2010 + 5, and not bring up a balance of 2005.
        On<TakeMailsReq>(reply =>
        {
            Gain(10);
            reply.GainedItems = [ServerItem.NewCoin(5)];
        });
        Ask(new TakeMailsReq());
        Assert.Equal([2010, 2015], shown);
    }

    [Theory]
    [InlineData("mail")]
    [InlineData("payment")]
    public void What_the_server_grants_is_booked_once(string source)
    {
        const string JACKET = "Jacket/ziriz/379";
        List<ServerItem> goods = [ServerItem.NewCashCoin(5), ServerItem.NewCostume(JACKET), ServerItem.NewInfiniteItem(ServerItemType.InfiniteHeart, 60)];
        On<TakeMailsReq>(reply => reply.GainedItems = goods);
        On<PayReq>(reply => (reply.Success, reply.VariedItems) = (true, goods));
        Ask(source == "mail" ? new TakeMailsReq() : new SyncReportModule.PayReq());
        // Goods booked twice would show as 2010 coins here and as about 7200 seconds instead of
        // 3600 below.
        Assert.Equal((2005, 2005), (SyncResources.Coin, Confirmed.Coin));
        Assert.InRange(Heart.GetInfiniteRemainTime(), 3500, 3600);
        Assert.Contains(CostumeItem.FromUniqueKey(JACKET), CostumeStorage.CollectCostumes);
    }

    [Fact]
    public void A_closed_connection_opens_again_by_itself()
    {
        Server.Close();
        Gain(1);
        // At 60 frames a second this stops one second short of the retry, so the connection must
        // still be closed.
        game.Frames(60 * (int)(SyncReportModule.RETRY_CONNECTION_PERIOD - 1));
        Assert.True(Server.IsClosed);
        Settle();
        Assert.Equal(2001, Confirmed.Coin);
    }

    [Fact]
    public void A_player_who_comes_back_to_the_game_is_logged_in_at_once()
    {
        Server.Close();
        new Execution.Paused { Pause = true }.Dispatch();
        game.Frames(2);
        Assert.True(Server.IsClosed);
        new Execution.Paused { Pause = false }.Dispatch();
        game.Frames(2);
        Assert.True(Server.IsOpening);
    }

    [Fact]
    public void Saves_of_another_server_are_wiped_and_their_reports_not_sent()
    {
        Server.Close();
        // With the connection closed, this coin and both uses are known only locally, in saves
        // that belong to another server once ServerName differs. The login wipes them: 2000 coins,
        // 5 and 5 again, and no Kept.
        Gain(1);
        Heart.Use(1);
        BatteryPack.Use(1);
        StashStorage.SetInt("Kept", 1);
        SyncStorage.ServerName = "Elsewhere";
        LogInAgain();
        game.Problems.Expect("Server changed(Elsewhere -> Embedded)");
        Assert.Equal((2000, 5, 5, 0), (SyncResources.Coin, Heart.CurrentState.Count, BatteryPack.CurrentCount, StashStorage.GetInt("Kept", 0)));
    }

    [Fact]
    public void A_save_uploads_only_the_solid_that_it_changed()
    {
        List<string> uploads = [];
        On<UploadStorySolidReq>(_ => uploads.Add("story"));
        On<UploadStoryPropSolidReq>(_ => uploads.Add("props"));
        On<UploadCostumeSolidReq>(_ => uploads.Add("wardrobe"));
        StoryStorage.PropChangeHistory["Home"] = [new() { PropName = "Sofa" }];
        SaveStory();
        StoryStorage.SeenCutscenes.Add("Hello");
        SaveStory();
        // Changes an entry in place, so the save has to notice a difference inside the list and
        // not just a new list.
        StoryStorage.PropChangeHistory["Home"][0].IsActive = true;
        SaveStory();
        CostumeStorage.Mannequins["1"] = new() { Id = "1" };
        StorageModule.SaveNow<CostumeStorage>();
        game.Until(() => uploads.Count >= 4, "waiting for the uploads");
        Assert.Equal(["props", "story", "props", "wardrobe"], uploads);
    }

    [Fact]
    public void An_upload_has_nothing_that_changed_after_the_save()
    {
        List<string>? uploaded = null;
        On<UploadStorySolidReq>(upload => uploaded = upload.Solid!.SeenCutscenes);
        StoryStorage.SeenCutscenes.Add("Saved");
        StorageModule.SaveNow<StoryStorage>();
        WriteQueue.AddFrame();
        // The save above may still be under way, as FinishSaves is not called, and its upload must
        // leave this line out all the same.
        StoryStorage.SeenCutscenes.Add("Unsaved");
        game.Until(() => uploaded != null, "waiting for the upload");
        Assert.Equal(["Saved"], uploaded!);
    }

    [Fact]
    public void What_is_saved_late_in_a_login_is_uploaded_after_it()
    {
        var isUploaded = false;
        // Saves at the moment the backup step of the login is answered, too late for that step to
        // carry the change.
        On<ServerModule.LoginTaskBackupReq>(_ =>
        {
            StoryStorage.SeenCutscenes.Add("Hello");
            SaveStory();
        });
        On<UploadStorySolidReq>(upload => isUploaded = upload.Solid!.SeenCutscenes!.Contains("Hello"));
        LogInAgain();
        game.Until(() => isUploaded, "waiting for the upload");
    }

    [Fact]
    public void A_save_wins_over_a_restored_copy_from_a_clock_that_was_ahead()
    {
        var ahead = SavedSolids.ReadStory();
        ahead.SeenCutscenes = ["Hello"];
        // A day ahead, this copy looks newer than a save made now. After it is restored, Goodbye
        // is added offline and must still win at the next login.
        ahead.Timestamp = Time.LocalNow.AddDays(1);
        Ask(new UploadStorySolidReq { Solid = ahead });
        LogInAgain();
        Server.Close();
        StoryStorage.SeenCutscenes.Add("Goodbye");
        SaveStory();
        LogInAgain();
        Assert.Equal(["Hello", "Goodbye"], StoryStorage.SeenCutscenes);
    }

    [Fact]
    public void A_login_that_breaks_between_two_downloads_restores_nothing_and_the_next_all()
    {
        StoryStorage.SeenCutscenes.Add("Hello");
        StoryStorage.PropChangeHistory["Home"] = [new() { PropName = "Sofa" }];
        SaveStory();
        LogInAgain();
        Server.Close();
        LocalSaves.Wipe();
        new SyncReportModule.ServerSwapped().Dispatch();

        var isBroken = true;
        On<DownloadStoryPropSolidReq>(reply => reply.Success = !isBroken);
        Server.Open();
        game.Until(() => Server.IsClosed, "waiting for the login to fail");
        game.Problems.Expect("LoginTaskBackupReq FAILED!");
        // Saves the empty story after the failed login. This must not pass for newer than the
        // server's copy, or the next login would lose Hello and Sofa.
        SaveStory();
        Assert.Empty(StoryStorage.SeenCutscenes);

        isBroken = false;
        LogInAgain();
        var saved = File.ReadAllText(new StoryStorage().FullPath);
        Assert.True(saved.Contains("Hello") && saved.Contains("Sofa"));
    }

    /// <summary>Calls a function with each reply from the server before the game gets it.</summary>
    static void On<T>(Action<T> look) where T : RequestBase =>
        GameSystem.Dispatcher.RegisterHandler(look, null, HandlerDesc.From((int)HandlerPriority.Initial, kind: DispatchKind.Reply));

    static void Gain(int coins) => Reports.GainStoryReward("Test", [ServerItem.NewCoin(coins)]);

    static void SaveStory()
    {
        StorageModule.SaveNow<StoryStorage>();
        StorageModule.FinishSaves();
    }

    void Ask(SuccessRequestBase request)
    {
        var reply = WaitFor.Reply(request);
        game.Until(() => reply.IsTriggered, "waiting for the reply");
        Assert.True(request.Success);
    }

    void Settle() => game.Until(() => Reports.IsJournalEmpty, "waiting for an empty journal");

    void LogInAgain()
    {
        Server.Close();
        Server.Open();
        game.Until(() => Server.IsOpened, "logging in");
    }
}
