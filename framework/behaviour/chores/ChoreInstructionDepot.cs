namespace Quorin;

/// <summary>The reusable wait and exit instructions of one thread.</summary>
public class ChoreInstructionDepot;
