namespace Varnok;

/// <summary>The town's button of the mailbox. It is not in the menu yet.</summary>
public class MailBoxMenu
{
    /// <summary>Mail came or was taken.</summary>
    public class Changed : MessageBase;
    public class DialogOpened : MessageBase;
}
