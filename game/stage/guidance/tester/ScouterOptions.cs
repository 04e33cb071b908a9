namespace Varnok;

[DevVariableGroup]
public static class ScouterOptions
{
    /// <summary>Whether the game makes the moves itself instead of showing hints.</summary>
    [DevVariableBind] public static bool EnableAutoPlay;
    public static bool AutoPlayLogging;

    /// <summary>How many times faster the game runs while the tester is active.</summary>
    public static float TimeMultifly = 100;
    public static int FrameLimit = 9999;
}
