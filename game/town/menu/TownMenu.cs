namespace Varnok;

/// <summary>The buttons around the town.</summary>
public partial class TownMenu : Module;
