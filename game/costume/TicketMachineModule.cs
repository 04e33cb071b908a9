namespace Varnok;

/// <summary>Gives costumes for tickets.</summary>
public class TicketMachineModule : Module
{
    /// <summary>The free tickets were taken.</summary>
    public class TicketReceived : MessageBase;
}
