namespace Varnok;

[DevVariableGroup]
public static class ScouterOptions
{
    /// <summary>Each move is chosen by the game instead of hinted at.</summary>
    [DevVariableBind] public static bool EnableAutoPlay;
    public static bool AutoPlayLogging;

    /// <summary>While the tester runs.</summary>
    public static float TimeMultifly = 100;
    public static int FrameLimit = 9999;
}
