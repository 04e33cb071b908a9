using System.Collections;

namespace Varnok;

// Unlimited hearts that wait in the mailbox are handed over as the day's play begins.
public partial class TownPopupSequenceModule
{
    /// <summary>Of the mails that have not expired, the first with the shortest time; none without such a mail.</summary>
    public static (long MailId, int Minutes)? FindShortestInfiniteHeart(IEnumerable<Mail> mails)
    {
        var gifts =
            from mail in mails
            where !mail.IsExpirable || TimeModule.UtcNow() < mail.ExpiredAtUtc
            from item in mail.Attachments
            where item.Type == ServerItemType.InfiniteHeart
            orderby item.Count
            select ((long, int)?)(mail.Id, item.Count);
        return gifts.FirstOrDefault();
    }

    IEnumerator InfiniteHeartUseChore()
    {
        yield return WaitForNextSequenceReady();
        if (Heart.IsInfinite() || FindShortestInfiniteHeart(GameSystem.FindModule<MailModule>()!.Mails) is not var (mailId, minutes)) yield break;
        var dialog = TemplateDialog.Show("UI/InfiniteHeartMailDialog", DialogOptions.None);
        TextExForLocalize.SetLocalizedTimeSpanShort(dialog.Tr.FindChildByPath<Text>("HeartNum/Text")!, TimeSpan.FromMinutes(minutes));

        // Either answer takes the mail.
        yield return dialog.WaitForInput();
        var heartStatus = EntitySystem.Get<HeartStatus>()!;
        heartStatus.SetTrackMode(isTrackMode: false, Heart.CurrentState);
        var request = new MailModule.TakeMailsReq { MailIds = { [mailId] = MailTakenResult.None } };
        InputBlockModule.BlockWaiting();
        yield return WaitFor.Reply(request);
        InputBlockModule.Allow(applyInstantly: false);

        if (request.Success) yield return FlyHeartOutOf(dialog);
        heartStatus.SetTrackMode(isTrackMode: true);
        dialog.Close();
        if (request.Success) new MailBoxMenu.Changed().Dispatch();
        else yield return TellOfFailedMail(request.MailIds.GetValueOrDefault(mailId));
        yield return Present(dialog.WaitForClose());
        new PlayerStatus.ChangerOrderLayer { IsLayerOverDialog = false }.Dispatch();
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
        dialog.Hide();
        yield return TownUtility.ItemFlyChore(heart);
    }

    static IEnumerator TellOfFailedMail(MailTakenResult result) => BasicDialog.Wait(
        result == MailTakenResult.Expired ? I18N.GetText("desc_isExpiredMail") : I18N.GetText("dialog_mailReceiveFailed"),
        I18N.GetText("btn_ok"), DialogOptions.AutoCloseChildDialog);
}
