namespace Quorin;

/// <summary>Lower runs first; any number from 0 to 10000 will do.</summary>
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
