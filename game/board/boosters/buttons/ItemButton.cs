namespace Varnok;

/// <summary>The button of a tool. A click activates the tool, so that the next tap on the board uses it, or puts it away again.</summary>
public abstract partial class ItemButton : ResettableEntity<RectTransform>
{
    [Injection] readonly Stage stage = null!;
    [Injection] readonly StageData stageData = null!;
    [Injection] readonly ItemModule itemModule = null!;

    bool isActive, isFocusing;

    public abstract class ItemButtonMessageBase : MessageBase
    {
        public ItemButton ItemButton = null!;
    }

    /// <summary>Sent when a tool was activated.</summary>
    public class Activated : ItemButtonMessageBase;

    /// <summary>Sent when a tool was put away.</summary>
    public class Deactivaed : ItemButtonMessageBase;

    public abstract ItemType ItemType { get; }
    public RectTransform RootTr { get; private set; } = null!;
    public int Count => ItemModule.GetCount(ItemType);
    public bool IsInfinity { get; private set; }
    public bool IsLocked { get; private set; }

    /// <summary>True while the dark mask of a lesson covers the button.</summary>
    public bool IsMasked { get; private set; }

    /// <summary>Whether the tool is active and waits for a tap on the board.</summary>
    public bool IsActive
    {
        get => isActive;
        private set
        {
            if (isActive == value) return;
            isActive = value;
            Run(activeTweenChore, value);
            Show();
            ItemButtonMessageBase msg = value ? new Activated() : new Deactivaed();
            msg.ItemButton = this;
            msg.Dispatch();
        }
    }

    /// <summary>True while the button pulses to catch the player's attention.</summary>
    public bool IsFocusing
    {
        get => isFocusing;
        private set
        {
            if (isFocusing == value) return;
            isFocusing = value;
            Run(focusingTweenChore, value);
            Show();
        }
    }

    /// <summary>The id of the text that says when the tool is unlocked.</summary>
    protected abstract string LockedTutorial { get; }

    bool IsOwned => IsInfinity || Count > 0;

    /// <summary>Whether the current lesson, if there is one, lets the player activate the tool.</summary>
    protected abstract bool IsUsable();

    /// <summary>Whether the current lesson, if there is one, lets the player put the tool away.</summary>
    protected abstract bool IsCancelable();

    protected abstract bool IsHiddenBy(Focusing.FocusingBegin focus);
    protected abstract bool IsPointedAtBy(StageTutorial.DrawArrowBegin arrows);

    protected override bool OnSetup(RectTransform root)
    {
        RootTr = root;
        DispatcherNodeComponent.Register(root, this);
        IsInfinity = itemModule.IsInfinity(ItemType);
        IsLocked = !ItemModule.IsUnlocked(stageData.PlayInfo, ItemType);
        SetupLook();
        return true;
    }

    protected override void OnCleanup()
    {
        DispatcherNodeComponent.Unregister(RootTr, this);
        isActive = isFocusing = IsMasked = false;
    }

    protected void CallForAttention()
    {
        if (!IsLocked && !IsMasked) IsFocusing = true;
    }

    void ArmOrBuy()
    {
        if (IsOwned) IsActive = true;
        else new ItemModule.BuyRequest { ItemType = ItemType }.Request();
    }

    void CancelIfAllowed()
    {
        if (IsActive && IsCancelable()) IsActive = false;
    }

    void ExplainLock()
    {
        if (Dialog.CurrentDialog is TutorialTextBoxDialog) return;
        var text = TutorialTextBox.SetGuide(stageData.PlayInfo.Partner, LockedTutorial);
        TutorialTextBoxDialog.Show(text, new(900, 270), new(0, -0.2f), isTweenCursor: true, withoutCharacter: false, DialogOptions.AutoClose);
    }

    void Rest() => IsFocusing = IsActive = false;

    [Handler("./ItemButton")]
    void Handler(InputAssistant.Clicked msg)
    {
        HapticModule.TriggerHaptic(HapticType.UI, 0);
        SoundModule.PlaySound("ButtonClick");
        if (IsMasked || stage.IsPaused || !StageInputModule.IsEnabled) return;
        if (IsActive) CancelIfAllowed();
        else if (IsLocked) ExplainLock();
        else if (IsUsable()) ArmOrBuy();
    }

    /// <summary>Deactivates this button when another is activated, since only one tool can be active.</summary>
    [Handler]
    void Handler(Activated msg)
    {
        if (msg.ItemButton != this) IsActive = false;
    }

    [Handler]
    void Handler(ItemModule.StateUpdated msg)
    {
        // The player may have activated the tool again before the last use was counted, and now has none left.
        if (!IsOwned) IsActive = false;
        Show();
    }

    [Handler]
    void Handler(StageInputModule.StateChanged msg)
    {
        if (!StageInputModule.IsEnabled) IsActive = false;
    }

    [Handler]
    void Handler(Stage.ActionCountChanged msg)
    {
        if (msg.ActionCount >= msg.MaxActionCount) Rest();
    }

    [Handler] void Handler(ItemModule.Cancel msg) => CancelIfAllowed();
    [Handler] void Handler(ItemModule.UseFinished msg) => IsActive = false;
    [Handler] void Handler(StageFinishDirect.StageClearProcessing msg) => Rest();
    [Handler] void Handler(Stage.Finished msg) => Rest();
}
