namespace Varnok;

/// <summary>The stack of dialogs.</summary>
public class DialogModule : Module;
