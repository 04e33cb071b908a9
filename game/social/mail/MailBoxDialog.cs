/*
 * Leads the mailbox through opening and closing. ShowDialog locks the town's menu and sends a
 * delayed request; its handler unlocks the menu, notes the time and runs OpenDialog, which fills
 * the list from MailModule and AdModule and zooms in. The close button, the background and the
 * back key all end in Close, whose chore waits for a running row action, zooms out and then puts
 * the panel away. Both directions share dialogTweenChore, so they can't overlap.
 */
using System.Collections;

namespace Varnok;

/// <summary>The mailbox, a panel over the town and behind the status bar. This part fills its rows when it opens, and closes it.</summary>
public partial class MailBoxDialog : Module
{
    const string CANVAS = "UIRoot/CustomDialogCanvas", TAG = nameof(MailBoxDialog);

    [SceneObject(CANVAS)] readonly Canvas canvas = null!;
    [SceneObject(CANVAS + "/Background")] readonly CanvasGroup backgroundCg = null!;
    [SceneObject("UIRoot/PlayerStatusCanvas")] readonly Canvas statusCanvas = null!;
    [SceneObject("UIRoot/TownMenuCanvas")] readonly Canvas townMenuCanvas = null!;
    [Template("Town/MailBoxDialog", CANVAS, "MailBoxDialog")] readonly RectTransform mailBoxDialog = null!;

    [Injection] readonly MailModule mailModule = null!;
    [Injection] readonly AdModule adModule = null!;
    [Injection] readonly SnsImageDownloader snsImageDownloader = null!;

    /// <summary>
    /// The tween chore also counts as running while CloseDialog waits for a row action, which keeps
    /// new clicks out during that time.
    /// </summary>
    [Managed] Chore? dialogTweenChore, thumbnailApplierChore;

    readonly Opening openingMsg = new();
    readonly Closed closedMsg = new();

    ListViewMailbox mailList = null!;
    /// <summary>
    /// Holds a meaningful value only between OpenDialog and PutAway.
    /// </summary>
    int originalSortingOrder;

    public class MailBoxShowRequested : MessageBase;

    /// <summary>Sent when a row was removed.</summary>
    public class ContentCountChanged : MessageBase;
    public class Opening : MessageBase;
    public class Closed : MessageBase;

    bool IsTweening => dialogTweenChore is { IsExecuting: true };

    /// <summary>Opens the mailbox after a delay, during which the town's menu takes no clicks.</summary>
    public static void ShowDialog(float delay)
    {
        // The handler of MailBoxShowRequested lifts this lock, and must use the same TAG to do so.
        new TownMenu.SetEnableCall { Tag = TAG, EnableStatus = MenuType.None }.Dispatch();
        new MailBoxShowRequested().DelayedDispatch(delay);
    }

    public bool IsActive() => mailBoxDialog.Node.ActiveSelf;

    public override void OnRegistered()
    {
        mailList = mailBoxDialog.FindChildByName<ListViewMailbox>("MailList")!;
        mailBoxDialog.SetActive(false);
    }

    public override void OnUnregistering()
    {
        // Without this check, a mailbox that was never opened would set the canvas to an order
        // that was never saved.
        if (IsActive()) PutAway();
    }

    IEnumerator OpenDialog()
    {
        TownCanvasController.SetBlockStatus(this, status: true);
        ShowMenu(MenuType.None);
        // The mailbox lies behind the status bar and the menu, because gifts fly to them.
        originalSortingOrder = canvas.SortingOrder;
        // With orders 10 and 12 the mailbox gets 9, which is below both.
        canvas.SortingOrder = Math.Min(townMenuCanvas.SortingOrder, statusCanvas.SortingOrder) - 1;
        canvas.SetActive(true);
        mailBoxDialog.SetActive(true);
        mailBoxDialog.LocalScale = Vector3.One;
        UpdateMailBox();
        openingMsg.Dispatch();
        SoundModule.PlaySound("PopupOpen");
        // UpdateMailBox has disabled the buttons; they come back when this chore ends, after the
        // zoom.
        yield return AtEnd.GoOn(() => mailList.EnableAllButtons(enable: true));
        yield return DialogAnimation.ZoomIn(mailBoxDialog, backgroundCg, bgIn: true);
    }

    void UpdateMailBox()
    {
        // Rows are added to what is there, so this relies on PutAway having cleared the list. The
        // advert must come first, because the handler of WatchFinished looks for it there.
        if (adModule.IsActive(AdKind.MailBox)) mailList.Data.Add(new() { IsAdItem = true });
        mailList.Data.AddRange(CollectMailList());
        mailList.ScrollTo(0);
        mailList.EnableAllButtons(enable: false);
        UpdateNoMailText();
        thumbnailApplierChore = Chore.Execute(ThumbnailApplier());
    }

