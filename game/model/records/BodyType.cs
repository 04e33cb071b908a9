namespace Varnok;

/// <summary>The skeleton with which a character moves. Saves contain the numbers.</summary>
public enum BodyType { None, Female, Male, Dog01, Cat01, Dog02 }
