namespace Varnok;

public enum TileColor { Red, Green, Yellow, Blue, Cyan, Magenta }

/// <summary>Why a piece is destroyed.</summary>
public enum DestroyType { Match, Bomb, Self, Item }
