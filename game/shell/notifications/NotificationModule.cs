/*
 * Queues short texts and shows them one at a time in a box that slides in, rests and slides out.
 * The static calls go through instance and do nothing while no module is registered. One chore
 * works through the queue and ends when it is empty. A click or CancelAll doesn't stop the chore
 * but sets isCanceled, which cuts the rest short, so the box still slides out.
 */
using System.Collections;

namespace Varnok;

/// <summary>Shows short messages that slide in one after the other.</summary>
public class NotificationModule : Module
{
    const float SLIDE_DURATION = 0.2f;

    static NotificationModule? instance;

    [SceneObject("UIRoot/NotificationCanvas")] readonly RectTransform canvasTr = null!;
    [SceneObject("UIRoot/NotificationCanvas/NotificationBox")] readonly RectTransform notificationBox = null!;
    [SceneObject("UIRoot/NotificationCanvas/RaycastTarget")] readonly SceneNode raycastTarget = null!;
    [SceneObject("UIRoot/NotificationCanvas/MessageText")] readonly Text messageText = null!;

    readonly List<NotificationInfo> queue = [];
    readonly Chore showMessageChore;
    bool isCanceled = true;
    Vector2 notificationBoxPosition, notificationBoxHidePosition;

    public NotificationModule() => showMessageChore = Chore.Create(ShowMessageChore);

    readonly record struct NotificationInfo(string Message, float Interval);

    /// <param name="interval">Seconds for which the message stays; half as long when another one is waiting.</param>
    /// <param name="clearQueue">Shows the message at once, instead of those that are visible or waiting.</param>
    public static void ShowMessage(string message, float interval = 4, bool clearQueue = false) => instance?.ShowMessageInternal(message, interval, clearQueue);

    public static void CancelAll() => instance?.CancelAllInternal();

    public override void OnRegistered()
    {
        canvasTr.SetActive(false);
        notificationBoxPosition = notificationBox.AnchoredPosition;
        // With a height of 100 and a resting Y of -20, the hidden Y is 120.
        notificationBoxHidePosition = new Vector2(0, notificationBox.Rect.height - notificationBoxPosition.Y);
        instance = this;
    }

    public override void OnUnregistering()
    {
        showMessageChore.Cancel();
        // The chore may have stopped in the middle of a slide, and OnRegistered reads the resting
        // position from the box.
        notificationBox.AnchoredPosition = notificationBoxPosition;
        if (instance == this) instance = null;
    }

    void ShowMessageInternal(string message, float interval, bool clearQueue)
    {
        if (clearQueue) CancelAllInternal();
        queue.Add(new NotificationInfo(message, interval));
        // A running chore tests the queue again after each slide out, so it finds the new message
        // itself.
        if (!showMessageChore.IsExecuting) showMessageChore.Execute();
    }

    /// <summary>Removes all messages, even the visible one.</summary>
    void CancelAllInternal()
    {
        queue.Clear();
        isCanceled = true;
    }

    IEnumerator ShowMessageChore()
    {
        canvasTr.SetActive(true);
        yield return AtEnd.GiveBack(() => canvasTr.SetActive(false));
        while (queue.Count > 0)
        {
            var info = queue[0];
            queue.RemoveAt(0);
            TextExForLocalize.SetText(messageText, info.Message);
            // Reset before the slide, so that a cancellation during the slide still skips the
            // rest.
            isCanceled = false;
            raycastTarget.SetActive(false);
            yield return TweenAnimation.Slide(notificationBox, notificationBoxHidePosition, notificationBoxPosition, SLIDE_DURATION, Easing.BackOut);

            raycastTarget.SetActive(true);
            // The limit is worked out anew at each step: an interval of 4 lasts 2 seconds while
            // another message waits, and a message that arrives after 3 seconds ends the rest at
            // once.
            for (var shownAt = Time.Now; !isCanceled && Time.Now - shownAt < info.Interval / (queue.Count > 0 ? 2 : 1);) yield return WaitFor.Update();
            yield return TweenAnimation.Slide(notificationBox, notificationBoxPosition, notificationBoxHidePosition, SLIDE_DURATION, Easing.BackIn);
        }
    }

    [Handler("NotificationCanvas/RaycastTarget")]
    void Handler(InputAssistant.PointerClicked msg) => isCanceled = true;

    /// <summary>Hides the messages while a screenshot is taken.</summary>
    [Handler]
    void Handler(ScreenshotModule.CaptureStart msg) => notificationBox.SetActive(false);

    [Handler]
    void Handler(ScreenshotModule.CaptureEnd msg) => notificationBox.SetActive(true);
}
