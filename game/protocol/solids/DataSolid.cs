namespace Varnok.Protocol;

/// <summary>A copy of one part of the player's state, which client and server exchange as a whole.</summary>
public abstract class DataSolid
{
    /// <summary>When this part of the state last changed.</summary>
    public DateTime Timestamp;
}
