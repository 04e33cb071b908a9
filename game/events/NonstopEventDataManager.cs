namespace Varnok;

/// <summary>Progress in the photo studio.</summary>
public class NonstopEventDataManager : Module;
