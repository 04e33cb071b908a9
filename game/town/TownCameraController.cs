namespace Varnok;

/// <summary>Moves the town's camera.</summary>
public class TownCameraController : Module;
