using System.Collections;

namespace Varnok;

/// <summary>
/// How a dialog comes and goes. The first step of each routine runs inside the call that starts it: Close has told of the closing,
/// and the focus has moved on, before it returns.
/// </summary>
public abstract partial class Dialog
{
    IEnumerator InAnimationChore()
    {
        if (IsOpen) Notify(openingMsg);
        IsVisible = true;
        inMovement = Chore.Create(InAnimation());
        yield return WaitFor.Chore(inMovement);
        // It may be on its way out already.
        if (!IsClosing) IsInteractable = true;
        Notify(inAnimationComplete);
        if (!IsOpen) yield break;
        IsOpened = true;
        Notify(openedMsg);
    }

    IEnumerator OutAnimationChore()
    {
        if (IsClose) BeginClosing();
        IsInteractable = false;
        // One that is closed while it still comes in turns back at once; its in-routine tells its messages all the same.
        inMovement.CancelIfNotOnStack();
        if (IsVisible)
        {
            outMovement = Chore.Create(OutAnimation());
            yield return WaitFor.Chore(outMovement);
            if (outMovement.HasFailed) Tr.SetActive(false);
            // It may have faded, and the next in-animation need not.
            canvasGroup.Alpha = 1;
            IsVisible = false;
            Notify(outAnimationComplete);
        }
        if (!IsClose) yield break;
        // Closed while it was hiding, or opened completely while it closed.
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
        // The focus may come back while the dialog still makes room for another.
        if (IsClosing && IsVisible) yield return this.WaitForOutAnimationComplete();
        else if (IsVisible || IsOpening) yield break;
        yield return WaitFor.Update();
        if (IsOpening) yield return this.WaitForInAnimationComplete();

        // Never zoom in while the dialog before it still zooms out.
        var next = dialogModule.GetNextFocus(this, true);
        if (next is { IsClosing: true } && next.HasOption(DialogOptions.ChildDialog)) yield return next.WaitForOutAnimationComplete();
        var previous = dialogModule.GetPrevFocus(this, true);
        if (previous is { IsClosing: true }) yield return previous.WaitForOutAnimationComplete();
        if (Resources.ReadPictures(Tr.Node) is { } reading) yield return WaitFor.Async(reading);
        yield return Exitable.Action(Open);

        if (AutoClose <= 0) yield break;
        yield return WaitFor.GameSeconds(Math.Max(AutoClose - ANIMATIONS_DURATION, 0));
        yield return Exitable.Action(Close);
    }
}
