namespace Quorin;

/// <summary>Lower is updated first; any number between will do.</summary>
public enum ModulePriority
{
    Initial = 0,
    VeryEarly = 1000,
    Early = 2000,
    Default = 3000,
    Late = 4000,
    VeryLate = 5000,
    Last = 10000,
}
