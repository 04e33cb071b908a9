namespace Varnok;

/// <summary>The magic box event.</summary>
public class MagicBoxEventModule : Module;
