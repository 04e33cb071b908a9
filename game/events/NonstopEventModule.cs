namespace Varnok;

/// <summary>The photo studio in the town.</summary>
public class NonstopEventModule : Module;
