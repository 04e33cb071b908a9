namespace Engine;

/// <summary>A place from which resources are read, such as a folder or the packed content.</summary>
internal abstract class ContentSource
{
    public abstract bool Has(string path, AssetKind kind);

    /// <summary>The root element of the XML file at this path; null when there is none.</summary>
    public abstract string? RootElementOf(string path);
    public abstract IEnumerable<string> XmlPaths { get; }
    public abstract LoadedFile? Read(string path, AssetKind kind);
    public abstract Sprite? ReadSprite(string path);

    /// <summary>Reads a picture as a texture of its own, even when it lies on a page with others.</summary>
    public abstract Texture? ReadTexture(string path);

    /// <summary>The paths of the pictures directly in a folder; null when there are none.</summary>
    public abstract IEnumerable<string>? PicturesIn(string folder);
}

/// <summary>The bytes of a file, and the name that messages give it.</summary>
internal sealed record LoadedFile(string Name, byte[] Bytes);
