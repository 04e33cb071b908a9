namespace Quorin;

public static class FileInfoEx
{
    /// <summary>Describes a file; null when it does not exist or can't be accessed.</summary>
    public static FileInfo? Create(string? path) => File.Exists(path) ? new(path) : null;
}
