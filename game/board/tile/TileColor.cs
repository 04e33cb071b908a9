namespace Varnok;

public enum TileColor { Red, Green, Yellow, Blue, Cyan, Magenta }

/// <summary>What destroys a piece.</summary>
public enum DestroyType { Match, Bomb, Self, Item }
