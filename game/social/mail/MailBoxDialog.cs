namespace Varnok;

/// <summary>The mailbox. It cannot be opened yet.</summary>
public class MailBoxDialog : Module
{
    public class Opening : MessageBase;
    public class Closed : MessageBase;

    public bool IsActive() => false;
}
