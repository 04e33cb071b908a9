/*
 * Drives the mailbox and the dialog for hearts by clicks, against a server that keeps its mails in
 * an account file. The constructor connects the player, waits for two first mails and seven faces,
 * and takes all hearts away, so the tests count from the same numbers. Deliver puts a mail on the
 * server's side only; the game learns of it by a check or when Open shows the box. Open, Use and
 * Fail end in UntilIdle, so that comparisons see a list at rest. Spoiler makes a chosen kind of
 * request fail.
 */
using Services;
using Varnok.Protocol;

namespace Tessaly.Tests;

/// <summary>Tests the mailbox and the dialog for hearts, with a player who knows the neighbours.</summary>
public sealed class MailBoxTests : RunningPurse
{
    public MailBoxTests()
    {
        GameSystem.FindModule<LuskModule>()!.ConnectToSns(QoSnsType.FaceBook, addAppleLoginType: false);
        game.Until(() => Post.Mails.Count == 2 && NeighbourWords.Faces() == 7, "waiting for the neighbours");
        Heart.Remove_Dev();
    }

    static MailModule Post => GameSystem.FindModule<MailModule>()!;
    /// <summary>
    /// Looked up anew at each use, so the box has to be open: without the dialog there is no list
    /// to find, and the call throws.
    /// </summary>
    static ListViewMailbox Rows => PlayTarget.Find("MailBoxDialog/MailList")!.GetComponent<ListViewMailbox>()!;

    [Fact]
    public void Forty_mails_keep_their_own_rows_through_scrolling_and_taking()
    {
        AccountLine.Win(23);
        for (var i = 0; i < 11; i++) Deliver(new() { Type = MailType.Heart, SenderId = 9001 + i % 7 });
        // Sender 77 is none of the neighbours. The mail counts in Post.Mails but gets no place in
        // a row, so 40 mails put only 39 into the list.
        Deliver(new() { Type = MailType.Heart, SenderId = 77 });
        ServerItem?[] gifts = [ServerItem.NewFreeCoin(7), null, ServerItem.NewCostume("Cosmetic/ziriz/postCap"), ServerItem.NewStackable(ServerItemType.Hammer, 2)];
        // Gifts go round by four and expiry by three, which mixes them: Letter 0 has coins and is
        // expired, Letter 4 has coins and is valid, Letter 9 is expired and has no gift.
        for (var i = 0; i < 26; i++) Deliver(Gift(gifts[i % 4], $"Letter {i}", hoursLeft: i % 3 == 0 ? -1 : 30));
        Finish(Chore.Execute(Post.CheckMailChore(count: 1, interval: 0)));
        Assert.Equal("42", RunningGame.TextOf("TownMenuCanvas/MailBox/NewMark/Text"));

        Open();
        // The first row holds no mail. The 26 letters and one request for hearts follow with a row
        // each, then the 12 hearts in groups of up to five.
        Assert.Equal([0, .. Enumerable.Repeat(1, 27), 5, 5, 2], Rows.Data.Select(row => row.Mails.Count));
        Use(1, "DeleteButton");
        Use(^1, "Confirm");
        Use(1, "ConfirmButton");
        // Two lives are there from the row taken before, and hearts from neighbours fill up to
        // five only. So three of these five are used, and the other two stay as the last row,
        // which gives the 5 and 2 checked below.
        Use(^1, "Confirm");
        Use(1, "ConfirmButton");
        Use(2, "ConfirmButton");
        Use(^3, "Give");
        // Letters 0, 1, 2 and 4 have gone, so row 6 is Letter 9. It is expired, but without a gift
        // it shows the confirm button, and the click is answered by a notice.
        Use(6, "ConfirmButton", "desc_isExpiredMail");

        Assert.Equal((5, 2007), (Heart.CurrentState.Count, SyncResources.Coin));
        Assert.Equal([5, 2], Rows.Data.TakeLast(2).Select(row => row.Mails.Count));
        Finish(Chore.Execute(Post.CheckMailChore(count: 1, interval: 0)));
        Assert.Equal(Post.Mails.Where(mail => mail.SenderId != 77).Select(mail => mail.Id), Rows.Data.SelectMany(row => row.Mails).Select(mail => mail.Id).Order());
        // Five letters, five hearts and the request have gone, which leaves 29 of the 40 mails.
        Assert.Equal((29, 1), (BasicStorage.ShownMailIds.Count, UserRecord.GetStorageData(UserRecordType.SendHeart)));
        game.Press(KeyCode.Escape);
        game.Until(() => RunningGame.Shows("TownMenuCanvas/MailBox/MailBoxIcon"), "waiting for the menu");
        // The mark stays away although mails are left, because all of them have been shown.
        Assert.False(RunningGame.Shows("TownMenuCanvas/MailBox/NewMark"));

        // Scrolls from the last row to the first before going to the wanted one, and compares
        // every visible view each time. Views are used for several rows in turn, so anything left
        // over from an earlier row shows up here. A place like ^1 is resolved against the present
        // number of rows.
        void Use(Index place, string button, string? notice = null)
        {
            var index = place.GetOffset(Rows.Data.Count);
            foreach (var passed in Enumerable.Range(0, Rows.Data.Count).Reverse().Append(index))
            {
                Rows.ScrollTo(passed);
                foreach (var view in Rows.Shown) Assert.Equal(Expected(Rows.Data[view.Index]), Seen(view));
            }
            game.Frames(2);
            var chosen = Rows.ItemAt(index)!.Node;
            // All row nodes have the same name, so a path can't tell them apart. The chosen one
            // gets its own name for the click and the common name back afterwards.
            chosen.Name = "Chosen";
            game.Click("MailBoxDialog/Chosen/" + button);
            chosen.Name = "Item";
            if (notice != null) Dismiss(notice);
            UntilIdle();
        }
    }

