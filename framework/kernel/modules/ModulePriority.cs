namespace Quorin;

/// <summary>Decides when a module is updated: lower numbers come first. Numbers between these are allowed, too.</summary>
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
