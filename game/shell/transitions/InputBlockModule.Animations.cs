/*
 * Moves the visible parts of the input block between shown and hidden. DoBlock and DoAllow call
 * SetBackground, SetIndicator and SetMessage, which compare the request with what is on screen and
 * restart or cancel the chores made once in CreateChores. The chores take no arguments: they read
 * their goals from fields, so these must be set before a restart. Fades of background and message
 * are shortened by the part that is already done.
 */
using System.Collections;

namespace Varnok;

// The part of the input block that animates background, icons and message. New calls continue from the current state.
public partial class InputBlockModule
{
    const float FADE_DURATION = 0.1f, PULSE_DURATION = 0.5f, PULSE_DELAY = 0.06f;

    // The values that are set in the scene.
    float backgroundAlpha;
    Vector2 waitingIconsPosition, messageTextPosition;

    Vector2 waitingIconsTarget, messageTextTarget;
    /// <summary>
    /// Whether the last block had a message. SetIndicator runs before SetMessage in both callers,
    /// so there it still describes the previous message.
    /// </summary>
    bool hasMessage;

    [Managed] Chore showBackgroundChore = null!, hideBackgroundChore = null!, updateMessageChore = null!;
    [Managed] Chore alignWaitingIconsChore = null!, alignMessageTextChore = null!, waitingAnimationChore = null!, hideWaitingChore = null!;

    /// <summary>
    /// BlockWaiting reads this: with nothing on screen it delays the sign, otherwise it updates
    /// what is visible at once. Parts that are still fading out count as seen.
    /// </summary>
    bool IsSeen => background.Node.ActiveSelf || waitingIconsTr.Node.ActiveSelf;

    /// <summary>How far the background has faded in, from 0 to 1.</summary>
    float BackgroundLevel
    {
        // A hidden background counts as 0, whatever alpha it kept. With a scene alpha of 0.6, a
        // current alpha of 0.3 gives 0.5.
        get => background.Node.ActiveSelf ? Math.Clamp(background.Color.a / backgroundAlpha, 0, 1) : 0;
        set => background.Color = background.Color with { a = value * backgroundAlpha };
    }

    float MessageAlpha
    {
        get => messageText.Node.ActiveSelf ? messageText.Color.a : 0;
        set => messageText.Color = messageText.Color with { a = value };
    }

    void ReadPlaces()
    {
        backgroundAlpha = background.Color.a;
        waitingIconsPosition = waitingIconsTr.AnchoredPosition;
        messageTextPosition = messageText.RectTr.AnchoredPosition;
    }

    void RestorePlaces()
    {
        // Puts back what the animations changed; otherwise a later ReadPlaces on the same objects
        // would take a half-faded alpha or a shifted position for the scene's values.
        BackgroundLevel = 1;
        waitingIconsTr.AnchoredPosition = waitingIconsPosition;
        messageText.RectTr.AnchoredPosition = messageTextPosition;
    }

    void CreateChores()
    {
        // OnRegistered does this before it sets the instance, so no static call can reach a
        // missing chore.
        showBackgroundChore = Chore.Create(ShowBackgroundChore);
        hideBackgroundChore = Chore.Create(HideBackgroundChore);
        updateMessageChore = Chore.Create(UpdateMessageChore);
        alignWaitingIconsChore = Chore.Create(AlignWaitingIconsChore);
        alignMessageTextChore = Chore.Create(AlignMessageTextChore);
        waitingAnimationChore = Chore.Create(WaitingAnimationChore);
        hideWaitingChore = Chore.Create(HideWaitingChore);
    }

    static void Restart(Chore chore)
    {
        chore.Reset();
        chore.Execute();
    }

    void SetBackground(bool shown)
    {
        // A background that is fading out counts as hidden, so a new block brings it back, while a
        // repeated request in the same direction leaves the running fade alone.
        if (shown == (background.Node.ActiveSelf && !hideBackgroundChore.IsExecuting)) return;
        (shown ? hideBackgroundChore : showBackgroundChore).Cancel();
        Restart(shown ? showBackgroundChore : hideBackgroundChore);
    }

    IEnumerator ShowBackgroundChore()
    {
        var from = BackgroundLevel;
        background.Node.SetActive(true);
        // Only the missing part takes time: from level 0.5, the fade lasts 0.05 seconds.
        yield return TweenAnimation.Over((1 - from) * FADE_DURATION, rate => BackgroundLevel = Easing.CubicOut(float.Lerp(from, 1, rate)));
    }

    IEnumerator HideBackgroundChore()
    {
        var from = BackgroundLevel;
        yield return TweenAnimation.Over(from * FADE_DURATION, rate => BackgroundLevel = Easing.CubicIn((1 - rate) * from));
        background.Node.SetActive(false);
    }

