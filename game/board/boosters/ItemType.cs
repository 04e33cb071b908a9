namespace Varnok;

/// <summary>The tools that players can use on the board without spending a move.</summary>
public enum ItemType { Unknown = -1, Eraser, Scissors, Hammer }
