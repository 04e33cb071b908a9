namespace Varnok;

/// <summary>What a dialog tells of itself. Its filter is the dialog, so one may follow a single one.</summary>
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

    /// <summary>The focus moves on now.</summary>
    public class Closing : DialogMessageBase;

    /// <summary>The answer can still be read for a second.</summary>
    public class Closed : DialogMessageBase;

    /// <summary>Also when a hidden dialog comes back.</summary>
    public class InAnimationComplete : DialogMessageBase;

    /// <summary>Also when the dialog only hides.</summary>
    public class OutAnimationComplete : DialogMessageBase;

    void Notify(DialogMessageBase msg)
    {
        msg.Dialog = this;
        msg.Dispatch(this);
    }
}
