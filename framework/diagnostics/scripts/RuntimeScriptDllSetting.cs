namespace Quorin;

/// <summary>Builds one folder of scripts.</summary>
public class RuntimeScriptDllSetting : DllBuilderSetting
{
    /// <param name="rtScriptPath">Below the data folder.</param>
    public RuntimeScriptDllSetting(string rtScriptPath)
    {
        var folder = EnginePath.AssetToFullPath(rtScriptPath);
        AddSourceFolder(folder);
        SetOutputPath(EnginePath.PlatformCombine(folder, ".Build/RuntimeScript.dll"));
    }
}
