namespace Varnok;

/// <summary>Plays stages by itself and writes down how it went.</summary>
public class Scouter : Module;
