namespace Varnok;

/// <summary>The tools that a player uses on the board without spending a move.</summary>
public enum ItemType { Unknown = -1, Eraser, Scissors, Hammer }
