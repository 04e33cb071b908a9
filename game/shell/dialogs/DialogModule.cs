namespace Varnok;

/// <summary>
/// Keeps all dialogs in order, each above those before it. One has the focus, and dialogs that aren't stackable are visible only while
/// they have it. Between them are backgrounds, which darken what lies below.
/// </summary>
public class DialogModule : Module
{
    /// <summary>Seconds after which a closed dialog is cleaned up. Until then, others can read its answer.</summary>
    const float SECONDS_TO_CLEANUP = 1;

    [SceneObject("UIRoot/DialogCanvas")] readonly RectTransform dialogCanvasTr = null!;

    readonly List<Dialog> dialogs = [];
    readonly Focused focusedMsg = new();

    /// <summary>Sent when the focus has moved; every dialog then opens or hides itself.</summary>
    public class Focused : MessageBase
    {
        public Dialog? Dialog;
    }

    public static Dialog? FocusedDialog { get; private set; }

    /// <summary>How dark the darkest background is, from 0 for transparent to 1.</summary>
    public float Dimming
    {
        get
        {
            var darkest = 0f;
            foreach (var dialog in dialogs)
                if (dialog is BackgroundDialog background)
                    darkest = Math.Max(darkest, background.Opacity);
            return darkest;
        }
    }

    public static void Show(Dialog dialog) => GameSystem.FindModule<DialogModule>()?.RegisterDialog(dialog);

    public override void OnRegistered() => dialogCanvasTr.SetActive(true);

    public override void Update() => EntitySystem.Update<Dialog>();

    public override void OnUnregistering()
    {
        FocusedDialog = null;
        dialogCanvasTr.SetActive(false);
        EntitySystem.Cleanup<Dialog>();
    }

    public void RegisterDialog(Dialog dialog)
    {
        dialogCanvasTr.SetActive(true);
        var parent = dialog.HasOption(DialogOptions.ChildDialog) ? FocusedDialog : dialogs.FindLast(IsFocusable);
        if (parent == null || parent.HasOption(DialogOptions.Stackable)) dialog.Options &= ~DialogOptions.ChildDialog;

        var takesFocus = dialog.HasOption(DialogOptions.ChildDialog) || FocusedDialog == null
            || FocusedDialog == parent && parent.HasOption(DialogOptions.Stackable);
        // A dialog that stays visible below the new one is darkened too, unless it hasn't appeared yet.
        var needsBackground = !dialog.HasOption(DialogOptions.NoBackground)
            && (parent == null || parent.HasOption(DialogOptions.NoBackground) || parent.HasOption(DialogOptions.Stackable) && parent.IsVisible);
        // A background that is fading out is kept, as two at a time would darken the screen twice.
        var leaving = needsBackground && takesFocus ? FindLeavingBackground(parent) : null;
        var added = needsBackground && leaving == null ? AddBackground(parent) : null;

        if (!dialog.Setup(dialogCanvasTr))
        {
            if (added != null) Remove(added);
            return;
        }
        leaving?.Revive();
        dialogs.Insert(IndexAbove(parent), dialog);
        if (takesFocus) UpdateFocusTo(dialog);
        SetMenuVisible(MenuType.None);
    }

    /// <summary>Gives the focus to a dialog, or with null to the lowest one that can have it.</summary>
    public void UpdateFocusTo(Dialog? targetDialog)
    {
        if (targetDialog == null) targetDialog = dialogs.Find(IsFocusable);
        else if (!IsFocusable(targetDialog)) return;
        else if (targetDialog.HasOption(DialogOptions.Stackable) && targetDialog.IsOpened)
            targetDialog = GetNextFocus(targetDialog, false) ?? targetDialog;

        FocusedDialog = focusedMsg.Dialog = targetDialog;
        focusedMsg.Dispatch();
    }

    /// <summary>Returns the position of a dialog in the order; -1 when it isn't there.</summary>
    public int GetOrder(Dialog? dialog) => dialog == null ? -1 : dialogs.IndexOf(dialog);

