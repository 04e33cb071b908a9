using System.Collections;

namespace Varnok;

/// <summary>The dark background below a dialog, which notices touches beside it. It shows while a dialog above it has the focus.</summary>
public class BackgroundDialog : Dialog
{
    readonly Clicked clickedMsg = new();
    CanvasGroup canvasGroup = null!;

    public class Clicked : MessageBase
    {
        public BackgroundDialog Background = null!;
    }

    public override string TemplateName => "UI/BackgroundDialog";

    public override DialogOptions Options
    {
        get => DialogOptions.Unfocusable;
        set => EngineConsole.Warning("Can not set 'Options' for 'BackgroundDialog'");
    }

    public bool IsFadingOut => CanReopen;
    public float Opacity => Tr.Node.ActiveSelf ? canvasGroup.Alpha : 0;

    /// <summary>Keeps the background for another dialog while it is fading out; it fades in again from where it is.</summary>
    public void Revive() => Reopen();

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        canvasGroup = Tr.GetComponent<CanvasGroup>()!;
        return true;
    }

    protected override IEnumerator InAnimation() => DialogAnimation.BackgroundIn(canvasGroup, true);
    protected override IEnumerator OutAnimation() => DialogAnimation.BackgroundOut(canvasGroup, true);

    protected override void Handler(DialogModule.Focused msg) => Follow(msg.Dialog);

    /// <summary>Checks again after fading in, as the focus may have left meanwhile.</summary>
    [Handler(Filter.This)]
    void Handler(Opened msg) => Follow(DialogModule.FocusedDialog);

    /// <summary>Checks again when a dialog closes: one without the focus doesn't move it, but may leave its background behind.</summary>
    [Handler]
    void Handler(Closing msg) => Follow(DialogModule.FocusedDialog);

    /// <summary>Checks again after hiding, as the focus may have come back meanwhile.</summary>
    [Handler(Filter.This)]
    void Handler(OutAnimationComplete msg) => Follow(DialogModule.FocusedDialog);

    [Handler("./Image")]
    void Handler_Background(InputAssistant.PointerClicked msg)
    {
        clickedMsg.Background = this;
        clickedMsg.Dispatch();
    }

    void Follow(Dialog? focused)
    {
        var own = dialogModule.GetOrder(this);
        var other = dialogModule.GetOrder(focused);
        if (own < 0 || IsClose) return;
        if (IsOpened && (other < own || DimsForNobody(own))) Close();
        // When nothing is visible between two backgrounds, only one of them should darken the screen.
        else if (IsVisible && own < other && HasNearerOne(own, other) && !HasOneInSight(own)) Hide();
        else if (!(IsOpened && IsVisible) && own < other && !HasNearerOne(own, other)) Open();
        // The background was never shown, or kept for a dialog that has another one. Without this, it would stay over everything, half
        // faded.
        else if (!IsOpened && !IsOpening && DimsForNobody(own)) Close();
    }

    /// <summary>Whether no dialog above needs this background: its own has closed, and the others want none or have another.</summary>
    bool DimsForNobody(int own)
    {
        for (var order = own + 1; dialogModule.GetDialogAt(order) is { } above; order++)
        {
            if (above.IsClose) continue;
            if (above is BackgroundDialog) return true;
            if (!above.HasOption(DialogOptions.NoBackground)) return false;
        }
        return true;
    }

    /// <summary>Whether a dialog of this background is still visible without the focus.</summary>
    bool HasOneInSight(int own)
    {
        for (var order = own + 1; dialogModule.GetDialogAt(order) is { } above and not BackgroundDialog; order++)
            if (above is { IsVisible: true, IsClose: false } && above.HasOption(DialogOptions.Stackable))
                return true;
        return false;
    }

    /// <summary>Whether the focused dialog has a background of its own above this one.</summary>
    bool HasNearerOne(int own, int focused)
    {
        for (var order = own + 1; order < focused; order++)
            if (dialogModule.GetDialogAt(order) is BackgroundDialog { IsClose: false })
                return true;
        return false;
    }
}
