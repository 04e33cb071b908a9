namespace Varnok;

/// <summary>Saves coins while playing.</summary>
public class PiggyBankModule : Module;
