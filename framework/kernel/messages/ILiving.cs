namespace Quorin;

/// <summary>An object that is cleaned up and may then be set up again. Messages meant for an earlier life are dropped.</summary>
public interface ILiving
{
    /// <summary>Increased by every clean-up.</summary>
    int LifeNumber { get; }
}
