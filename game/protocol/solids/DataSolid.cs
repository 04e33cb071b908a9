namespace Varnok.Protocol;

/// <summary>A snapshot of one block of the player's state, which client and server exchange whole.</summary>
public abstract class DataSolid
{
    /// <summary>When the block last changed.</summary>
    public DateTime Timestamp;
}
