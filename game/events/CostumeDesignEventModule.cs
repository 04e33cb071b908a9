namespace Varnok;

/// <summary>The costume design event.</summary>
public class CostumeDesignEventModule : Module;
