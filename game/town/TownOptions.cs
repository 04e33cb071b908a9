namespace Varnok;

/// <summary>Settings of the town that developers can change while the game runs.</summary>
[DevVariableGroup]
public static class TownOptions
{
    /// <summary>The first stage before which the town suggests linking an account.</summary>
    public static int FacebookSuggestMinLevel = 5;

    /// <summary>Whether the town suggests linking an account after every stage, for tests.</summary>
    [DevVariableBind] public static bool FacebookSuggestTest;

    /// <summary>The seconds for which a group in the menu shows one of its buttons.</summary>
    public static float GroupMenuSwapTime = 5;
}
