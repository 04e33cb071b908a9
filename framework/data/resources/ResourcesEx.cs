using System.Text;

namespace Quorin;

/// <summary>Reads texts and bytes from the game's resources or from files, and writes files.</summary>
public static class ResourcesEx
{
    static readonly string[] extensions = [".txt", ".html", ".htm", ".xml", ".bytes", ".json", ".csv", ".yaml", ".fnt"];

    /// <summary>
    /// Reads a text. A full path means a file; any other one a resource, such as "Assets/Varnok/Resources/Town/Sale.json". A missing file
    /// gives null, a missing resource an empty text.
    /// </summary>
    public static string? LoadText(string path, Encoding? encoding = null) =>
        EnginePath.IsFullPath(path) ? LoadTextFile(path, encoding) : LoadTextResource(EnginePath.ProjectToResourcePath(path) ?? "");

    /// <summary>Reads bytes from a file or resource, like <see cref="LoadText"/>; null when there are none.</summary>
    public static byte[]? LoadBinary(string path) =>
        EnginePath.IsFullPath(path) ? LoadBinaryFile(path) : LoadBinaryResource(EnginePath.ProjectToResourcePath(path) ?? "");

    public static string? LoadTextFile(string platformPath, Encoding? encoding = null)
    {
        var file = ToFullPath(platformPath);
        return File.Exists(file) ? File.ReadAllText(file, encoding ?? Encoding.UTF8) : null;
    }

    public static byte[]? LoadBinaryFile(string platformPath)
    {
        var file = ToFullPath(platformPath);
        return File.Exists(file) ? File.ReadAllBytes(file) : null;
    }

    /// <summary>Reads a resource as text; empty when there is no such resource.</summary>
    public static string LoadTextResource(string resourcePath) => Resources.Load<TextResource>(resourcePath)?.Text ?? "";
    public static byte[]? LoadBinaryResource(string resourcePath) => Resources.Load<TextResource>(resourcePath)?.Bytes;

    public static bool SaveTextFile(string platformPath, string content, Encoding? encoding = null) =>
        Save(platformPath, "SaveTextFile", file => File.WriteAllText(file, content, encoding ?? new UTF8Encoding(false)));

    public static bool SaveBinaryFile(string platformPath, byte[] data) => Save(platformPath, "SaveBinaryFile", file => File.WriteAllBytes(file, data));

    /// <summary>Opens a resource as text. This and the next three methods throw when there is nothing to read.</summary>
    public static TextReader TextReaderFromResource(string resourcePath, Encoding? encoding = null) => new StreamReader(Open(LoadBinaryResource(resourcePath), resourcePath), encoding ?? Encoding.UTF8);
    public static TextReader TextReaderFromFile(string projectPath, Encoding? encoding = null) => new StreamReader(Open(LoadBinaryFile(projectPath), projectPath), encoding ?? Encoding.UTF8);
    public static BinaryReader BinaryReaderFromResource(string resourcePath) => new(Open(LoadBinaryResource(resourcePath), resourcePath));
    public static BinaryReader BinaryReaderFromFile(string projectPath) => new(Open(LoadBinaryFile(projectPath), projectPath));

    /// <summary>Creates a copy of a resource; null when there is no such resource.</summary>
    public static T? Instantiate<T>([Names(NameKind.Resource)] string resourcePath) where T : EngineObject =>
        Resources.Load<T>(resourcePath) is { } resource ? EngineObject.Instantiate(resource) : null;

    public static string RemoveEngineResourceExtension(string filename) =>
        Array.Find(extensions, extension => filename.EndsWith(extension, StringComparison.Ordinal)) is { } extension ? filename[..^extension.Length] : filename;

    static string ToFullPath(string path) => EnginePath.IsFullPath(path) ? path : EnginePath.ProjectToFullPath(path);

    static MemoryStream Open(byte[]? bytes, string path) => new(bytes ?? throw new ArgumentException("There is nothing to read at " + path), false);

    static bool Save(string path, string operation, Action<string> write)
    {
        var file = ToFullPath(path);
        try
        {
            write(file);
            return true;
        }
        catch (Exception e)
        {
            LogSystem.Error($"ResourcesEx.{operation}(): Error while saving: {file}");
            LogSystem.Exception(e);
            return false;
        }
    }
}