    void SetIndicator(bool shown, bool withMessage, bool instantly)
    {
        // As with the background, icons that are shrinking away count as hidden.
        var wasShown = waitingIconsTr.Node.ActiveSelf && !hideWaitingChore.IsExecuting;
        if (instantly)
        {
            waitingIconsTr.SetActive(shown);
            foreach (var icon in waitingIcons) SetIcon(icon, shown ? 1 : 0);
        }
        else if (shown != wasShown)
        {
            (shown ? hideWaitingChore : waitingAnimationChore).Cancel();
            Restart(shown ? waitingAnimationChore : hideWaitingChore);
        }

        // Without a message, the icons are in the middle.
        var apart = withMessage && (shown || instantly);
        waitingIconsTarget = apart ? waitingIconsPosition : Vector2.Zero;
        messageTextTarget = apart ? messageTextPosition : Vector2.Zero;
        // Only something already on screen slides. Otherwise it is placed directly, so it doesn't
        // appear to fly in from an old position.
        Align(alignWaitingIconsChore, waitingIconsTr, waitingIconsTarget, wasShown && !instantly);
        Align(alignMessageTextChore, messageText.RectTr, messageTextTarget, hasMessage && !instantly);
    }

    static void Align(Chore chore, RectTransform tr, Vector2 target, bool slides)
    {
        if (slides)
        {
            Restart(chore);
            return;
        }
        // A slide still running would overwrite the position set next.
        chore.Cancel();
        tr.AnchoredPosition = target;
    }

    IEnumerator AlignWaitingIconsChore()
    {
        yield return Slide(waitingIconsTr, waitingIconsTarget);
    }

    IEnumerator AlignMessageTextChore()
    {
        yield return Slide(messageText.RectTr, messageTextTarget);
    }

    static IEnumerator Slide(RectTransform tr, Vector2 target) => TweenAnimation.Slide(tr, tr.AnchoredPosition, target, FADE_DURATION, Easing.Linear);

    /// <summary>Lets the icons grow one after the other, and then shrink one after the other, again and again.</summary>
    IEnumerator WaitingAnimationChore()
    {
        waitingIconsTr.SetActive(true);
        foreach (var icon in waitingIcons) SetIcon(icon, 0);
        // One pass lasts until the last icon has finished: 0.5 + 0.06 * 2 = 0.62 seconds for three
        // icons.
        var began = TimeTracker.Create(PULSE_DURATION + PULSE_DELAY * (waitingIcons.Count - 1));
        for (var grows = true; waitingIconsTr.Node.ActiveSelf;)
        {
            for (var i = 0; i < waitingIcons.Count; i++)
            {
                // Each icon starts 0.06 seconds after the one before. At 0.3 seconds, three icons
                // are at 0.6, 0.48 and 0.36 of their pulse; Clamp holds those not yet started at 0
                // and finished ones at 1.
                var size = Easing.BackOut(Math.Clamp((began.ElapsedTime - PULSE_DELAY * i) / PULSE_DURATION, 0, 1));
                SetIcon(waitingIcons[i], grows ? size : 1 - size);
            }
            if (began.IsIntervalOver)
            {
                began.Reset();
                grows = !grows;
            }
            yield return WaitFor.Update();
        }
    }

    IEnumerator HideWaitingChore()
    {
        yield return TweenAnimation.Over(FADE_DURATION, Easing.BackIn, gone => waitingIcons.ForEach(icon => SetIcon(icon, 1 - gone)));
        // The node stays active until the icons have shrunk, as they would disappear at once
        // otherwise.
        waitingIconsTr.SetActive(false);
    }

    static void SetIcon(Image icon, float size)
    {
        // The back easings overshoot, so the size may briefly leave the range 0 to 1. The scale
        // follows that, but alpha is clamped.
        icon.RectTr.LocalScale = new(size, size, 1);
        icon.Color = icon.Color with { a = Math.Clamp(size, 0, 1) };
    }

    void SetMessage(string message)
    {
        var changes = message != Message;
        Message = message;
        if (changes) Restart(updateMessageChore);
        // Set after the restart, so any part of the chore that runs within it still sees whether
        // there was an old message.
        hasMessage = message.Length > 0;
    }

    /// <summary>Fades the old message out before the new one fades in.</summary>
    IEnumerator UpdateMessageChore()
    {
        if (hasMessage)
        {
            var from = MessageAlpha;
            for (var time = TimeTracker.Create(from * FADE_DURATION); !time.IsIntervalOver;)
            {
                MessageAlpha = Easing.CubicIn(time.InverseIntervalRate01 * from);
                yield return WaitFor.Update();
                // Message already holds the new text while the old one is drawn. If the new one is
                // empty, the fade is cut short here and the text is hidden.
                if (Message.Length == 0) break;
            }
        }
        if (Message.Length == 0)
        {
            messageText.Node.SetActive(false);
            yield break;
        }

        var start = hasMessage ? MessageAlpha : 0;
        messageText.Node.SetActive(true);
        // The text is swapped only now, when the old one has faded.
        TextExForLocalize.SetText(messageText, Message);
        yield return TweenAnimation.Over((1 - start) * FADE_DURATION, rate => MessageAlpha = Easing.CubicOut(float.Lerp(start, 1, rate)));
    }
}