    /// <summary>
    /// The four mails make four rows: a valid letter, an expired one, a request and a heart. Each
    /// has a different button, so a path without a row number finds the right one.
    /// </summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void An_action_that_fails_is_told_and_changes_nothing(bool isLinkLost)
    {
        Deliver(Gift(ServerItem.NewFreeCoin(7), "Fresh", hoursLeft: 1));
        Deliver(Gift(ServerItem.NewFreeCoin(7), "Stale", hoursLeft: -1));
        Open();
        var spoiler = new Spoiler(isLinkLost);
        GameSystem.RegisterModule(spoiler, groupId: null, ModulePriority.Default);
        Fail<TakeMailsReq>("MailBoxDialog/ConfirmButton", "dialog_mailReceiveFailed");
        Fail<TakeMailsReq>("MailBoxDialog/DeleteButton", "dialog_mailReceiveFailed");
        Fail<TakeMailsReq>("MailBoxDialog/Confirm", "dialog_takeHeartFailed");
        Fail<SendHeartMailsReq>("MailBoxDialog/Give", "dialog_acceptHeartRequestFailed");
        ShowFriends(HeartTransfer.Order.Send);
        Fail<SendHeartMailsReq>("HeartTransferDialog/ConfirmButton", "dialog_sendHeartFailed");
        ShowFriends(HeartTransfer.Order.Request);
        Fail<SendHeartAskingMailsReq>("HeartTransferDialog/ConfirmButton", "dialog_requestHeartFailed");

        void Fail<T>(string button, string notice)
        {
            spoiler.Victim = typeof(T);
            game.Click(button);
            Dismiss(notice);
            UntilIdle();
            Assert.Equal((4, 4, 0, 2000), (Rows.Data.Count, Post.Mails.Count, Heart.CurrentState.Count, SyncResources.Coin));
            // Sending and asking must not note their time before the server has agreed, or the
            // friend would be blocked for a wait that never began.
            Assert.All(Post.Friends, friend => Assert.Equal((default, default), (friend.LastHeartAskingTime, friend.LastHeartSendingTime)));
            game.Problems.Take();
        }
    }

    [Fact]
    public void A_look_for_mail_is_repeated_until_the_server_answers_and_the_next_account_sees_none_of_it()
    {
        Deliver(Gift(item: null, "Hello", hoursLeft: 1));
        var spoiler = new Spoiler(closesLink: false) { Victim = typeof(FetchMailsReq) };
        GameSystem.RegisterModule(spoiler, groupId: null, ModulePriority.Default);
        // Dispatched just once. The letter can't arrive while fetches are refused, so its arrival
        // after the spoiler lets go comes from a later try.
        new MailModule.CheckMail { Count = 5, Interval = 3 }.Dispatch();
        game.Frames(5 * 60);
        Assert.Equal(2, Post.Mails.Count);
        spoiler.Victim = null;
        game.Until(() => Post.Mails.Count == 3, "waiting for the letter");

        new LogoutModule.AccountCleared().Dispatch();
        Assert.Equal((0, 0, 0, null), (Post.Mails.Count, Post.Friends.Count, Post.LuskFriends.Count, Post.LuskUser));
    }

    [Fact]
    public void A_costume_with_a_broken_name_does_not_keep_the_pictures_from_the_others()
    {
        // The good name stands between two broken ones, so neither a failure before it nor one
        // after it may stop its picture.
        foreach (var key in new[] { "postCap", "Cosmetic/ziriz/postCap", "postCap" }) Deliver(Gift(ServerItem.NewCostume(key), key, hoursLeft: 1));
        Open();
        game.Until(() => Rows.Data.Any(row => row.Icon != null), "waiting for the picture");
        Assert.Equal(["Cosmetic/ziriz/postCap"], Rows.Data.Where(row => row.Icon != null).Select(row => row.Mail?.Content));
    }

