namespace Quorin;

/// <summary>Values that an editor would set. The program runs without one, so they never change.</summary>
public static class EditorOnlyVariables
{
    public static DateTime PlaymodeStartedTime { get => DateTime.MinValue; set { } }
    public static bool WatchRuntimeAssemblySource { get => true; set { } }
    public static string DevelopName { get => ""; set { } }
    public static bool UseAssetBundleEmulation { get => false; set { } }
}
