namespace Quorin;

/// <summary>What a library of scripts is built from. Only an editor can build one.</summary>
public class DllBuilderSetting
{
    public List<string> SourceFolders { get; } = [];
    public List<string> SourceFiles { get; } = [];
    public List<string> Defines { get; } = [];
    public List<string> References { get; } = [];

    /// <summary>The numbers of warnings to suppress.</summary>
    public List<string> NoWarns { get; } = [];

    public bool GenerateInMemory { get; set; }
    public bool UseUnsafeCode { get; set; }
    public bool UseOptimization { get; set; }
    public bool IncludeDebugInfomation { get; set; }
    public string OutputPath { get; private set; } = "";

    public void SetOutputPath(string path) => OutputPath = EnginePath.ToPlatformPath(path);
    public void AddSourceFolder(string path) => AddOnce(SourceFolders, EnginePath.ToPlatformPath(path));
    public void AddSourceFile(string path) => AddOnce(SourceFiles, EnginePath.ToPlatformPath(path));
    public void AddDefine(string define) => AddOnce(Defines, define);
    public void AddReference(string path) => AddOnce(References, EnginePath.ToPlatformPath(path));
    public void AddReferenceInProject(string path) => AddReference(EnginePath.ProjectToFullPath(path));
    public void AddReferenceInLibrary(string path) => AddReference(Path.Combine(EnginePath.AssetPathBase, "../Library", path));

    public void AddReferenceInEngine(string path) => EngineConsole.Warning("DllBuilderSetting.AddReferenceInEngine(): Should only be called in Editor");

    /// <summary>This and the next four methods need an editor. Without one, they add nothing.</summary>
    public void AddAllDomainReferences() { }
    public void AddAllEngineReferences() { }
    public void AddAllSystemReferences() { }
    public void AddStandard20References() { }
    public bool AddFrameworkReferences(string folderName) => true;

    static void AddOnce(List<string> list, string path)
    {
        if (!list.Contains(path)) list.Add(path);
    }
}
