namespace Quorin;

/// <summary>Checks and deletes folders. Returns false when the folder does not exist, and throws when something else fails.</summary>
public static class DirectoryEx
{
    public static bool IsDirectory(string path) => (File.GetAttributes(path) & FileAttributes.Directory) != 0;

    public static bool Delete(string path, bool recursive)
    {
        if (!Directory.Exists(path)) return false;
        Directory.Delete(path, recursive);
        return true;
    }

    /// <summary>
    /// Deletes the matching files in a folder. If recursive, also those in all folders below, and the matching folders directly in it with
    /// all that they contain.
    /// </summary>
    public static bool DeleteFiles(string path, string searchPattern, bool recursive)
    {
        if (!Directory.Exists(path)) return false;
        foreach (var file in Directory.GetFiles(path, searchPattern, recursive ? SearchOption.AllDirectories : SearchOption.TopDirectoryOnly)) File.Delete(file);
        if (recursive)
            foreach (var folder in Directory.GetDirectories(path, searchPattern)) Directory.Delete(folder, recursive: true);
        return true;
    }

    public static bool DeleteAllFiles(string path, bool recursive) => DeleteFiles(path, "*", recursive);
}
