namespace Quorin;

/// <summary>
/// Converts between the ways in which files are named: from the program's folder ("Assets/Town/Resources/Town/Map.json"), from
/// its data folder, from the folder of saves, as a resource ("Town/Map"), on the web, and in full.
/// </summary>
public static class EnginePath
{
    const string ASSETS = "Assets";
    const string RESOURCES = "Resources/";

    static readonly char[] separators = ['\\', '/'];
    static (string DataFolder, string Base) known = ("", "");

    /// <summary>The folder that holds "Assets", or the folder of saves where the program may not write.</summary>
    public static string ProjectPathBase
    {
        get
        {
            if (known.DataFolder != Application.DataFolder) known = (Application.DataFolder, FindProjectPathBase());
            return known.Base;
        }
    }

    public static string ProjectName => Path.GetFileName(ProjectPathBase);
    public static string AssetPathBase => Application.DataFolder;
    public static string StoragePathBase => Application.PersistentFolder;

    public static string ToEnginePath(string path) => path.Replace('\\', '/');
    public static string ToWebPath(string path) => path.Replace('\\', '/');
    public static string ToPlatformPath(string path) => WithSeparator(path, Path.DirectorySeparatorChar);

    public static string PlatformCombine(string path1, string path2) => ToPlatformPath(Path.Combine(path1, path2));
    public static string EngineCombine(string path1, string path2) => ToEnginePath(Path.Combine(path1, path2));

    /// <summary>One "/" between the parts, whether or not they bring their own.</summary>
    public static string WebCombine(string path1, string path2) => ToWebPath(Path.Combine(path1, path2.TrimStart('/')));

    /// <summary>Keeps the kind of separator that the paths already use.</summary>
    public static string Combine(string path1, string path2)
    {
        var joined = Path.Combine(path1, path2);
        var written = path1.IndexOfAny(separators) is >= 0 and var first ? path1[first]
            : path2.IndexOfAny(separators) is >= 0 and var second ? path2[second]
            : Path.DirectorySeparatorChar;
        return WithSeparator(joined, written);
    }

    public static string ProjectToFullPath(string projectPath) => PlatformCombine(ProjectPathBase, projectPath);
    public static string AssetToFullPath(string assetPath) => PlatformCombine(AssetPathBase, assetPath);
    public static string StorageToFullPath(string storagePath) => PlatformCombine(StoragePathBase, storagePath);

    /// <summary>None for a path outside of "Assets".</summary>
    public static string? ProjectToAssetPath(string projectPath)
    {
        var path = ToEnginePath(projectPath);
        if (path.Equals(ASSETS, StringComparison.OrdinalIgnoreCase)) return "";
        return path.StartsWith(ASSETS + "/", StringComparison.OrdinalIgnoreCase) ? path[(ASSETS.Length + 1)..] : null;
    }

    public static string AssetToProjectPath(string? assetPath) => assetPath.IsNullOrEmpty() ? ASSETS : ToEnginePath($"{ASSETS}/{assetPath}");

    /// <summary>A path that lies elsewhere stays as it is.</summary>
    public static string FullToProjectPath(string fullPath) => PathEx.ExtractRelativePath(ProjectPathBase, ToEnginePath(fullPath));
    public static string FullToAssetPath(string fullPath) => PathEx.ExtractRelativePath(AssetPathBase, ToEnginePath(fullPath));
    public static string FullToStoragePath(string fullPath) => PathEx.ExtractRelativePath(StoragePathBase, fullPath);

    /// <summary>What follows "Resources/", without extension; none when the path has no such folder.</summary>
    public static string? ProjectToResourcePath(string projectPath)
    {
        var path = ToEnginePath(projectPath);
        var start = path.IndexOf(RESOURCES, StringComparison.OrdinalIgnoreCase);
        return start < 0 ? null : Path.ChangeExtension(path[(start + RESOURCES.Length)..], null);
    }

    public static bool IsProjectPathStartsWithAsset(string projPath) => projPath.AsSpan().TrimStart('/').StartsWith(ASSETS, StringComparison.OrdinalIgnoreCase);
    public static bool IsFullPath(string path) => Path.IsPathRooted(path);

    static string FindProjectPathBase()
    {
        var folder = ToEnginePath(Path.GetDirectoryName(Application.DataFolder) ?? "");
        return ApplicationEx.IsWritable(folder) ? folder : Application.PersistentFolder;
    }

    static string WithSeparator(string path, char separator) => separator == '/' ? path.Replace('\\', '/') : path.Replace('/', '\\');
}
