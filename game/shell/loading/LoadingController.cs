namespace Varnok;

/// <summary>Loads what the title needs.</summary>
public class LoadingController : Module;
