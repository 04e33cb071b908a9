/*
 * Keeps the icon and number of the mailbox button current and opens the mailbox on a click.
 * Nothing is counted incrementally: each relevant message makes UpdateMailCount work out the whole
 * state from MailModule, the adverts and the saved ids. A click may fetch mails first, then
 * requests the dialog and sends DialogOpened, upon which MailModule marks the mails as seen and
 * the number falls.
 */
using System.Collections;

namespace Varnok;

/// <summary>The town's button for the mailbox. Its mark counts unseen mails, and adverts that are new since the last visit.</summary>
public class MailBoxMenu : BottomMenuEntity
{
    const string PATH = "UIRoot/TownMenuCanvas/MailBox";

    [SceneObject(PATH + "/MailBoxIcon")] readonly RectTransform onIcon = null!;
    [SceneObject(PATH + "/MailBoxIconOff")] readonly RectTransform offIcon = null!;
    [SceneObject(PATH + "/NewMark")] readonly RectTransform newMark = null!;
    [SceneObject(PATH + "/NewMark/Text")] readonly Text countText = null!;

    [Injection] readonly MailModule mailModule = null!;
    [Injection] readonly AdModule adModule = null!;

    /// <summary>Sent when the content of the mailbox may have changed.</summary>
    public class Changed : MessageBase;
    public class DialogOpened : MessageBase;

    [SceneObject(PATH)] public override RectTransform RectTr { get; set; } = null!;
    [SceneObject(PATH)] public override Button Button { get; set; } = null!;
    public override MenuType MenuType => MenuType.MailBox;

    public void UpdateMailCount()
    {
        // With 5 mails, 3 of them seen, and 2 new adverts, the mark shows 4.
        var count = mailModule.Mails.Count(mail => !BasicStorage.ShownMailIds.Contains(mail.Id)) + CountNewAdverts();
        newMark.SetActive(count > 0);
        TextExForLocalize.SetText(countText, $"{count}");
        // The icon doesn't depend on what was seen: mails left in the box keep it on even when the
        // mark is gone.
        var isAnythingWaiting = mailModule.Mails.Count > 0 || adModule.IsActive(AdKind.MailBox) && adModule.IsAvailable(AdKind.MailBox);
        onIcon.SetActive(isAnythingWaiting);
        offIcon.SetActive(!isAnythingWaiting);
    }

    public override void Update()
    {
        base.Update();
        // Called on every update while visible; WatchForHearts itself limits how often it looks.
        if (IsVisible) mailModule.WatchForHearts();
    }

    protected override bool OnSetup()
    {
        UpdateMailCount();
        return base.OnSetup();
    }

    /// <summary>
    /// Adverts count as new once a reset has passed since the last visit. If the reset after that
    /// visit falls at noon, the result is 0 until then and the watchable count afterwards.
    /// </summary>
    static int CountNewAdverts() => EntitySystem.Get<MailBoxAdUnit>() is { } unit && unit.IsActive() && unit.IsAvailable()
        && TimeModule.Now() > unit.CalculateNextResetTime(BasicStorage.MailBoxOpenedTime) ? unit.GetWatchableCount() : 0;

    [Handler("TownMenuCanvas/MailBox", ChoreScheme.SingleManaged)]
    IEnumerator Handler(InputAssistant.Clicked msg)
    {
        if (!IsVisible) yield break;
        // If the mails can't be fetched, the mailbox simply opens with those that are known.
        if (mailModule.TryTakeFetchTurn()) yield return InputBlockingChore.Ask(new MailModule.FetchMailsReq());
        // Asked after the fetch, since the button's state may have changed during the wait.
        if (!AcceptClick()) yield break;
        MailBoxDialog.ShowDialog(delay: 0);
        // Sent after the fetch, so that mails which have just arrived are marked as seen too.
        new DialogOpened().Dispatch();
    }

    [Handler]
    void Handler(Changed msg)
    {
        // Taking the last mail or advert can also change whether the button is shown, not just its
        // number.
        RefreshVisible(instant: false);
        UpdateMailCount();
    }

    [Handler] void Handler(MailModule.Updated msg) => UpdateMailCount();
    [Handler] void Handler(MailModule.ShownMailIdsUpdated msg) => UpdateMailCount();
    /// <summary>
    /// Opening sets a new visit time, which can bring the number of new adverts down to 0.
    /// </summary>
    [Handler] void Handler(MailBoxDialog.Opening msg) => UpdateMailCount();
}
