namespace Varnok;

/// <summary>Fingers on the board.</summary>
public class StageInputModule : Module;
