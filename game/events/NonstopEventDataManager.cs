namespace Varnok;

/// <summary>Progress in the photo studio.</summary>
public partial class NonstopEventDataManager : Module;
