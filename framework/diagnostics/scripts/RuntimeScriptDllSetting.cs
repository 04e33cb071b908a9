namespace Quorin;

/// <summary>The settings to build a library from one folder of scripts.</summary>
public class RuntimeScriptDllSetting : DllBuilderSetting
{
    /// <param name="rtScriptPath">The path of the folder, starting at the data folder.</param>
    public RuntimeScriptDllSetting(string rtScriptPath)
    {
        var folder = EnginePath.AssetToFullPath(rtScriptPath);
        AddSourceFolder(folder);
        SetOutputPath(EnginePath.PlatformCombine(folder, ".Build/RuntimeScript.dll"));
    }
}
