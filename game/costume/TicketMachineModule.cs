namespace Varnok;

/// <summary>Gives costumes for tickets.</summary>
public class TicketMachineModule : Module;
