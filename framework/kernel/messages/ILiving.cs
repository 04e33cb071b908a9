namespace Quorin;

/// <summary>Something that is cleaned up and perhaps set up again. What was addressed to an earlier life is dropped.</summary>
public interface ILiving
{
    /// <summary>Raised by every clean-up.</summary>
    int LifeNumber { get; }
}
