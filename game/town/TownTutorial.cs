namespace Varnok;

/// <summary>Leads through the first steps.</summary>
public class TownTutorial : Module;
