namespace Varnok;

/// <summary>Names the assembly in which the framework looks for the game's own types.</summary>
public static class GameAssembly;
