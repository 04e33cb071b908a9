namespace Varnok;

/// <summary>How the game adapts its stages to the player.</summary>
[DevVariableGroup]
public static class DifficultyOptions
{
    /// <summary>Of a new player.</summary>
    public static int DefaultLevel = 130;
}
