namespace Quorin;

/// <summary>
/// Converts between the ways to name a file: relative to the program's folder ("Assets/Town/Resources/Town/Map.json"), to its data folder
/// or to the folder of the saves, as a resource ("Town/Map"), as a web address, or as a full path.
/// </summary>
public static class EnginePath
{
    const string ASSETS = "Assets";
    const string RESOURCES = "Resources/";

    static readonly char[] separators = ['\\', '/'];
    static (string DataFolder, string Base) known = ("", "");

    /// <summary>The folder that contains "Assets"; if the program can't write there, the folder of the saves.</summary>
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

    /// <summary>Joins two parts with one "/" between them, whether or not they have one already.</summary>
    public static string WebCombine(string path1, string path2) => ToWebPath(Path.Combine(path1, path2.TrimStart('/')));

    /// <summary>Joins two parts with the kind of separator that they already use.</summary>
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

    /// <summary>Converts a path from the program's folder to one from "Assets"; null when it lies elsewhere.</summary>
    public static string? ProjectToAssetPath(string projectPath)
    {
        var path = ToEnginePath(projectPath);
        if (path.Equals(ASSETS, StringComparison.OrdinalIgnoreCase)) return "";
        return path.StartsWith(ASSETS + "/", StringComparison.OrdinalIgnoreCase) ? path[(ASSETS.Length + 1)..] : null;
    }

    public static string AssetToProjectPath(string? assetPath) => assetPath.IsNullOrEmpty() ? ASSETS : ToEnginePath($"{ASSETS}/{assetPath}");

    /// <summary>Converts a full path to one from the program's folder. A path that lies elsewhere is returned as it is.</summary>
    public static string FullToProjectPath(string fullPath) => PathEx.ExtractRelativePath(ProjectPathBase, ToEnginePath(fullPath));
    public static string FullToAssetPath(string fullPath) => PathEx.ExtractRelativePath(AssetPathBase, ToEnginePath(fullPath));
    public static string FullToStoragePath(string fullPath) => PathEx.ExtractRelativePath(StoragePathBase, fullPath);

    /// <summary>The part after "Resources/", without extension; null when the path has no such folder.</summary>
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
