namespace Engine;

/// <summary>A place where resources lie.</summary>
internal abstract class ContentSource
{
    public abstract bool Has(string path, AssetKind kind);

    /// <summary>The root element of the XML file at this path; null when there is none.</summary>
    public abstract string? RootElementOf(string path);
    public abstract IEnumerable<string> XmlPaths { get; }
    public abstract LoadedFile? Read(string path, AssetKind kind);
    public abstract Sprite? ReadSprite(string path);

    /// <summary>A picture as a texture of its own, even when it lies on a page with others.</summary>
    public abstract Texture? ReadTexture(string path);

    /// <summary>Paths of the pictures directly in a folder; null when there are none.</summary>
    public abstract IEnumerable<string>? PicturesIn(string folder);
}

/// <summary>What was read, and the name under which messages speak of it.</summary>
internal sealed record LoadedFile(string Name, byte[] Bytes);
