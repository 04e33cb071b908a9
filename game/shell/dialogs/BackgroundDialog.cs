using System.Collections;

namespace Varnok;

/// <summary>Dims what lies below a dialog and tells when it is touched. It shows while the focus lies above it.</summary>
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

    /// <summary>Stays for another dialog: the focus fades it in again from where it is.</summary>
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

    /// <summary>The focus may have left while the background was still fading in.</summary>
    [Handler(Filter.This)]
    void Handler(Opened msg) => Follow(DialogModule.FocusedDialog);

    /// <summary>One that closes without the focus moves nothing, but may leave its background behind.</summary>
    [Handler]
    void Handler(Closing msg) => Follow(DialogModule.FocusedDialog);

    /// <summary>The focus may have come back while the background was hiding.</summary>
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
        // Not both, when nothing is to be seen between the two.
        else if (IsVisible && own < other && HasNearerOne(own, other) && !HasOneInSight(own)) Hide();
        else if (!(IsOpened && IsVisible) && own < other && !HasNearerOne(own, other)) Open();
        // It never had its turn, or was kept for a dialog that has another one: half faded, it would lie over everything for ever.
        else if (!IsOpened && !IsOpening && DimsForNobody(own)) Close();
    }

    /// <summary>Its own dialog has gone, and what is left above wants no background or has another.</summary>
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

    /// <summary>A dialog of this background stays visible without the focus.</summary>
    bool HasOneInSight(int own)
    {
        for (var order = own + 1; dialogModule.GetDialogAt(order) is { } above and not BackgroundDialog; order++)
            if (above is { IsVisible: true, IsClose: false } && above.HasOption(DialogOptions.Stackable))
                return true;
        return false;
    }

    /// <summary>The focus has a background of its own; the dialogs of this one still wait.</summary>
    bool HasNearerOne(int own, int focused)
    {
        for (var order = own + 1; order < focused; order++)
            if (dialogModule.GetDialogAt(order) is BackgroundDialog { IsClose: false })
                return true;
        return false;
    }
}
