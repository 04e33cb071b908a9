/*
 * Shows the friend list for sending or requesting lives and passes the checked friends to
 * HeartTransfer. Show stores the order and position before DialogModule gets the dialog, because
 * OnSetup reads both. OnSetup fills the list, and after that clicks and messages change the slots,
 * while UpdateSelectAll brings AnyEnable and the select-all button back in line with them.
 * Confirming waits for the transfer and then closes with Ok; HeartTransfer reads
 * LastConfirmedCount and AnyEnable from the confirmed dialog to tell the player when nobody could
 * be chosen.
 */
using System.Collections;

namespace Varnok;

/// <summary>Lets the player choose the neighbours who get a life, or who are asked for one.</summary>
public class HeartTransferDialog : Dialog
{
    const string CANVAS = "UIRoot/DialogCanvas";

    [SceneObject(CANVAS)] readonly Canvas dialogCanvas = null!;
    [Injection] readonly HeartTransfer heartTransfer = null!;
    [Injection] readonly MailModule mailModule = null!;
    [Injection] readonly SnsImageDownloader snsImageDownloader = null!;

    ListViewHeartTransfer friendsList = null!;
    Vector3 anchorPos;

    public override string TemplateName => "UI/HeartTransferDialog";
    public HeartTransfer.Order Order { get; private init; }

    /// <summary>How many friends were checked when the player confirmed.</summary>
    public int LastConfirmedCount { get; private set; }

    /// <summary>Whether any friend can be chosen now.</summary>
    public bool AnyEnable { get; private set; }
    /// <summary>
    /// Needs the list that OnSetup finds, so it can't be read before then.
    /// </summary>
    public bool AnyFriends => friendsList.Data.Count > 0;

    /// <summary>Shows the dialog, which only works in the town.</summary>
    public static HeartTransferDialog Show(HeartTransfer.Order order, Vector3 pos, DialogOptions options)
    {
        var dialog = new HeartTransferDialog { Order = order, anchorPos = pos, Options = options };
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        var isSend = Order == HeartTransfer.Order.Send;
        SetTextId("TitleFrame/TitleText", isSend ? "desc_heartSendTitle" : "desc_heartRequstTitle");
        SetTextId("Guide/Text", isSend ? "desc_heartSend" : "desc_heartRequst");
        SetTextId("ConfirmButton/Text", isSend ? "btn_sendHeart" : "btn_requestHeart");
        SetTextId("NoFriendsText", isSend ? "dialog_AddFacebookFriendToSend" : "dialog_AddFacebookFriendToRequest");
        Tr.SetChildActiveByPath("ConfirmButton/SendIcon", isSend);
        Tr.SetChildActiveByPath("ConfirmButton/RequestIcon", !isSend);
        Tr.LocalPosition = anchorPos;

        friendsList = Tr.FindChildByName<ListViewHeartTransfer>("FriendsList")!;
        // The friends who are ready arrive already checked, so the dialog opens with all of them
        // selected.
        friendsList.Data.AddRange(heartTransfer.CollectFriendList(Order));
        friendsList.ScrollTo(0);
        // Both this and UpdateSelectAll read the list's data, so they have to follow the filling.
        Tr.SetChildActiveByPath("NoFriendsText", !AnyFriends);
        UpdateSelectAll();
        return true;
    }

    protected override void OnCleanup()
    {
        // The list is still null if the base setup refused and OnSetup returned early.
        if (friendsList) friendsList.Clear();
        base.OnCleanup();
    }

    /// <summary>
    /// Has to run after every change to who is ready or checked, since AnyEnable is a stored value.
    /// The mark shows only if no ready friend is unchecked: with three ready and two checked it is
    /// off.
    /// </summary>
    void UpdateSelectAll()
    {
        AnyEnable = friendsList.Slots.Any(slot => slot.IsReady);
        Tr.SetChildActiveByPath("SelectAllButton", AnyEnable);
        Tr.SetChildActiveByPath("SelectAllButton/Check/Image", !friendsList.AnyNonChecked());
    }

    [Handler("./ConfirmButton", ChoreScheme.SingleManaged)]
    IEnumerator Handler_ConfirmButton(InputAssistant.Clicked msg)
    {
        // Taken before the wait below, so the hearts start where the button was when it was
        // clicked.
        var place = msg.SceneNode.Transform.Position;
        SoundModule.PlaySound("ButtonClick");
        var ids = friendsList.GetCheckedIdList();
        // Stops if the list is empty, or if friends are ready but none is checked. If there are
        // friends but none is ready, it goes on with a count of 0, which HeartTransfer answers
        // with a message.
        if (!AnyFriends || AnyEnable && ids.Count == 0) yield break;
        // Counted before the transfer, because Transfer removes the player's own id from this same
        // list.
        LastConfirmedCount = ids.Count;
        if (ids.Count > 0) yield return heartTransfer.Transfer(Order, ids);
        if (FXPlayer.PlayOneShot("FX/Template/Fx_heart_get_01", place, time: 1, CANVAS) is { Fx: { } hearts } player)
        {
            hearts.Position = place;
            // One above the dialog's canvas, so that the hearts are drawn over it.
            player.SetSortingOrder(dialogCanvas.SortingOrder + 1);
        }
        Confirm(DialogConfirmType.Ok);
    }

    [Handler("./SelectAllButton")]
    void Handler_SelectAllButton(InputAssistant.Clicked msg)
    {
        SoundModule.PlaySound("ButtonClick");
        // If any ready friend is unchecked, checks them all; otherwise unchecks them all.
        friendsList.CheckAll(friendsList.AnyNonChecked());
        UpdateSelectAll();
    }

    [Handler("./CheckButton")]
    void Handler_Check(InputAssistant.Clicked msg)
    {
        SoundModule.PlaySound("ButtonClick");
        msg.SceneNode.GetComponentInParent<FriendComponent>()!.ToggleChecked();
        UpdateSelectAll();
    }

    [Handler]
    void Handler(SnsImageDownloader.ImageDownloaded msg)
    {
        // The slots are matched by Qosn, not by the id in the message. A null one becomes an empty
        // text, just as in MakeSlot.
        if (mailModule.FindLuskFriendByFacebookId(msg.Info.SnsId) is { } friend) friendsList.UpdateImage($"{friend.Qosn}", snsImageDownloader.GetPortrait(friend));
    }

    [Handler("./CloseButton")] void Handler_CloseButton(InputAssistant.Clicked msg) => CancelByButton(DialogCancelType.Cancel);
    /// <summary>
    /// A friend whose wait ends while the list is open is still unchecked, so the button may have
    /// to appear and its mark go out.
    /// </summary>
    [Handler] void Handler(FriendComponent.BecameReady msg) => UpdateSelectAll();
    [Handler] void Handler(AppStateModule.StateChangeBegin msg) => Close();
}
