namespace Varnok;

/// <summary>Takes falling pieces from one cell to another.</summary>
public abstract class Portal : EntityBase
{
    public class Setuped : MessageBase
    {
        public Portal Portal = null!;
    }

    public class Warped : MessageBase
    {
        public PointI WarpIn;
    }

    public PortalInfo Info { get; protected set; } = new();
    public abstract bool IsSleepOrReady { get; }

    /// <summary>A piece stands on the entry and waits.</summary>
    public abstract bool IsContainDroppableTile();
}
