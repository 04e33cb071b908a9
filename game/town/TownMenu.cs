namespace Varnok;

/// <summary>The buttons around the town.</summary>
public class TownMenu : Module;
