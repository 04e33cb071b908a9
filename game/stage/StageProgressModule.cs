namespace Varnok;

/// <summary>How far the stages are open.</summary>
public class StageProgressModule : Module;
