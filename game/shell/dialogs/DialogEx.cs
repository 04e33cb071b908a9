/*
 * The routines read the dialog's state flags and then yield a wait for a message of that same
 * dialog, or yield nothing. As they are iterators, the flags are read when a routine first runs,
 * not when it is called.
 */
using System.Collections;

namespace Varnok;

/// <summary>Routines that wait for a dialog. They end at once when the moment has passed, or when the dialog was never shown.</summary>
public static class DialogEx
{
    public static IEnumerator WaitForOpening(this Dialog dialog)
    {
        // The later states count too: a dialog that is already open or closing has passed its
        // opening, so waiting for that message would not end.
        if (dialog.IsInitialized && !(dialog.IsOpening || dialog.IsOpened || dialog.IsClosing || dialog.IsClosed))
            yield return WaitFor.Message<Dialog.Opening>(dialog);
    }

    public static IEnumerator WaitForOpen(this Dialog dialog)
    {
        if (dialog.IsInitialized && !(dialog.IsOpened || dialog.IsClosing || dialog.IsClosed))
            yield return WaitFor.Message<Dialog.Opened>(dialog);
    }

    /// <summary>Waits until the dialog is answered; closing it counts as an answer.</summary>
    public static IEnumerator WaitForInput(this Dialog dialog)
    {
        if (!dialog.IsInitialized || dialog.IsConfirmed || dialog.IsCanceled) yield break;
        // Both answers are collected in one wait, as the caller can't know which of them will
        // come.
        var answer = WaitFor.Messages();
        answer.Kind<Dialog.Confirmed>(dialog);
        answer.Kind<Dialog.Canceled>(dialog);
        yield return answer;
    }

    public static IEnumerator WaitForClosing(this Dialog dialog)
    {
        if (dialog.IsInitialized && !dialog.IsClose) yield return WaitFor.Message<Dialog.Closing>(dialog);
    }

    public static IEnumerator WaitForClose(this Dialog dialog)
    {
        if (dialog.IsInitialized && !dialog.IsClosed) yield return WaitFor.Message<Dialog.Closed>(dialog);
    }

    public static IEnumerator WaitForInAnimationComplete(this Dialog dialog)
    {
        // This waits only while the dialog is opening. Started before that, it ends at once, so
        // run WaitForOpening first if the dialog may still be queued.
        if (dialog.IsInitialized && dialog.IsOpening) yield return WaitFor.Message<Dialog.InAnimationComplete>(dialog);
    }

    public static IEnumerator WaitForOutAnimationComplete(this Dialog dialog)
    {
        if (dialog.IsInitialized && dialog.IsClosing) yield return WaitFor.Message<Dialog.OutAnimationComplete>(dialog);
    }
}
