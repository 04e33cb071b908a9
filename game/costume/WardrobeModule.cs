namespace Varnok;

/// <summary>Which costumes are owned, seen and worn.</summary>
public class WardrobeModule : Module { public void UpdateCharacterParts(string id, CompositeRigCharacter c) { } }
