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
}
