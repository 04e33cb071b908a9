namespace Varnok;

/// <summary>Changes that the server makes to stages.</summary>
public class StageAdjustModule : Module;
