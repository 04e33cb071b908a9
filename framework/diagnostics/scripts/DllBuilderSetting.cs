namespace Quorin;

/// <summary>What a library of scripts is built from. Only an editor builds one.</summary>
public class DllBuilderSetting
{
    public List<string> SourceFolders { get; } = [];
    public List<string> SourceFiles { get; } = [];
    public List<string> Defines { get; } = [];
    public List<string> References { get; } = [];

    /// <summary>Numbers of warnings to keep quiet.</summary>
    public List<string> NoWarns { get; } = [];

    public string OutputPath { get; private set; } = "";

    public void SetOutputPath(string path) => OutputPath = EnginePath.ToPlatformPath(path);
    public void AddSourceFolder(string path) => AddOnce(SourceFolders, EnginePath.ToPlatformPath(path));

    /// <summary>An editor refers to every library that it has loaded.</summary>
    public void AddAllDomainReferences() { }

    static void AddOnce(List<string> list, string path)
    {
        if (!list.Contains(path)) list.Add(path);
    }
}
