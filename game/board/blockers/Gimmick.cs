namespace Varnok;

/// <summary>A mechanism that spans the board.</summary>
public abstract class Gimmick : ResettableEntity
{
    /// <summary>Nothing more will come from the gimmick by itself: the board may rest.</summary>
    public virtual bool IsAtRest() => true;
}
