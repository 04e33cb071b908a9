namespace Varnok;

/// <summary>Everybody who stands in the town.</summary>
public class CharacterViewModule : Module;
