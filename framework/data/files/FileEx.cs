using System.Text;

namespace Quorin;

/// <summary>Reads, writes and copies files. A missing file reads as null, and missing folders are created for writing.</summary>
public static class FileEx
{
    public static byte[]? ReadAllBytes(string path) => File.Exists(path) ? File.ReadAllBytes(path) : null;
    public static string? ReadAllText(string path) => File.Exists(path) ? File.ReadAllText(path) : null;
    public static string[]? ReadAllLines(string path) => File.Exists(path) ? File.ReadAllLines(path) : null;

    /// <summary>Writes a file. If the program crashes meanwhile, there is still the complete old or new file.</summary>
    public static void WriteAllBytes(string path, byte[] data) => SafeFile.Write(path, data);
    public static void WriteAllText(string path, string content) => SafeFile.Write(path, Encoding.UTF8.GetBytes(content));

    public static long GetFileLength(string path) => new FileInfo(path).Length;
    public static int CompareCreationTime(string lhs, string rhs) => File.GetCreationTimeUtc(lhs).CompareTo(File.GetCreationTimeUtc(rhs));
    public static int CompareLastWriteTime(string lhs, string rhs) => File.GetLastWriteTimeUtc(lhs).CompareTo(File.GetLastWriteTimeUtc(rhs));

    /// <summary>Sets the time of a file. Returns false instead of throwing, as nothing depends on that time.</summary>
    public static bool SetLastWriteTimeUtc(string path, DateTime dateTime)
    {
        try
        {
            File.SetLastWriteTimeUtc(path, dateTime);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            return false;
        }
    }

    public static bool Delete(string path) => File.Exists(path) && Try(() => File.Delete(path));

    public static bool Copy(string fromPath, string toPath, bool overwrite) => Try(() =>
    {
        PathEx.AssurePath(toPath);
        File.Copy(fromPath, toPath, overwrite);
    });

    public static void CopyFolder(string fromPath, string toPath, bool overwrite, bool includeSubfolder)
    {
        foreach (var file in Directory.GetFiles(fromPath, "*", includeSubfolder ? SearchOption.AllDirectories : SearchOption.TopDirectoryOnly))
        {
            var copy = Path.Combine(toPath, Path.GetRelativePath(fromPath, file));
            PathEx.AssurePath(copy);
            File.Copy(file, copy, overwrite);
        }
    }

    /// <summary>Runs an operation; if that throws, logs the exception and returns false.</summary>
    internal static bool Try(Action operation)
    {
        try
        {
            operation();
            return true;
        }
        catch (Exception e)
        {
            LogSystem.Exception(e);
            return false;
        }
    }
}
