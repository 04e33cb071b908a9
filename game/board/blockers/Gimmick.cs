namespace Varnok;

/// <summary>A mechanism that spans the board.</summary>
public abstract class Gimmick : ResettableEntity;
