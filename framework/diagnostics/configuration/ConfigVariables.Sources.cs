namespace Quorin;

// Reads the values from resources and files.
public partial class ConfigVariables
{
    /// <summary>The resource into which the build writes its own values.</summary>
    public const string BUILD_CONFIG_RESOURCE_PATH = "Korba/BuildConfig";
    public const string BUILD_CONFIG_PATH = "Assets/Resources/Korba/BuildConfig.asset";

    public void MergeTo(ConfigVariables config, bool overwrite)
    {
        foreach (var (key, value) in KeyValues) config.Merge(key, value, overwrite);
    }

    public void Load(ConfigVariableAsset asset, bool overwrite)
    {
        foreach (var entry in asset.KeyValues) Merge(entry.Key, entry.Value, overwrite || entry.Overload);
    }

    public void LoadBuildInfoVariables()
    {
        if (Resources.Load<ConfigVariableAsset>(BUILD_CONFIG_RESOURCE_PATH) is { } asset) Load(asset, overwrite: false);
    }

    /// <summary>
    /// Reads a file with lines of "key = value"; those that begin with # are comments. The path starts at the program's folder; false when
    /// there is no such file.
    /// </summary>
    public bool LoadConfigVariableFile(string path, bool overwrite)
    {
        var file = EnginePath.ProjectToFullPath(path);
        if (FileEx.ReadAllLines(file) is not { } lines)
        {
            LogSystem.Error("Config.LoadConfigVariableFile(): No file found: " + file);
            return false;
        }
        for (var i = 0; i < lines.Length; i++)
        {
            var line = lines[i];
            if (line.Length == 0 || line[0] == '#') continue;
            if (line.SliceWithTrim('=', out var key, out var value) && key.Length > 0 && value.Length > 0) Merge(key, value, overwrite);
            else LogSystem.Error($"ConfigVariables.LoadConfigVariableFile(): Invalid Line: {i} / {line}");
        }
        return true;
    }

    /// <summary>Sets developer variables: each key with a dot is the full name of one.</summary>
    public void ApplyToDevVariable()
    {
        foreach (var (key, value) in KeyValues)
            if (key.Contains('.'))
                GameSystem.Watcher.EditVariable(key, value);
    }

    void Merge(string key, string value, bool overwrite)
    {
        if (overwrite) KeyValues[key] = value;
        else KeyValues.TryAdd(key, value);
    }
}
