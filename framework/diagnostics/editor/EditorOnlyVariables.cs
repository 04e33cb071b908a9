namespace Quorin;

/// <summary>What an editor would know. The program runs outside of one, so all keep these values.</summary>
public static class EditorOnlyVariables
{
    public static DateTime PlaymodeStartedTime { get => DateTime.MinValue; set { } }
    public static bool WatchRuntimeAssemblySource { get => true; set { } }
    public static string DevelopName { get => ""; set { } }
    public static bool UseAssetBundleEmulation { get => false; set { } }
}
