namespace Varnok;

/// <summary>Loading, title, town, stage.</summary>
public class AppStateModule : Module;