    public Dialog? GetDialogAt(int order) => order >= 0 && order < dialogs.Count ? dialogs[order] : null;

    /// <summary>Returns the next dialog above that can have the focus; null when there is none.</summary>
    public Dialog? GetNextFocus(Dialog? dialog, bool withClosing)
    {
        for (var i = GetOrder(dialog) + 1; i < dialogs.Count; i++)
            if (IsFocusable(dialogs[i], withClosing))
                return dialogs[i];
        return null;
    }

    public Dialog? GetPrevFocus(Dialog? dialog, bool withClosing)
    {
        for (var i = GetOrder(dialog) - 1; i >= 0; i--)
            if (IsFocusable(dialogs[i], withClosing))
                return dialogs[i];
        return null;
    }

    /// <summary>Returns the number of dialogs, without backgrounds.</summary>
    public int GetDialogCount() => dialogs.Count(dialog => dialog is not BackgroundDialog);

    public int GetFocusableDialogCount() => dialogs.Count(dialog => IsFocusable(dialog, true));

    public bool AnyVisible() => dialogs.Exists(dialog => dialog is not BackgroundDialog && dialog.IsVisible);

    /// <summary>Whether there is a dialog of exactly this type.</summary>
    public bool IsExists(Type type) => dialogs.Exists(dialog => dialog.GetType() == type);

    static bool IsFocusable(Dialog dialog) => IsFocusable(dialog, false);

    static bool IsFocusable(Dialog dialog, bool withClosing) => !dialog.HasOption(DialogOptions.Unfocusable) && (withClosing || !dialog.IsClose);

    /// <summary>Returns the position directly below the next dialog that waits after the parent.</summary>
    int IndexAbove(Dialog? parent) => GetNextFocus(parent, false) is { } next ? GetOrder(next) : dialogs.Count;

    BackgroundDialog AddBackground(Dialog? parent)
    {
        var background = new BackgroundDialog();
        background.Setup(dialogCanvasTr);
        dialogs.Insert(IndexAbove(parent), background);
        return background;
    }

    BackgroundDialog? FindLeavingBackground(Dialog? parent)
    {
        for (var i = IndexAbove(parent) - 1; i > GetOrder(parent); i--)
            if (dialogs[i] is BackgroundDialog { IsFadingOut: true } background)
                return background;
        return null;
    }

    void Remove(Dialog dialog)
    {
        dialogs.Remove(dialog);
        dialog.Cleanup();
    }

    void SetMenuVisible(MenuType visible) => new TownMenu.SetVisibleCall { Tag = ToString()!, VisibleStatus = visible }.Dispatch();

    /// <summary>Closes dialogs when the player is sent back to the title; only simple notices and questions still make sense.</summary>
    [Handler]
    void Handler(AppStateModule.StateChangeBegin msg)
    {
        if (msg.State != AppStateModule.State.Title || msg.PrevState == AppStateModule.State.Loading) return;
        foreach (var dialog in dialogs.FindAll(dialog => dialog is not (BasicDialog or BackgroundDialog))) dialog.Close();
    }

    [Handler]
    void Handler(Dialog.Closing msg)
    {
        if (msg.Dialog != FocusedDialog) return;
        var next = msg.Dialog.HasOption(DialogOptions.ChildDialog) ? null : GetNextFocus(msg.Dialog, false);
        UpdateFocusTo(next ?? GetPrevFocus(msg.Dialog, false));
    }

    [Handler]
    void Handler(Dialog.Closed msg)
    {
        var dialog = msg.Dialog;
        dialogs.Remove(dialog);
        DPC.Reserve(SECONDS_TO_CLEANUP, dialog.Cleanup);
        if (dialog is not BackgroundDialog && GetFocusableDialogCount() == 0) SetMenuVisible(MenuType.All);
    }
}
