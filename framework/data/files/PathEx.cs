namespace Quorin;

/// <summary>Builds paths with the platform's separator, and creates the folders that they need.</summary>
public static class PathEx
{
    const int UNIQUE_NAMES = 10000;

    /// <summary>Creates the folder in which a file is to lie; false when the path names none.</summary>
    public static bool AssurePath(string path) => Path.GetDirectoryName(path) is { Length: > 0 } folder && AssureDirectory(folder);

    public static bool AssureDirectory(string directoryPath) => Directory.CreateDirectory(directoryPath).Exists;

    /// <summary>Finds the first unused file name, such as "Scr0002.png"; empty when all 10,000 are in use.</summary>
    public static string AssureUniqueFilePath(string path, string basename, string extension)
    {
        for (var i = 0; i < UNIQUE_NAMES; i++)
        {
            var file = Path.Combine(path, $"{basename}{i:D4}{extension}");
            if (!File.Exists(file)) return file;
        }
        return "";
    }

    public static string ReplaceFileName(string path, string newName, bool preserveExtension) =>
        Path.Combine(Path.GetDirectoryName(path) ?? "", preserveExtension ? newName + Path.GetExtension(path) : newName);

    /// <summary>Copies a file to a folder that exists. If that fails, logs the exception and returns false.</summary>
    public static bool Copy(string path1, string path2, bool overwrite) => FileEx.Try(() => File.Copy(path1, path2, overwrite));

    /// <summary>Deletes a folder with its files. If that fails, as with folders in it, logs the exception and returns false.</summary>
    public static bool DeleteDirectory(string path) => FileEx.Try(() =>
    {
        foreach (var file in Directory.GetFiles(path)) File.Delete(file);
        Directory.Delete(path);
    });

    public static string ToPlatformPath(string path) => EnginePath.ToPlatformPath(path);
    public static bool IsSeparator(this char c) => c == Path.DirectorySeparatorChar || c == Path.AltDirectorySeparatorChar;
    public static string Combine(string path1, string path2) => ToPlatformPath(Path.Combine(path1, path2));

    public static bool IsBasePath(string basePath, string fullPath) => fullPath.StartsWith(basePath, StringComparison.Ordinal);

    /// <summary>The part of a path below the base path. A path that does not lie there is returned as it is.</summary>
    public static string ExtractRelativePath(string basePath, string fullPath)
    {
        if (!IsBasePath(basePath, fullPath)) return fullPath;
        var rest = fullPath[basePath.Length..];
        return rest.Length > 0 && rest[0] is '/' or '\\' ? rest[1..] : rest;
    }

    public static bool IsDirectoryWritable(string path) => Directory.Exists(path) && ApplicationEx.IsWritable(path);

    public static string GetExtensionWithoutDot(string path) => Path.GetExtension(path).TrimStart('.');
}
