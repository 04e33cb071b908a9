/*
 * Turns engine input callbacks and the events of UI controls into messages for the receiver.
 * OnWake remembers the node's Selectable and subscribes to the controls it finds; OnDestroy
 * removes the same subscriptions. The callbacks pass a shared message to Report, directly or
 * through ReportValue, and it is dispatched only if IsActive allows it. The test click skips that
 * check.
 */
namespace Quorin;

/// <summary>Reports what happens to the control on its node, such as <see cref="Clicked"/>; nothing while it is disabled.</summary>
[OnePerNode]
public partial class InputAssistant : EngineAssistantBase, IPointerDown, IPointerUp, IPointerClick, IPointerEnter, IPointerExit, IPointerScroll,
    ISelect, IDeselect, IUpdateSelected, ISubmit, ICancel, IMove
{
    /// <summary>Whether to send <see cref="UpdateSelected"/> in every frame while the control is selected.</summary>
    public bool UseUpdateSelected;

    /// <summary>
    /// Looked up once in OnWake, so a control added to the node later is not taken into account by
    /// IsActive.
    /// </summary>
    Selectable? selectable;

    public void OnPointerDown(PointerEvent e) => Report(pointerDownMsg, e);
    public void OnPointerUp(PointerEvent e) => Report(pointerUpMsg, e);
    public void OnPointerClick(PointerEvent e) => Report(pointerClickedMsg, e);
    public void OnPointerEnter(PointerEvent e) => Report(pointerEnteredMsg, e);
    public void OnPointerExit(PointerEvent e) => Report(pointerExitedMsg, e);
    public void OnPointerScroll(PointerEvent e) => Report(scrolledMsg, e);

    public void OnSelect(UIEvent e) => Report(selectedMsg, e);
    public void OnDeselect(UIEvent e) => Report(deselectedMsg, e);
    public void OnSubmit(UIEvent e) => Report(submittedMsg, e);
    public void OnCancel(UIEvent e) => Report(canceledMsg, e);

    /// <summary>
    /// This callback can come in every frame, so it does nothing unless asked to, and DebugLog is
    /// off during the dispatch. The former value is put back afterwards, so other messages keep
    /// their setting.
    /// </summary>
    public void OnUpdateSelected(UIEvent e)
    {
        if (!UseUpdateSelected) return;
        var debugLog = DebugLog;
        DebugLog = false;
        Report(updateSelectedMsg, e);
        DebugLog = debugLog;
    }

    /// <summary>
    /// Makes the IsActive check itself, because the Report overloads take no AxisEvent.
    /// </summary>
    public void OnMove(AxisEvent e)
    {
        if (IsActive()) Dispatch(movedMsg, e);
    }

    public void OnClick() => Report(clickedMsg);
    /// <summary>
    /// Index 2 sends Options[2], the third option. The option is looked up before the IsActive
    /// check, so the index must be valid and the node must have a Dropdown even when nothing gets
    /// sent.
    /// </summary>
    public void OnDropdownChanged(int index) => ReportValue(dropdownChangedMsg, GetComponent<Dropdown>()!.Options[index]);
    public void OnEditEnded(string text) => ReportValue(editEndedMsg, text);
    public void OnBoolValueChanged(bool value) => ReportValue(boolValueChangedMsg, value);
    public void OnIntValueChanged(int value) => ReportValue(intValueChangedMsg, value);
    public void OnFloatValueChanged(float value) => ReportValue(floatValueChangedMsg, value);
    public void OnStringValueChanged(string text) => ReportValue(stringValueChangedMsg, text);
    public void OnVector2ValueChanged(Vector2 value) => ReportValue(vector2ValueChangedMsg, value);

    /// <summary>For tests: simulates a click, even on a disabled control.</summary>
    public void DispatchTestPointerClickMessage() => Dispatch(pointerClickedMsg, new PointerEvent());

    /// <summary>Whether the control can be used now. On a node without a control: whether the node is active.</summary>
    public bool IsActive() => selectable != null ? selectable.IsInteractable() : Node.ActiveInHierarchy;

    /// <summary>
    /// The checks are independent, so a node with several of these controls has all of them
    /// connected.
    /// </summary>
    protected override void OnWake()
    {
        base.OnWake();
        selectable = GetComponent<Selectable>();
        if (GetComponent<Button>() is { } button) button.Clicked += OnClick;
        if (GetComponent<Toggle>() is { } toggle) toggle.Changed += OnBoolValueChanged;
        if (GetComponent<Slider>() is { } slider) slider.Changed += OnFloatValueChanged;
        if (GetComponent<Scrollbar>() is { } scrollbar) scrollbar.Changed += OnFloatValueChanged;
        if (GetComponent<Dropdown>() is { } dropdown) dropdown.Changed += OnDropdownChanged;
        if (GetComponent<ScrollRect>() is { } scrollRect) scrollRect.Scrolled += OnVector2ValueChanged;
        // Returns early without an input field, so connect further controls above this line; below
        // it they would be skipped on most nodes.
        if (GetComponent<InputField>() is not { } inputField) return;
        inputField.Changed += OnStringValueChanged;
        inputField.EditEnded += OnEditEnded;
    }

    /// <summary>
    /// Mirrors OnWake by looking the controls up again. A subscription added there needs its
    /// counterpart here, or the control would keep a reference to the destroyed assistant and go on
    /// calling it.
    /// </summary>
    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (GetComponent<Button>() is { } button) button.Clicked -= OnClick;
        if (GetComponent<Toggle>() is { } toggle) toggle.Changed -= OnBoolValueChanged;
        if (GetComponent<Slider>() is { } slider) slider.Changed -= OnFloatValueChanged;
        if (GetComponent<Scrollbar>() is { } scrollbar) scrollbar.Changed -= OnFloatValueChanged;
        if (GetComponent<Dropdown>() is { } dropdown) dropdown.Changed -= OnDropdownChanged;
        if (GetComponent<ScrollRect>() is { } scrollRect) scrollRect.Scrolled -= OnVector2ValueChanged;
        if (GetComponent<InputField>() is not { } inputField) return;
        inputField.Changed -= OnStringValueChanged;
        inputField.EditEnded -= OnEditEnded;
    }

    /// <summary>
    /// The value is stored even when Report then sends nothing because the control is disabled.
    /// </summary>
    void ReportValue<T>(ValueMessageBase<T> msg, T value)
    {
        msg.Value = value;
        Report(msg);
    }

    void Report(UIMessageBase msg)
    {
        if (IsActive()) Dispatch(msg);
    }

    void Report(PointerMessageBase msg, PointerEvent e)
    {
        if (IsActive()) Dispatch(msg, e);
    }

    void Report(DefaultMessageBase msg, UIEvent e)
    {
        if (IsActive()) Dispatch(msg, e);
    }
}
