namespace Varnok;

/// <summary>Sounds and music.</summary>
public class SoundModule : Module;