    /// <summary>Returns the rows: gifts first, then all requests in one row, then lives. Mails from strangers are left out.</summary>
    IEnumerable<ListViewMailboxDescription> CollectMailList()
    {
        var gifts = mailModule.Mails.Where(mail => mail.Type is MailType.SystemMail or MailType.GMMail);
        // A lookup returns an empty group for a missing type, so having no lives or no requests
        // needs no special case.
        var ofFriends = mailModule.Mails.Where(mail => Sender(mail) != null).ToLookup(mail => mail.Type);
        // If MAX_SENDERS were 4, ten lives would make rows of 4, 4 and 2.
        var hearts = ofFriends[MailType.Heart].Chunk(ListViewMailboxDescription.MAX_SENDERS);
        // The group of requests is added even when it is empty. The filter then drops it, which
        // makes mails[0] valid below.
        var shared = hearts.Prepend([.. ofFriends[MailType.HeartAsking]]).Where(mails => mails.Length > 0);
        return gifts.Select(ListViewMailboxDescription.OfGift).Concat(shared.Select(mails => new ListViewMailboxDescription
        {
            Mails = [.. mails],
            MailType = mails[0].Type,
            SenderName = Sender(mails[0])!.DisplayName ?? "",
            Sprites = [.. mails.Select(Sender).Select(snsImageDownloader.GetPortrait)],
        }));

        // Goes from the sender's id to the server's friend and from there by serial number to the
        // platform's profile. It is null if either list lacks the friend.
        LuskModule.FacebookUserInfo? Sender(Mail mail) => mailModule.FindLuskFriendByUserId(mail.SenderId);
    }

    IEnumerator ThumbnailApplier()
    {
        // Works on a copy of the list, because rows may be removed while a thumbnail is awaited,
        // and changing a list breaks its enumeration.
        foreach (var row in mailList.Data.Where(row => row.Item?.Type == ServerItemType.Costume).ToList())
        {
            // A costume whose key can't be read keeps the icon it has, and the loop goes on.
            if (CostumeItem.ReadUniqueKey(row.Item!.StringArg ?? "") is not { } costume) continue;
            var request = new CostumeThumbnailModule.ThumbnailRequest { Item = costume };
            yield return WaitFor.Reply(request);
            row.Icon = request.Sprite;
            mailList.Redraw(row);
        }
    }

    void UpdateNoMailText()
    {
        // An advert row counts as content, so the text stays hidden even if there are no mails.
        mailList.Transform.SetChildActiveByPath("NoMailText", mailList.Data.Count == 0);
        mailList.Transform.SetChildActiveByPath("Scrollbar", mailList.Scroll!.Content!.Rect.height > mailList.RectTr.Rect.height);
    }

    void Close()
    {
        // Repeated requests to close are dropped here, so callers needn't check first.
        if (IsActive() && !IsTweening) dialogTweenChore = Chore.Execute(CloseDialog());
    }

    IEnumerator CloseDialog()
    {
        while (IsConfirming) yield return WaitFor.Update();
        SoundModule.PlaySound("PopupClose", delay: 0.2f);
        // The panel must stay filled and visible during the zoom, so it is put away when the chore
        // ends. Closed goes out last, when the canvas is free and the menu is back.
        yield return AtEnd.GoOn(() =>
        {
            PutAway();
            ShowMenu(MenuType.All);
            TownCanvasController.SetBlockStatus(this, status: false);
            closedMsg.Dispatch();
        });
        yield return DialogAnimation.ZoomOut(mailBoxDialog, backgroundCg, bgOut: true);
    }

    void PutAway()
    {
        // Cancelled before the list is cleared, so that no late thumbnail redraws a row that is
        // gone.
        thumbnailApplierChore?.Cancel();
        mailList.Clear();
        mailBoxDialog.SetActive(false);
        // The inactive canvas is also what lets the next request to open through.
        canvas.SetActive(false);
        canvas.SortingOrder = originalSortingOrder;
    }

    void ShowMenu(MenuType shown) => new TownMenu.SetVisibleCall { Tag = ToString()!, VisibleStatus = shown }.Dispatch();

    [Handler]
    void Handler(MailBoxShowRequested msg)
    {
        // Comes before the check below, so the menu takes clicks again even if the mailbox doesn't
        // open.
        new TownMenu.SetEnableCall { Tag = TAG }.Dispatch();
        // The canvas has room for one panel only, so nothing opens while another is there.
        if (canvas.Node.ActiveSelf) return;
        // Must be set before OpenDialog sends Opening, because the town's button then counts its
        // new adverts from this time.
        BasicStorage.MailBoxOpenedTime = TimeModule.Now();
        StorageModule.SaveNow<BasicStorage>();
        dialogTweenChore = Chore.Execute(OpenDialog());
    }

    [Handler("CustomDialogCanvas/MailBoxDialog/CloseMailBoxDialog")]
    void Handler_CloseButton(InputAssistant.Clicked msg)
    {
        if (!IsTweening) SoundModule.PlaySound("ButtonClick");
        Close();
    }

    [Handler("CustomDialogCanvas/Background")] void Handler_Background(InputAssistant.PointerClicked msg) => Close();
    [Handler] void Handler(BackKeyModule.CloseCostumDialogCall call) => Close();
    [Handler] void Handler(ContentCountChanged msg) => UpdateNoMailText();
}
