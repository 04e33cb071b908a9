using System.Collections;

namespace Varnok;

/// <summary>The base of dialogs that sell something for a limited time. Counts the time down, and may show characters.</summary>
public abstract class OfferDialog : Dialog
{
    /// <summary>The options for dialogs that open on top of an offer.</summary>
    public const DialogOptions CHILD_OPTIONS = DialogOptions.AutoCloseChildDialog | DialogOptions.CancelWhenTouchOutside;

    [Injection] protected readonly BillingModule billingModule = null!;
    [SceneObject("UIRoot/DialogCanvas")] protected readonly Canvas canvas = null!;
    [Managed] Chore? timerChore;
    [Managed] UICharacterEffect? uiCharacterEffect;

    protected virtual string TimerPath => "Timer/TimeText";
    protected virtual bool HasCharacters => true;

    /// <summary>Returns the remaining time as text; empty when it is over.</summary>
    protected abstract string GetRemainTimeText();

    protected virtual void OnTimeOver() => Tr.SetChildActiveByName("Timer", false);

    /// <summary>Shows the characters: Ziriz recommends the offer, smaller than usual so that she stays clear of the status bar.</summary>
    protected virtual void CallCharacters() => new UICharacterEffect.Show
    {
        ShowLeftForce = true,
        ShowRight = false,
        LeftAnimation = CharacterAnimation.AnimType.Suggest_Loop,
        SortingOrder = canvas.SortingOrder + 1,
        CharacterScale = new(60),
        LeftCharacterPosition = new(72, -470, 0),
    }.Dispatch();

    protected static T Show<T>(T dialog, DialogOptions options) where T : OfferDialog
    {
        dialog.Options = options;
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        if (HasCharacters) (uiCharacterEffect = new()).Setup();
        Tr.SetChildActiveByName("NoticeKRButton", AppKey.SHOP_NOTICE_PAGE.Length > 0);
        Tr.SetChildActiveByName("PlayMoney", AppKey.SHOP_NOTICE_PAGE.Length == 0);
        Tr.SetChildActiveByName("Timer", true);
        return true;
    }

    protected override IEnumerator InAnimation()
    {
        timerChore ??= Chore.Execute(CountDown);
        if (HasCharacters) CallCharacters();
        return base.InAnimation();
    }

    protected override IEnumerator OutAnimation()
    {
        if (HasCharacters) new UICharacterEffect.Hide().Dispatch();
        return base.OutAnimation();
    }

    /// <summary>Confirms the dialog with the chosen product as its parameter "pid".</summary>
    protected void Choose(string? pid)
    {
        if (IsConfirmed || IsCanceled || pid == null) return;
        Params["pid"] = pid;
        ConfirmByButton(DialogConfirmType.Ok);
    }

    /// <summary>Enables a button, or greys it out so that clicks do nothing.</summary>
    protected static void SetBuyable(Transform button, bool isBuyable)
    {
        button.GetComponent<Button>()!.Interactable = isBuyable;
        foreach (var effect in button.FindChilds<UIEffect>().Append(button.GetComponent<UIEffect>()))
            if (effect)
                effect.Enabled = !isBuyable;
    }

    IEnumerator CountDown()
    {
        while (GetRemainTimeText() is { Length: > 0 } left)
        {
            SetText(TimerPath, left);
            yield return WaitFor.GameSeconds(1);
        }
        OnTimeOver();
    }

    [Handler("./CloseButton")]
    void Handler_CloseButton(InputAssistant.Clicked msg) => CancelByButton(DialogCancelType.Cancel);

    [Handler("./NoticeKRButton")]
    void Handler_NoticeButton(InputAssistant.Clicked msg) => Application.OpenAddress(AppKey.SHOP_NOTICE_PAGE);
}
