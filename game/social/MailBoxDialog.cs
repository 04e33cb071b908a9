namespace Varnok;

/// <summary>The mailbox. It cannot be opened yet.</summary>
public class MailBoxDialog : Module
{
    public bool IsActive() => false;
}
