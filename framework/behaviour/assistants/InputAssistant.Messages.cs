/*
 * Declares the messages that InputAssistant sends and keeps one static instance of each, so
 * sending allocates no new message. The instances are shared by all assistants: a callback in the
 * other part of the class picks one, fills in a value if the type has one, and dispatches it. A
 * receiver must therefore read what it needs while handling the message and must not store the
 * object, because the next report of the same kind reuses it.
 */
namespace Quorin;

public partial class InputAssistant
{
    static readonly PointerDown pointerDownMsg = new();
    static readonly PointerUp pointerUpMsg = new();
    static readonly PointerClicked pointerClickedMsg = new();
    static readonly PointerEntered pointerEnteredMsg = new();
    static readonly PointerExited pointerExitedMsg = new();
    static readonly Scrolled scrolledMsg = new();
    static readonly Selected selectedMsg = new();
    static readonly Deselected deselectedMsg = new();
    static readonly UpdateSelected updateSelectedMsg = new();
    static readonly Submitted submittedMsg = new();
    static readonly Canceled canceledMsg = new();
    static readonly Moved movedMsg = new();
    static readonly Clicked clickedMsg = new();
    static readonly DropdownChanged dropdownChangedMsg = new();
    static readonly EditEnded editEndedMsg = new();
    static readonly BoolValueChanged boolValueChangedMsg = new();
    static readonly IntValueChanged intValueChangedMsg = new();
    static readonly FloatValueChanged floatValueChangedMsg = new();
    static readonly StringValueChanged stringValueChangedMsg = new();
    static readonly Vector2ValueChanged vector2ValueChangedMsg = new();

    public class PointerDown : PointerMessageBase;
    public class PointerUp : PointerMessageBase;

    /// <summary>The pointer was pressed and released on the same control.</summary>
    public class PointerClicked : PointerMessageBase;
    public class PointerEntered : PointerMessageBase;
    public class PointerExited : PointerMessageBase;
    public class Scrolled : PointerMessageBase;

    public class Selected : DefaultMessageBase;
    public class Deselected : DefaultMessageBase;
    public class UpdateSelected : DefaultMessageBase;
    public class Submitted : DefaultMessageBase;
    public class Canceled : DefaultMessageBase;
    public class Moved : AxisMessageBase;

    /// <summary>A button was clicked. Menus and dialogs handle this one.</summary>
    public class Clicked : UIMessageBase;

    /// <summary>
    /// ReportValue writes Value just before the message is sent, and nothing resets it afterwards.
    /// If a handler changes another control of the same kind, that control's report can overwrite
    /// Value, so read it first.
    /// </summary>
    public abstract class ValueMessageBase<T> : UIMessageBase
    {
        /// <summary>The control's new value.</summary>
        public T Value = default!;
    }

    /// <summary>
    /// Carries the chosen option itself; the index that the dropdown reports is resolved in
    /// OnDropdownChanged.
    /// </summary>
    public class DropdownChanged : ValueMessageBase<DropdownOption>;
    public class EditEnded : ValueMessageBase<string>;
    public class BoolValueChanged : ValueMessageBase<bool>;
    public class IntValueChanged : ValueMessageBase<int>;
    /// <summary>
    /// Sent for a Slider and for a Scrollbar alike, so the type does not tell which of them moved.
    /// </summary>
    public class FloatValueChanged : ValueMessageBase<float>;
    public class StringValueChanged : ValueMessageBase<string>;

    /// <summary>A list was scrolled; the value is its position, from 0 to 1 on each axis.</summary>
    public class Vector2ValueChanged : ValueMessageBase<Vector2>;
}
