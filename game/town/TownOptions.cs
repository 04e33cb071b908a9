namespace Varnok;

/// <summary>What can be tuned in the town while it runs.</summary>
[DevVariableGroup]
public static class TownOptions
{
    /// <summary>The first stage before which linking an account is suggested.</summary>
    public static int FacebookSuggestMinLevel = 5;

    /// <summary>Suggests linking an account after every stage.</summary>
    [DevVariableBind] public static bool FacebookSuggestTest;

    /// <summary>Seconds for which a group of the menu shows one of its entries.</summary>
    public static float GroupMenuSwapTime = 5;
}