    [Fact]
    public void Only_what_the_server_still_has_is_paid()
    {
        Deliver(Gift(ServerItem.NewStackable(ServerItemType.Heart, 3), "Late", hoursLeft: 1));
        Deliver(Gift(ServerItem.NewStackable(ServerItemType.Heart, 7), "Plenty", hoursLeft: 1));
        Open();
        // Takes two of the mails without telling the mailbox.
        var behind = new TakeMailsReq { MailIds = [Rows.Data[0].Mail!.Id, Rows.Data[^1].Mails[0].Id] };
        behind.Request();
        game.Until(() => behind.Success, "waiting for the server");
        // The server no longer has the heart and the letter Late. Their rows vanish without a
        // life, and only Plenty pays its 7. Unlike hearts from neighbours, a gift may go beyond
        // five. The request is the row that remains.
        foreach (var (button, lives, rows) in new[] { ("Confirm", 0, 3), ("ConfirmButton", 0, 2), ("ConfirmButton", 7, 1) })
        {
            game.Click("MailBoxDialog/" + button);
            UntilIdle();
            Assert.Equal((lives, rows), (Heart.CurrentState.Count, Rows.Data.Count));
        }
    }

    [Fact]
    public void Lives_that_come_by_mail_leave_the_time_to_the_next_one_alone()
    {
        Deliver(Gift(ServerItem.NewStackable(ServerItemType.Heart, 1), "One", hoursLeft: 1));
        Finish(Chore.Execute(Post.CheckMailChore(count: 1, interval: 0)));
        Heart.Charge(1, chargeTimeOffset: -600, allowOverCharge: false);
        var take = WaitFor.Reply(new MailModule.TakeMailsReq { MailIds = Post.Mails.ToDictionary(mail => mail.Id, _ => MailTakenResult.Ok) });
        game.Until(() => take.IsTriggered, "waiting for the server");
        // One life from the charge, one from the heart among the first mails and one from the
        // letter. The request is taken along but gives none.
        Assert.Equal(3, Heart.CurrentState.Count);
        Assert.InRange(Heart.GetChargeRemainTime(), 1100, 1200);
    }

    [Fact]
    public void A_friend_whose_wait_ends_can_be_checked_and_no_wait_is_longer_than_six_hours()
    {
        // The wait is six hours from the noted time, held to 21600 seconds: a time three hours
        // ahead would give 32400. What is left is rounded up, so 0.1 seconds count as 1.
        Assert.Equal(21600, HeartTransfer.GetChargeRemainTime(Time.UtcNow.AddHours(3)));
        Assert.Equal(1, HeartTransfer.GetChargeRemainTime(Time.UtcNow.AddSeconds(-21599.9)));
        // Leaves Nilo five seconds to wait. The other six friends are checked when the dialog
        // opens, and he isn't added by himself when his time is up.
        Post.Friends[0].LastHeartSendingTime = Time.UtcNow.AddSeconds(-21595);
        ShowFriends(HeartTransfer.Order.Send);
        var list = PlayTarget.Find("HeartTransferDialog/FriendsList")!.GetComponent<ListViewHeartTransfer>()!;
        Assert.Equal(("Nilo", 6), (list.Data[1].Friends.Single().Name, list.GetCheckedIdList().Count));
        game.Until(() => !RunningGame.Shows("HeartTransferDialog/TimeLeft"), "waiting for Nilo");
        Assert.False(RunningGame.Shows("HeartTransferDialog/SelectAllButton/Check/Image"));
        foreach (var checkedCount in new[] { 7, 0 })
        {
            game.Click("HeartTransferDialog/SelectAllButton");
            Assert.Equal(checkedCount, list.GetCheckedIdList().Count);
        }
        // With nobody checked, confirming sends nothing and the dialog stays open.
        game.Click("HeartTransferDialog/ConfirmButton");
        Assert.IsType<HeartTransferDialog>(DialogModule.FocusedDialog);
    }

    static Mail Gift(ServerItem? item, string text, int hoursLeft) =>
        new() { Type = MailType.GMMail, Content = text, Attachments = item == null ? [] : [item], ExpiredAtUtc = Time.UtcNow.AddHours(hoursLeft) };

