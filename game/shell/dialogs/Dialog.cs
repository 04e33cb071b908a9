using System.Collections;

namespace Varnok;

[Flags]
public enum DialogOptions
{
    None = 0,

    /// <summary>An answer closes the dialog.</summary>
    AutoClose = 1,

    /// <summary>A touch beside the dialog cancels it.</summary>
    CancelWhenTouchOutside = 2,

    /// <summary>Opens on top of the focused dialog instead of waiting for its end.</summary>
    ChildDialog = 4,

    /// <summary>Nothing is dimmed behind it.</summary>
    NoBackground = 8,

    /// <summary>Escape means yes.</summary>
    ConfirmWhenEscpae = 16,

    /// <summary>Stays in sight under the dialogs that open on top of it.</summary>
    Stackable = 32,

    /// <summary>Never has the focus: only backgrounds.</summary>
    Unfocusable = 64,
    AutoCloseChildDialog = AutoClose | ChildDialog,
}

public enum DialogConfirmType { None, Ok, Other }

public enum DialogCancelType { None, Cancel, Close, Background }

/// <summary>
/// A window that asks or tells something. A class of its own names the template, fills its texts in <see cref="OnSetup"/> and
/// has a static Show that hands it to <see cref="DialogModule.Show"/>; the stack decides when it opens. Whoever wants the
/// answer yields a wait of <see cref="DialogEx"/>, then reads it here.
/// </summary>
public abstract partial class Dialog : ResettableEntity<RectTransform>
{
    const float ANIMATIONS_DURATION = 2 * DialogAnimation.DIALOG_ANIMATION_DURATION;

    [Injection] protected readonly DialogModule dialogModule = null!;

    [Managed] Chore inAnimationChore = null!;
    [Managed] Chore outAnimationChore = null!;
    [Managed] Chore focusProcessChore = null!;
    [Managed] Chore? inMovement, outMovement;

    CanvasGroup canvasGroup = null!;

    /// <summary>Close was accepted.</summary>
    bool isCloseTriggered;

    /// <summary>The dialog that has the focus.</summary>
    public static Dialog? CurrentDialog => DialogModule.FocusedDialog;

    /// <summary>Top of the template's instance; there from <see cref="OnSetup"/> on.</summary>
    public RectTransform Tr { get; private set; } = null!;

    public virtual DialogOptions Options { get; set; }

    /// <summary>From the end of the first in-animation until it closes, also while it is hidden.</summary>
    public bool IsOpened { get; private set; }
    public bool IsClosed { get; private set; }
    public bool IsConfirmed { get; private set; }
    public bool IsCanceled { get; private set; }

    /// <summary>From the begin of an in-animation to the end of an out-animation.</summary>
    public bool IsVisible { get; private set; }
    public DialogConfirmType ConfirmType { get; private set; }
    public DialogCancelType CancelType { get; private set; }

    /// <summary>Closes by itself so many seconds after it opens, animations included. 0: never.</summary>
    public float AutoClose { get; set; }

    /// <summary>The in-animation is that of the first opening.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>The out-animation ends the dialog; otherwise it only hides it.</summary>
    public bool IsClose { get; private set; }

    /// <summary>What a dialog leaves for its caller besides the answer, such as a product under "pid".</summary>
    public Dictionary<string, string> Params { get; } = [];
    public string PopupOpenSound { get; set; } = "PopupOpen";
    public string PopupCloseSound { get; set; } = "PopupClose";
    public bool IsFocused { get; private set; }

    public bool IsOpening => inAnimationChore is { IsExecuting: true };
    public bool IsClosing => outAnimationChore is { IsExecuting: true };
    public bool IsInteractable { get => canvasGroup.Interactable; set => canvasGroup.Interactable = value; }

    public abstract string TemplateName { get; }

    public bool HasOption(DialogOptions option) => (Options & option) != 0;

    /// <summary>The first answer counts, until <see cref="ResetInput"/>.</summary>
    public void Confirm(DialogConfirmType confirmType)
    {
        if (IsConfirmed || IsCanceled) return;
        ConfirmType = confirmType;
        IsConfirmed = true;
        Notify(confirmedMsg);
        if (HasOption(DialogOptions.AutoClose)) Close();
    }

    public void Cancel(DialogCancelType cancelType)
    {
        if (IsConfirmed || IsCanceled) return;
        SetCanceled(cancelType);
        if (HasOption(DialogOptions.AutoClose)) Close();
    }

    /// <summary>The answer of a button, which clicks.</summary>
    protected void ConfirmByButton(DialogConfirmType confirmType)
    {
        SoundModule.PlaySound("ButtonClick");
        Confirm(confirmType);
    }

    protected void CancelByButton(DialogCancelType cancelType)
    {
        SoundModule.PlaySound("ButtonClick");
        Cancel(cancelType);
    }

