namespace Quorin;

/// <summary>Decides when a handler runs: lower numbers come first. All numbers from 0 to 10000 are allowed.</summary>
public enum HandlerPriority
{
    Initial = 0,
    VeryEarly = 1000,
    Early = 2000,
    Default = 3000,
    Late = 4000,
    VeryLate = 5000,
    Last = 10000,
}
