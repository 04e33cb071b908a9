namespace Quorin;

public static class FileInfoEx
{
    /// <summary>None when there is no such file, whatever the reason.</summary>
    public static FileInfo? Create(string? path) => File.Exists(path) ? new(path) : null;
}
