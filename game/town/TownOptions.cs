namespace Varnok;

/// <summary>What can be tuned in the town while it runs.</summary>
[DevVariableGroup]
public static class TownOptions
{
    /// <summary>Seconds for which a group of the menu shows one of its entries.</summary>
    public static float GroupMenuSwapTime = 5;
}
