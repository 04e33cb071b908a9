namespace Varnok;

/// <summary>An event that runs beside the stages for as long as the server's schedule says. None is scheduled yet.</summary>
public abstract class EventModule : Module
{
    /// <summary>Asks for the event's dialog; its filter is the module that shall answer.</summary>
    public class DisplayDialogRequest : RequestBase
    {
        /// <summary>The player has clicked for it.</summary>
        public bool Manual;
    }

    public bool IsEventInProgress => false;
    public TimeSpan RemainTime => TimeSpan.Zero;
}
