/*
 * Offers the shortest infinite lives found in the mailbox and takes them out of their mail.
 * InfiniteHeartUseChore picks the mail and waits for the player, Take sends the request and lets
 * the heart fly, and a failed request ends in a message instead. The heart counter and the layer
 * of the status bar are changed on the way, and steps left with AtEnd put them back.
 */
using System.Collections;

namespace Varnok;

// This part hands over infinite lives from the mailbox when the player comes from the title screen.
public partial class TownPopupSequenceModule
{
    /// <summary>Finds the mail with the shortest infinite lives that hasn't expired; null if there is none.</summary>
    public static (long MailId, int Minutes)? FindShortestInfiniteHeart(IEnumerable<Mail> mails)
    {
        // Ascending order puts the shortest gift first: of 60, 15 and 30 minutes, 15 is offered.
        // Among equals, the earlier mail wins.
        var gifts =
            from mail in mails
            where !mail.IsExpirable || TimeModule.UtcNow() < mail.ExpiredAtUtc
            from item in mail.Attachments
            where item.Type == ServerItemType.InfiniteHeart
            orderby item.Count
            select ((long, int)?)(mail.Id, item.Count);
        // The cast to a nullable tuple makes an empty search give null here; a plain tuple would
        // give (0, 0), which looks like a mail.
        return gifts.FirstOrDefault();
    }

    IEnumerator InfiniteHeartUseChore()
    {
        yield return WaitForNextSequenceReady();
        if (Heart.IsInfinite() || FindShortestInfiniteHeart(GameSystem.FindModule<MailModule>()!.Mails) is not var (mailId, minutes)) yield break;
        var dialog = TemplateDialog.Show("UI/InfiniteHeartMailDialog", DialogOptions.None);
        TextExForLocalize.SetLocalizedTimeSpanShort(dialog.Tr.FindChildByPath<Text>("HeartNum/Text")!, TimeSpan.FromMinutes(minutes));

        // Both buttons take the mail.
        yield return dialog.WaitForInput();
        // The entry for this mail is read again after a failure, to choose the message.
        var request = new MailModule.TakeMailsReq { MailIds = { [mailId] = MailTakenResult.None } };
        yield return AtEnd.GiveBack(() => new PlayerStatus.ChangerOrderLayer { IsLayerOverDialog = false }.Dispatch());
        yield return Take(request, dialog);
        if (request.Success) new MailBoxMenu.Changed().Dispatch();
        else yield return TellOfFailedMail(request.MailIds.GetValueOrDefault(mailId));
        yield return Present(dialog.WaitForClose());
    }

    /// <summary>Takes the lives out of the mail. Their counter stands still until they land on it.</summary>
    static IEnumerator Take(MailModule.TakeMailsReq request, Dialog dialog)
    {
        var heartStatus = EntitySystem.Get<HeartStatus>()!;
        // Frozen before the request, or the counter could rise before the heart has landed.
        heartStatus.SetTrackMode(isTrackMode: false, Heart.CurrentState);
        yield return AtEnd.GiveBack(() =>
        {
            heartStatus.SetTrackMode(isTrackMode: true);
            dialog.Close();
        });
        yield return InputBlockingChore.Ask(request);
        if (request.Success) yield return FlyHeartOutOf(dialog);
    }

    static IEnumerator FlyHeartOutOf(Dialog dialog)
    {
        new PlayerStatus.ChangerOrderLayer { IsLayerOverDialog = true }.Dispatch();
        var heart = new TownUtility.ItemFlyData
        {
            Type = TownUtility.ItemFlyType.Heart,
            Tr = dialog.Tr.FindChildByPath("HeartIcon/Icon")!,
            CanvasTr = SceneNodeEx.Find<RectTransform>("UIRoot/PlayerStatusCanvas")!,
        };
        // Only hidden, because the flight still uses its icon; Take closes it at its end.
        dialog.Hide();
        yield return TownUtility.ItemFlyChore(heart);
    }

    static IEnumerator TellOfFailedMail(MailTakenResult result) => BasicDialog.Wait(
        result == MailTakenResult.Expired ? I18N.GetText("desc_isExpiredMail") : I18N.GetText("dialog_mailReceiveFailed"),
        I18N.GetText("btn_ok"), DialogOptions.AutoCloseChildDialog);
}
