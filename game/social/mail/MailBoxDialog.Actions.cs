/*
 * Turns a click on a row's button into a coroutine. OnRowClicked finds the row's data and runs the
 * matching action inside Act, which blocks the rows and tidies up at the end. The actions send
 * their requests through a MailErrand, read the results from the same request object, and then let
 * items fly and remove the row. They share actionChore, which refuses further clicks and makes
 * closing wait. The advert button stands apart: it starts a video, and a later message removes its
 * row.
 */
using System.Collections;

namespace Varnok;

// This part handles the buttons of the rows, one action at a time. The server's answer grants everything; the flights only show it.
public partial class MailBoxDialog
{
    const string ROW = "CustomDialogCanvas/MailBoxDialog/";
    const float FLIGHT_INTERVAL = 0.3f, REMOVAL_DELAY = 0.2f;

    /// <summary>
    /// Also holds the notice that no advert is ready and the removal of the advert row, so
    /// CloseDialog waits for these too before it clears the list.
    /// </summary>
    [Managed] Chore? actionChore;

    bool IsConfirming => actionChore is { IsExecuting: true };

    static HeartStatus Hearts => EntitySystem.Get<HeartStatus>()!;
    static CoinStatus Coins => EntitySystem.Get<CoinStatus>()!;
    static StarStatus Stars => EntitySystem.Get<StarStatus>()!;

    /// <summary>
    /// The None values are placeholders: on success MailModule replaces the dictionary with the
    /// server's results, so read MailIds after the reply. DistinctBy is needed because ToDictionary
    /// throws on a repeated id.
    /// </summary>
    static MailModule.TakeMailsReq NewTakeMailsReq(IEnumerable<Mail> mails) =>
        new() { MailIds = mails.DistinctBy(mail => mail.Id).ToDictionary(mail => mail.Id, _ => MailTakenResult.None) };

    static void SetCountersTracking(bool isTrackMode)
    {
        Hearts.SetTrackMode(isTrackMode, Heart.CurrentState);
        Coins.SetTrackMode(isTrackMode, SyncResources.Coin);
        Stars.SetTrackMode(isTrackMode, SyncResources.Star);
    }

    void OnRowClicked(InputAssistant.Clicked click, Func<ListViewMailboxDescription, IEnumerator> action)
    {
        // A negative index means that the view stands for no row, and it would fail as an index
        // into Data below.
        if (IsConfirming || IsTweening || click.SceneNode.GetComponentInParent<ListViewMailboxComponent>() is not { Index: >= 0 } view) return;
        SoundModule.PlaySound("ButtonClick");
        actionChore = Chore.Execute(Act(action(mailList.Data[view.Index])));
    }

    /// <summary>Runs an action while the rows are blocked. Only leaving the town cuts it off, which also releases the counters.</summary>
    IEnumerator Act(IEnumerator action)
    {
        mailList.EnableAllButtons(enable: false);
        // Registered before the action runs, so that the tidying up also happens when the action
        // ends early. Changed makes the town's button count again.
        yield return AtEnd.GoOn(() =>
        {
            SetCountersTracking(isTrackMode: true);
            mailList.EnableAllButtons(enable: true);
            new MailBoxMenu.Changed().Dispatch();
        });
        yield return action;
    }

    /// <summary>Takes as many lives as the player has room for. The others stay in the mailbox.</summary>
    IEnumerator TakeHearts(ListViewMailboxDescription row)
    {
        // With 5 mails and room for 2 lives, count is 2. It can be negative, because gifts may
        // charge lives beyond MAX_COUNT.
        var count = Math.Min(row.Mails.Count, Heart.MAX_COUNT - Heart.CurrentState.Count);
        if (count <= 0) yield return Exit.AndContinue(MailErrand.Tell("dialog_failHeartFull"));
        // Must come before the request: MailModule credits the lives before it replies, and a
        // tracking counter would show them before the hearts land. Act turns tracking on again.
        Hearts.SetTrackMode(isTrackMode: false, Heart.CurrentState);
        // The mails requested here must be the ones that row.Pop(count) drops below.
        var take = NewTakeMailsReq(row.Mails.TakeLast(count));
        var errand = new MailErrand(take);
        yield return errand;
        if (errand.IsRefused) yield return MailErrand.Tell("dialog_takeHeartFailed");
        // After a failed login there is no further notice, and the row stays as it is.
        if (!errand.Success) yield break;

        // Without a view there is nowhere to fly from, but the lives are already credited. If 3
        // mails were taken and one had expired, 2 hearts fly.
        if (mailList.ViewOf(row) is { } view)
            yield return Hearts.FlyHearts(view.Heart, take.MailIds.Values.Count(result => result == MailTakenResult.Ok), CountHeart);
        if (take.MailIds.ContainsValue(MailTakenResult.Expired)) yield return MailErrand.Tell("desc_isExpiredMail");
        // Expired mails leave the row as well, since a successful reply removes all requested
        // mails from MailModule. If 2 of 5 mails were taken, the row stays with 3.
        if (count == row.Mails.Count) yield return Exit.AndContinue(mailList.RemoveItemWithAnimation(row));
        row.Pop(count);
        mailList.Redraw(row);

        // Looks up the status anew and accepts null, unlike Hearts, so a heart may land after the
        // status has gone.
        static void CountHeart() => EntitySystem.Get<HeartStatus>()?.CountLanded();
    }

    IEnumerator GiveHearts(ListViewMailboxDescription row)
    {
        var send = new MailModule.SendHeartMailsReq { ReceiverIds = row.Mails.ConvertAll(mail => mail.SenderId) };
        // The order matters: the errand stops at the first failure, so the requests stay in the
        // mailbox if the lives could not be sent.
        var errand = new MailErrand(send, NewTakeMailsReq(row.Mails));
        yield return errand;
        if (errand.IsRefused) yield return MailErrand.Tell("dialog_acceptHeartRequestFailed");
        if (errand.Success) yield return mailList.RemoveItemWithAnimation(row);
    }

