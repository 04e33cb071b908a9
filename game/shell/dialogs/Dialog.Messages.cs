namespace Varnok;

// The messages that a dialog sends about itself. The dialog is the filter, so that handlers can follow a single one.
public abstract partial class Dialog
{
    readonly Opening openingMsg = new();
    readonly Opened openedMsg = new();
    readonly Confirmed confirmedMsg = new();
    readonly Canceled canceledMsg = new();
    readonly Closing closingMsg = new();
    readonly Closed closedMsg = new();
    readonly InAnimationComplete inAnimationComplete = new();
    readonly OutAnimationComplete outAnimationComplete = new();

    public abstract class DialogMessageBase : MessageBase
    {
        public Dialog Dialog = null!;
    }

    public class Opening : DialogMessageBase;
    public class Opened : DialogMessageBase;
    public class Confirmed : DialogMessageBase;
    public class Canceled : DialogMessageBase;

    /// <summary>Sent when the dialog begins to close; the focus now moves to another one.</summary>
    public class Closing : DialogMessageBase;

    /// <summary>Sent when the dialog has closed. Its answer can still be read for a second.</summary>
    public class Closed : DialogMessageBase;

    /// <summary>Sent when the dialog has become visible, also when it returns after being hidden.</summary>
    public class InAnimationComplete : DialogMessageBase;

    /// <summary>Sent when the dialog is no longer visible, also when it is only hidden.</summary>
    public class OutAnimationComplete : DialogMessageBase;

    void Notify(DialogMessageBase msg)
    {
        msg.Dialog = this;
        msg.Dispatch(this);
    }
}
