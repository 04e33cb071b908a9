namespace Varnok;

/// <summary>The special costume event.</summary>
public class SpecialCostumeEventModule : Module;
