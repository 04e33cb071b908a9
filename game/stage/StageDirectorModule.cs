namespace Varnok;

/// <summary>Leads a play from its entrance to its end.</summary>
public class StageDirectorModule : Module;
