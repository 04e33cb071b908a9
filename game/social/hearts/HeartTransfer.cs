using System.Collections;

namespace Varnok;

/// <summary>Sends lives to the neighbours and requests them. Each can get one, and be asked for one, every six hours.</summary>
public class HeartTransfer : Module
{
    public const int HEART_TRANSFER_DURATION = 21600;
    const int DEV_TRANSFER_DURATION = 180, FRIENDS_A_ROW = 6, TEST_FRIEND_COUNT = 100;

    [Injection] readonly MailModule mailModule = null!;
    [Injection] readonly ServerModule serverModule = null!;
    [Injection] readonly SnsImageDownloader snsImageDownloader = null!;

    bool testMode;

    /// <summary>What the player wants from the neighbours: to send them lives, or to request some.</summary>
    public enum Order { None, Send, Request }

    /// <summary>Returns the seconds until a friend can be chosen again.</summary>
    public static int GetChargeRemainTime(DateTime lastTime)
    {
        var duration = GameSystem.IsConfigCase("Variant", "Dev") ? DEV_TRANSFER_DURATION : HEART_TRANSFER_DURATION;
        return duration - (int)Math.Clamp((TimeModule.UtcNow() - lastTime).TotalSeconds, 0, duration);
    }

    public static string GetChargeRemainTimeString(DateTime lastTime) => I18N.GetLocalizedTimeSpan(TimeSpan.FromSeconds(GetChargeRemainTime(lastTime)));

    /// <summary>Returns the rows of friends. Those who can be chosen now come first and are checked, then those on higher stages.</summary>
    public List<ListViewHeartTransferDescription> CollectFriendList(Order order)
    {
        var slots = mailModule.Friends.Select(friend => MakeSlot(friend, order)).OfType<HeartTransferFriendSlot>().ToList();
        if (testMode) slots.AddRange(Enumerable.Range(0, TEST_FRIEND_COUNT).Select(MakeTestSlot));
        foreach (var slot in slots) slot.IsChecked = slot.IsReady;
        var sorted = slots.OrderByDescending(slot => slot.IsChecked).ThenByDescending(slot => slot.Level);
        return [.. sorted.Chunk(FRIENDS_A_ROW).Select(row => new ListViewHeartTransferDescription(row))];
    }

    /// <summary>Sends lives or requests them, and tells the player if that fails.</summary>
    public IEnumerator Transfer(Order order, List<long> idList)
    {
        idList.Remove(serverModule.UserId);
        if (testMode)
        {
            LogSystem.Info($"ID LIST COUNT = {idList.Count}");
            foreach (var id in idList) LogSystem.Info($"ID #{id}");
        }
        if (testMode || order == Order.None) yield break;
        var errand = new MailErrand(order == Order.Send
            ? new MailModule.SendHeartMailsReq { ReceiverIds = idList }
            : new MailModule.SendHeartAskingMailsReq { ReceiverIds = idList });
        yield return errand;
        if (errand.IsRefused) yield return MailErrand.Tell(order == Order.Send ? "dialog_sendHeartFailed" : "dialog_requestHeartFailed");
    }

    [DevCommand("Varnok TOWN", "하트 전송 테스트모드")]
    public void HeartTestModeOn() => testMode = true;

    static HeartTransferFriendSlot MakeTestSlot(int number) => new()
    {
        Id = number,
        Name = $"TEST_{number}",
        Level = number,
        Picture = SnsImageDownloader.Anonymous,
        LastTransferTime = TimeModule.Now().AddDays(-1),
    };

    /// <summary>Returns the slot of a friend; null if the platform doesn't know the friend.</summary>
    HeartTransferFriendSlot? MakeSlot(Friend friend, Order order) => mailModule.FindLuskFriendByQosn(friend.Qosn) is not { } profile ? null : new()
    {
        Id = friend.UserId,
        Qosn = friend.Qosn ?? "",
        Name = profile.DisplayName ?? "",
        Level = friend.StageNumber,
        Picture = snsImageDownloader.GetPortrait(profile),
        LastTransferTime = order == Order.Send ? friend.LastHeartSendingTime : friend.LastHeartAskingTime,
    };

    [Handler]
    IEnumerator Handler(Dialog.Confirmed msg)
    {
        if (msg.Dialog is HeartTransferDialog { LastConfirmedCount: 0, AnyEnable: false } dialog)
            yield return MailErrand.Tell(dialog.Order == Order.Send ? "dialog_noSendable" : "dialog_noRequestable");
    }
}
