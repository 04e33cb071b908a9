namespace Varnok;

/// <summary>The machine that gives tickets. It cannot be opened yet.</summary>
public abstract class TicketMachineDialog : Dialog;