    /// <summary>Returns the buttons, pictures and count that a row should show for its mails.</summary>
    static string Expected(ListViewMailboxDescription row)
    {
        if (row.Mails is not [var mail, ..]) return "WatchButton";
        // Hearts and requests are grouped, so their row shows the number of mails and a face for
        // each. Pictures are compared by hash code, which Seen takes from the sprite in the view.
        if (mail.Type != MailType.GMMail)
        {
            var faces = row.Mails.Select(one => GameSystem.FindModule<SnsImageDownloader>()!.GetPortrait(Post.FindLuskFriendByUserId(one.SenderId)));
            return string.Join(' ', [$"{row.Mails.Count}", .. faces.Select(face => $"{face.GetHashCode()}"), mail.Type == MailType.Heart ? "Confirm" : "Give"]);
        }
        var gift = mail.Attachments.FirstOrDefault()?.Type switch
        {
            null => "NoItem ",
            ServerItemType.Costume => "CostumeIcon ",
            ServerItemType.Hammer => "mail_hammer x2",
            _ => "mail_coinshop 7",
        };
        // An expired letter offers deletion only if it has an attachment; without one it keeps the
        // confirm button.
        return $"{gift} {mail.Content} {(mail.ExpiredAtUtc < Time.UtcNow && mail.Attachments.Count > 0 ? "DeleteButton" : "ConfirmButton")}";
    }

    /// <summary>
    /// Reads a view in the order of its nodes, which has to match the order of the words in
    /// Expected. Hidden parts are left out. Message and Icon count only directly under MailLayout,
    /// and other nodes only if they are buttons, by their name.
    /// </summary>
    static string Seen(ListViewMailboxComponent view)
    {
        var parts = new List<RectTransform>();
        view.Node.GetComponentsInChildren(parts);
        return string.Join(' ', parts.Where(part => part.Node.ActiveInHierarchy).Select(part => part.Name switch
        {
            "Count" => part.GetComponent<Text>()!.Value,
            "Message" when part.Parent == view.MailLayout => part.GetComponent<Text>()!.Value,
            "Icon" when part.Parent == view.MailLayout => Path.GetFileName(part.GetComponent<Image>()!.Sprite!.Name),
            "Picture" => $"{part.GetComponent<Image>()!.Sprite!.GetHashCode()}",
            "NoItem" or "CostumeIcon" => part.Name,
            _ => part.GetComponent<Button>() ? part.Name : null,
        }).OfType<string>());
    }

    void Deliver(Mail mail) => Assert.True(AccountFile.Deliver(game.Folder, GameSystem.FindModule<LuskModule>()!.Qosn, mail));

    void Open()
    {
        game.Click("TownMenuCanvas/MailBox");
        game.Until(() => RunningGame.Shows("MailBoxDialog"), "waiting for the box");
        UntilIdle();
    }

    void ShowFriends(HeartTransfer.Order order)
    {
        HeartTransferDialog.Show(order, Vector3.Zero, DialogOptions.AutoClose);
        Opened<HeartTransferDialog>();
    }

    void Dismiss(string textId)
    {
        var notice = Opened<BasicDialog>();
        Assert.Equal(I18N.GetText(textId), notice.Content);
        notice.Confirm(DialogConfirmType.Ok);
    }

    /// <summary>
    /// Waits for four things: the list accepts clicks, no dialog has the focus, the game is in the
    /// town, and the counters have stopped moving. Reading lives or coins sooner could catch a
    /// number on its way.
    /// </summary>
    void UntilIdle() => game.Until(
        () => Rows.GetComponent<CanvasGroup>()!.BlocksRaycasts && DialogModule.FocusedDialog == null
            && RunningGame.IsAt(AppStateModule.State.Town) && PurseValues.Bar() == "rest",
        "waiting for list, input and counters");

    /// <summary>Stops one kind of request on its way to the server: it is refused, or the connection closes just before.</summary>
    sealed class Spoiler(bool closesLink) : Module
    {
        /// <summary>
        /// While this is null nothing is spoiled, as no request has a null type.
        /// </summary>
        public Type? Victim { get; set; }

        [RequestHandler(HandlerPriority.Initial)] bool Handler(FetchMailsReq request) => Spoil(request);
        [RequestHandler(HandlerPriority.Initial)] bool Handler(TakeMailsReq request) => Spoil(request);
        [RequestHandler(HandlerPriority.Initial)] bool Handler(SendHeartMailsReq request) => Spoil(request);
        [RequestHandler(HandlerPriority.Initial)] bool Handler(SendHeartAskingMailsReq request) => Spoil(request);

        bool Spoil(SuccessRequestBase request)
        {
            if (request.GetType() != Victim) return false;
            if (closesLink) GameSystem.FindModule<ServerModule>()!.Close();
            else request.ReplyResult(success: false);
            // A refused request has its reply already, so true ends its way here. With the link
            // closed, false lets it go on and fail at the connection itself.
            return !closesLink;
        }
    }
}