    IEnumerator TakeGift(ListViewMailboxDescription row)
    {
        // A gift already known to be expired skips the flights, so the counters can go on
        // tracking. The server may still report expiry below for one that runs out later.
        if (row.IsExpired)
        {
            yield return MailErrand.Tell("desc_isExpiredMail");
            yield return Delete(row);
            yield break;
        }
        SetCountersTracking(isTrackMode: false);
        var take = NewTakeMailsReq(row.Mails);
        var errand = new MailErrand(take);
        yield return errand;
        if (errand.IsRefused) yield return MailErrand.Tell("dialog_mailReceiveFailed");
        if (!errand.Success) yield break;

        // The lookup gives the default value instead of throwing if the server's results lack this
        // id.
        var result = take.MailIds.GetValueOrDefault(row.Mail!.Id);
        if (result == MailTakenResult.Expired) yield return MailErrand.Tell("desc_isExpiredMail");
        var flights = result == MailTakenResult.Ok ? PlanFlights(row) : [];
        // Runs beside the removal of the row. The loop at the end waits for it, because Act would
        // otherwise let the counters track before the last item has landed.
        var flying = flights.Count > 0 ? Chore.Execute(TownUtility.ItemFlyChore(flights)) : null;
        // The flights start at the row's icon, so the row must outlast the last start. Three
        // flights start at 0, 0.3 and 0.6 seconds, and the row goes after 1.1; without flights it
        // goes after 0.2.
        yield return WaitFor.GameSeconds(flights.Count * FLIGHT_INTERVAL + REMOVAL_DELAY);
        yield return mailList.RemoveItemWithAnimation(row);
        while (flying is { IsExecuting: true }) yield return WaitFor.Update();
    }

    List<TownUtility.ItemFlyData> PlanFlights(ListViewMailboxDescription row)
    {
        if (mailList.ViewOf(row) is not { } view) return [];
        // Filtering comes before numbering, so skipped items leave no gap: if the second of three
        // can't fly, the others start at 0 and 0.3 seconds.
        var flying = row.Mail!.Attachments.Where(item => TownUtility.GetItemFlyTypeFromItemType(item.Type) != TownUtility.ItemFlyType.Invalid);
        return [.. flying.Select((item, index) =>
        {
            var type = TownUtility.GetItemFlyTypeFromItemType(item.Type);
            return new TownUtility.ItemFlyData
            {
                Type = type,
                Tr = view.MailIcon.Transform,
                CanvasTr = (type == TownUtility.ItemFlyType.Item ? townMenuCanvas : statusCanvas).Transform,
                KeepTrVisibleStatus = true,
                Delay = index * FLIGHT_INTERVAL,
                // The row only shows the first attachment, but each one flies with its own picture.
                FuncOnSetup = copy => copy.GetComponent<Image>()!.Sprite = ListViewMailboxDescription.IconOf(item) ?? view.MailIcon.Sprite,
                FuncOnEnd = () => TownUtility.LetCounterFollow(type),
            };
        })];
    }

    IEnumerator Delete(ListViewMailboxDescription row)
    {
        // Deleting uses the same request as taking. The row goes once the request succeeds,
        // whatever the result for the single mail.
        var errand = new MailErrand(NewTakeMailsReq(row.Mails));
        yield return errand;
        if (errand.IsRefused) yield return MailErrand.Tell("dialog_mailReceiveFailed");
        if (errand.Success) yield return mailList.RemoveItemWithAnimation(row);
    }

    [Handler(ROW + "Confirm")] void Handler_Confirm(InputAssistant.Clicked msg) => OnRowClicked(msg, TakeHearts);
    [Handler(ROW + "Give")] void Handler_Give(InputAssistant.Clicked msg) => OnRowClicked(msg, GiveHearts);
    [Handler(ROW + "ConfirmButton")] void Handler_ConfirmButton(InputAssistant.Clicked msg) => OnRowClicked(msg, TakeGift);
    [Handler(ROW + "DeleteButton")] void Handler_DeleteButton(InputAssistant.Clicked msg) => OnRowClicked(msg, Delete);

    [Handler(ROW + "WatchButton")]
    void Handler_WatchButton(InputAssistant.Clicked msg)
    {
        // This button bypasses OnRowClicked, so it repeats the checks. It also skips Act: the rows
        // are not blocked, and the outcome arrives later as WatchFinished.
        if (IsConfirming || IsTweening || adModule.IsWatching) return;
        SoundModule.PlaySound("ButtonClick");
        msg.SceneNode.GetComponentInParent<ListViewMailboxComponent>()!.ClearAdTutorial();
        if (adModule.IsAvailable(AdKind.MailBox)) adModule.Show(AdKind.MailBox);
        else actionChore = Chore.Execute(MailErrand.Tell("desc_waitForAd"));
    }

    [Handler]
    void Handler(AdModule.WatchFinished msg)
    {
        if (msg.AdKind != AdKind.MailBox) return;
        new MailBoxMenu.Changed().Dispatch();
        // Looking at the first row is enough, because UpdateMailBox puts the advert there. The row
        // stays while more adverts can be watched, and a list emptied by closing doesn't match.
        if (!adModule.IsActive(AdKind.MailBox) && !IsConfirming && !IsTweening && mailList.Data is [{ IsAdItem: true } row, ..])
            actionChore = Chore.Execute(Act(mailList.RemoveItemWithAnimation(row)));
    }
}
