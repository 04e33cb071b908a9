namespace Varnok;

/// <summary>The skeleton that a character moves with; the numbers are saved.</summary>
public enum BodyType { None, Female, Male, Dog01, Cat01, Dog02 }