    /// <summary>Lets a dialog that stays open be answered again.</summary>
    public void ResetInput()
    {
        IsConfirmed = IsCanceled = false;
        ConfirmType = DialogConfirmType.None;
        CancelType = DialogCancelType.None;
    }

    /// <summary>Called by the focus.</summary>
    public void Open()
    {
        if (IsOpening) return;
        IsOpen = !IsOpened;
        inAnimationChore.Execute();
    }

    public void Hide()
    {
        if (IsClosed || isCloseTriggered || IsClosing) return;
        IsClose = false;
        outAnimationChore.Execute();
    }

    /// <summary>Ends the dialog; one without an answer counts as cancelled. A routine may come late: it may be gone already.</summary>
    public void Close()
    {
        if (!Tr || IsClosed || isCloseTriggered) return;
        if (!IsConfirmed && !IsCanceled) SetCanceled(DialogCancelType.Close);
        IsClose = true;
        isCloseTriggered = true;
        if (!IsClosing) outAnimationChore.Execute();
    }

    /// <summary>It closes, but may still be taken back.</summary>
    protected bool CanReopen => IsClose && IsClosing && !outAnimationChore.IsOnStack;

    /// <summary>Takes back a closing that is under way: the next focus opens the dialog anew.</summary>
    protected void Reopen()
    {
        outAnimationChore.Cancel();
        outMovement.SafeCancel();
        isCloseTriggered = IsClose = IsOpened = false;
        ResetInput();
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (TemplatePool.Spawn(TemplateName, parentTr)?.Transform is not RectTransform tr) return false;
        Tr = tr;
        // The last one to use the instance left it small.
        Tr.LocalScale = Vector3.One;
        Tr.SetActive(false);
        DispatcherNodeComponent.Register(Tr, this);
        Params.Clear();
        inAnimationChore = Chore.Create(InAnimationChore);
        outAnimationChore = Chore.Create(OutAnimationChore);
        canvasGroup = Tr.GetOrAddComponent<CanvasGroup>();
        IsInteractable = false;
        focusProcessChore = Chore.Create(FocusProcessChore);
        return true;
    }

    protected override void OnCleanup()
    {
        isCloseTriggered = IsVisible = IsOpened = IsClosed = false;
        ResetInput();
        Params.Clear();
        AutoClose = 0;
        if (!Tr) return;
        DispatcherNodeComponent.Unregister(Tr, this);
        TemplatePool.Despawn(Tr);
        Tr = null!;
    }

    /// <summary>Fills a text of the template.</summary>
    protected void SetText(string path, string value) => TextExForLocalize.SetText(Tr.FindChildByPath<Text>(path)!, value);

    /// <summary>Gives another id to a text that has a <see cref="UILocalize"/>, which would write over anything else.</summary>
    protected void SetTextId(string path, [Names(NameKind.Text)] string textId) => Tr.FindChildByPath<UILocalize>(path)!.SetText(textId);

    protected virtual IEnumerator InAnimation()
    {
        SoundModule.PlaySound(PopupOpenSound);
        Tr.SetActive(true);
        yield return DialogAnimation.ZoomIn(Tr);
    }

    protected virtual IEnumerator OutAnimation()
    {
        SoundModule.PlaySound(PopupCloseSound, delay: 0.2f);
        yield return DialogAnimation.ZoomOut(Tr);
        Tr.SetActive(false);
        yield return WaitFor.Update();
    }

    /// <summary>A touch beside the focused dialog.</summary>
    protected virtual void OnBackgroundTouched()
    {
        if (!IsInteractable || !HasOption(DialogOptions.CancelWhenTouchOutside)) return;
        HapticModule.TriggerHaptic(HapticType.UI, 0);
        Cancel(DialogCancelType.Background);
    }

    /// <summary>Escape, while the dialog has the focus.</summary>
    protected virtual void OnBackKey()
    {
        if (HasOption(DialogOptions.ConfirmWhenEscpae)) Confirm(DialogConfirmType.Ok);
        else Cancel(DialogCancelType.Cancel);
    }

    [Handler]
    protected virtual void Handler(DialogModule.Focused msg)
    {
        IsFocused = msg.Dialog == this;
        focusProcessChore.Reset();
        focusProcessChore.Execute();
    }

    [Handler]
    void Handler(BackgroundDialog.Clicked msg)
    {
        if (IsFocused && !HasOption(DialogOptions.NoBackground)) OnBackgroundTouched();
    }

    [Handler]
    void Handler(BackKeyModule.CloseDialogCall call)
    {
        if (call.Dialog == this) OnBackKey();
    }

    /// <summary>Every control of the dialog.</summary>
    [Handler(Local = true)]
    void Handler_Clicked(InputAssistant.Clicked msg) => HapticModule.TriggerHaptic(HapticType.UI, 0);

    void SetCanceled(DialogCancelType cancelType)
    {
        CancelType = cancelType;
        IsCanceled = true;
        Notify(canceledMsg);
    }
}
