using System.Collections;

namespace Varnok;

[Flags]
public enum DialogOptions
{
    None = 0,

    /// <summary>Closes the dialog when it is answered.</summary>
    AutoClose = 1,

    /// <summary>Cancels the dialog when the player touches the screen beside it.</summary>
    CancelWhenTouchOutside = 2,

    /// <summary>Opens the dialog on top of the focused one, instead of waiting until that has closed.</summary>
    ChildDialog = 4,

    /// <summary>Shows no dark background behind the dialog.</summary>
    NoBackground = 8,

    /// <summary>Lets Escape confirm the dialog instead of cancelling it.</summary>
    ConfirmWhenEscpae = 16,

    /// <summary>Keeps the dialog visible below others that open on top of it.</summary>
    Stackable = 32,

    /// <summary>Never gives the focus to the dialog; used for backgrounds.</summary>
    Unfocusable = 64,
    AutoCloseChildDialog = AutoClose | ChildDialog,
}

public enum DialogConfirmType { None, Ok, Other }

public enum DialogCancelType { None, Cancel, Close, Background }

/// <summary>
/// A dialog with the player. A derived class names its template, fills in the texts in <see cref="OnSetup"/>, and has a static Show
/// method that passes it to <see cref="DialogModule.Show"/>, which decides when it opens. Callers wait for it with the methods of <see
/// cref="DialogEx"/> and then read the answer here.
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

    /// <summary>True once <see cref="Close"/> was called.</summary>
    bool isCloseTriggered;

    /// <summary>The dialog that has the focus; null when there is none.</summary>
    public static Dialog? CurrentDialog => DialogModule.FocusedDialog;

    /// <summary>The top node of the dialog, which exists from <see cref="OnSetup"/> on.</summary>
    public RectTransform Tr { get; private set; } = null!;

    public virtual DialogOptions Options { get; set; }

    /// <summary>True from the end of the first opening animation until the dialog closes, even while it is hidden.</summary>
    public bool IsOpened { get; private set; }
    public bool IsClosed { get; private set; }
    public bool IsConfirmed { get; private set; }
    public bool IsCanceled { get; private set; }

    /// <summary>True from the start of an opening animation to the end of a closing one.</summary>
    public bool IsVisible { get; private set; }
    public DialogConfirmType ConfirmType { get; private set; }
    public DialogCancelType CancelType { get; private set; }

    /// <summary>The number of seconds after which the dialog closes by itself, animations included; 0 for never.</summary>
    public float AutoClose { get; set; }

    /// <summary>True when the dialog opens for the first time, false when it only becomes visible again.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>True when the closing animation ends the dialog, false when it only hides it.</summary>
    public bool IsClose { get; private set; }

    /// <summary>Values that the dialog returns besides the answer, such as a product under "pid".</summary>
    public Dictionary<string, string> Params { get; } = [];
    public string PopupOpenSound { get; set; } = "PopupOpen";
    public string PopupCloseSound { get; set; } = "PopupClose";
    public bool IsFocused { get; private set; }

    public bool IsOpening => inAnimationChore is { IsExecuting: true };
    public bool IsClosing => outAnimationChore is { IsExecuting: true };
    public bool IsInteractable { get => canvasGroup.Interactable; set => canvasGroup.Interactable = value; }

    public abstract string TemplateName { get; }

    public bool HasOption(DialogOptions option) => (Options & option) != 0;

    /// <summary>Confirms the dialog. Only the first answer counts, until <see cref="ResetInput"/>.</summary>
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

    /// <summary>Confirms the dialog with the sound of a button.</summary>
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

    /// <summary>Forgets the answer, so that a dialog which stays open can be answered again.</summary>
    public void ResetInput()
    {
        IsConfirmed = IsCanceled = false;
        ConfirmType = DialogConfirmType.None;
        CancelType = DialogCancelType.None;
    }

    /// <summary>Opens the dialog or shows it again; called when the dialog gets the focus.</summary>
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

    /// <summary>
    /// Closes the dialog; without an answer, it counts as cancelled. Does nothing when the dialog is gone already. A closing that has
    /// failed begins anew.
    /// </summary>
    public void Close()
    {
        if (!Tr || IsClosed || isCloseTriggered && IsClosing) return;
        if (!IsConfirmed && !IsCanceled) SetCanceled(DialogCancelType.Close);
        IsClose = true;
        isCloseTriggered = true;
        if (!IsClosing) outAnimationChore.Execute();
    }

    /// <summary>Whether the dialog is closing but can still be kept.</summary>
    protected bool CanReopen => IsClose && IsClosing && !outAnimationChore.IsOnStack;

    /// <summary>Keeps a dialog that is closing; it opens again when it next gets the focus.</summary>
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
        // The template's instance is reused, and was left small by its last closing animation.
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

    /// <summary>Sets a text of the template.</summary>
    protected void SetText(string path, string value) => TextExForLocalize.SetText(Tr.FindChildByPath<Text>(path)!, value);

    /// <summary>Sets the text id of a <see cref="UILocalize"/>, which would overwrite a text that is set directly.</summary>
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

    /// <summary>Called when the player touches the screen beside the dialog while it has the focus.</summary>
    protected virtual void OnBackgroundTouched()
    {
        if (!IsInteractable || !HasOption(DialogOptions.CancelWhenTouchOutside)) return;
        HapticModule.TriggerHaptic(HapticType.UI, 0);
        Cancel(DialogCancelType.Background);
    }

    /// <summary>Called when the player presses Escape while the dialog has the focus.</summary>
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

    /// <summary>Escape works when clicks do, so that nobody answers a question that only opens or waits for its turn.</summary>
    [Handler]
    void Handler(BackKeyModule.CloseDialogCall call)
    {
        if (call.Dialog == this && IsInteractable) OnBackKey();
    }

    /// <summary>Gives haptic feedback for every button of the dialog.</summary>
    [Handler(Local = true)]
    void Handler_Clicked(InputAssistant.Clicked msg) => HapticModule.TriggerHaptic(HapticType.UI, 0);

    void SetCanceled(DialogCancelType cancelType)
    {
        CancelType = cancelType;
        IsCanceled = true;
        Notify(canceledMsg);
    }
}
