namespace Varnok;

/// <summary>Curtains between screens.</summary>
public class TransitionModule : Module;
