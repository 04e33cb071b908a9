using System.Collections;

namespace Varnok;

// The part of a dialog that opens, hides and closes it. Each routine runs its first step inside the call that starts it. So when Close
// returns, the message has been sent and the focus has moved.
public abstract partial class Dialog
{
    IEnumerator InAnimationChore()
    {
        if (IsOpen) Notify(openingMsg);
        IsVisible = true;
        inMovement = Chore.Create(InAnimation());
        yield return Appear(inMovement);
        // What failed to open may lack the buttons that close it. A background has none, and its dialog may need the clicks on it.
        if (inMovement.HasFailed && !HasOption(DialogOptions.Unfocusable)) yield return Exitable.Action(Close);
    }

    /// <summary>Lets the dialog take clicks when the movement has ended, and tells others.</summary>
    IEnumerator Appear(Chore movement)
    {
        yield return AtEnd.GoOn(() =>
        {
            // The dialog may already be closing again.
            if (!IsClosing) IsInteractable = true;
            Notify(inAnimationComplete);
            if (!IsOpen) return;
            IsOpened = true;
            Notify(openedMsg);
        });
        yield return WaitFor.Chore(movement);
    }

    IEnumerator OutAnimationChore()
    {
        if (IsClose) BeginClosing();
        IsInteractable = false;
        // If the dialog is still opening, it turns back at once. The opening routine still sends its messages.
        inMovement.CancelIfNotOnStack();
        if (IsVisible)
        {
            outMovement = Chore.Create(OutAnimation());
            yield return WaitFor.Chore(outMovement);
            if (outMovement.HasFailed) Tr.SetActive(false);
            // The dialog may have faded out, and its next opening animation may not change the opacity.
            canvasGroup.Alpha = 1;
            IsVisible = false;
            Notify(outAnimationComplete);
        }
        if (!IsClose) yield break;
        // The dialog was closed while it was hiding, or finished opening while it closed.
        if (IsOpened) BeginClosing();
        IsClosed = true;
        closedMsg.Dialog = this;
        yield return Exitable.Dispatch(closedMsg, this);
    }

    void BeginClosing()
    {
        IsOpened = false;
        Notify(closingMsg);
    }

    IEnumerator FocusProcessChore()
    {
        if (!IsFocused)
        {
            if (!HasOption(DialogOptions.Stackable) && IsVisible) Hide();
            yield break;
        }
        // It is open already, or about to be.
        if (IsVisible ? !IsClosing : IsOpening) yield break;
        // What closes by itself may have no button, so it also closes when a wait fails.
        if (AutoClose > 0) yield return AtEnd.GoOn(Close);
        yield return OpenInTurn();
        if (AutoClose > 0) yield return WaitFor.GameSeconds(Math.Max(AutoClose - ANIMATIONS_DURATION, 0));
    }

    /// <summary>Opens the dialog after those that are still closing or hiding; at once when a wait fails, as it has the focus.</summary>
    IEnumerator OpenInTurn()
    {
        yield return AtEnd.GoOn(Open);
        // The focus may come back while the dialog is still hiding for another one.
        if (IsClosing && IsVisible) yield return this.WaitForOutAnimationComplete();
        yield return WaitFor.Update();
        if (IsOpening) yield return this.WaitForInAnimationComplete();

        // The dialog waits for the one before it to zoom out, as both animations at once look wrong.
        var next = dialogModule.GetNextFocus(this, true);
        if (next is { IsClosing: true } && next.HasOption(DialogOptions.ChildDialog)) yield return next.WaitForOutAnimationComplete();
        var previous = dialogModule.GetPrevFocus(this, true);
        if (previous is { IsClosing: true }) yield return previous.WaitForOutAnimationComplete();
        if (Resources.ReadPictures(Tr.Node) is { } reading) yield return WaitFor.Async(reading);
    }
}
