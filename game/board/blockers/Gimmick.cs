namespace Varnok;

/// <summary>A mechanism that affects many cells of the board, such as wires, dye or mufflers.</summary>
public abstract class Gimmick : ResettableEntity
{
    /// <summary>Whether the mechanism will do nothing more by itself, so that the board may count as resting.</summary>
    public virtual bool IsAtRest() => true;
}
