namespace Quorin;

/// <summary>What an editor would know. The program runs outside of one, so all keep these values.</summary>
public static class EditorOnlyVariables
{
    public static DateTime PlaymodeStartedTime => DateTime.MinValue;
    public static bool WatchRuntimeAssemblySource => true;
    public static string DevelopName => "";
    public static bool UseAssetBundleEmulation => false;
}
