namespace Varnok;

/// <summary>Mail and friends.</summary>
public class MailModule : Module
{
    /// <summary>Looks for new mail a few times: what was just earned may take a while to arrive.</summary>
    public class CheckMail : MessageBase
    {
        public int Count;

        /// <summary>Seconds between two looks.</summary>
        public float Interval;
    }

    /// <summary>Takes what the mails bring; the reply says for each id how it went.</summary>
    public class TakeMailsReq : SuccessRequestBase
    {
        public Dictionary<long, MailTakenResult> MailIds = [];
    }

    /// <summary>Nothing fetches them yet.</summary>
    public List<Mail> Mails { get; } = [];
}
