namespace Engine;

/// <summary>What a packed resource is stored as. Several kinds may share one path.</summary>
internal enum AssetKind : byte { Picture, Sound, Text, Xml, Shader }

/// <summary>One resource in the index of the packed content.</summary>
internal sealed class AssetEntry
{
    /// <summary>The resource's path below content/, without extension.</summary>
    public required string Path { get; init; }
    public required AssetKind Kind { get; init; }

    /// <summary>The file's extension with its dot; empty for pictures, which lie on pages.</summary>
    public string Extension { get; init; } = "";

    /// <summary>The root element of an XML file, which tells a template from a material without opening it.</summary>
    public string RootElement { get; init; } = "";

    public PackedPicture? Picture { get; init; }

    public string Name => Path[(Path.LastIndexOf('/') + 1)..];
    public string Folder => Path[..Math.Max(0, Path.LastIndexOf('/'))];
}

/// <summary>Where a picture lies on its page and how it is meant to be drawn.</summary>
internal sealed class PackedPicture
{
    /// <summary>The number of the picture's page in the index.</summary>
    public required int Page { get; set; }

    /// <summary>The left edge of the picture on its page, in pixels of the page; Y is its top edge, counted from the top.</summary>
    public required int X { get; init; }
    public required int Y { get; init; }
    public required int Width { get; init; }
    public required int Height { get; init; }

    /// <summary>The size in the pixels of the original drawing; the page may hold more or fewer.</summary>
    public required Vector2 Size { get; init; }

    /// <summary>The pivot in fractions of the size, from the lower left.</summary>
    public Vector2 Pivot { get; init; } = new(0.5f);

    /// <summary>Where the drawing's viewBox starts, y down: the picture's place in the larger drawing that it was cut out of.</summary>
    public Vector2 Origin { get; init; }

    /// <summary>The borders that keep their size in a stretched picture: left, bottom, right, top, in pixels of the original.</summary>
    public Vector4 Border { get; init; }
    public bool TileEdges { get; init; }

    /// <summary>The opaque places of a picture that is touched by its outline; null for all others.</summary>
    public HitMask? Hits { get; init; }

    /// <summary>How many page pixels stand for one pixel of the original drawing.</summary>
    public float Density => Width / Size.X;
}

/// <summary>How a texture with a single picture goes on beyond its edges; pages with several pictures are <c>Shared</c>.</summary>
internal enum PageWrap : byte { Shared, Clamp, Repeat }

/// <summary>One texture: a page with many pictures or a large picture alone.</summary>
/// <param name="File">The page's file below the assets folder.</param>
/// <param name="Bleed">Pixels by which each picture's edge is continued around it, so that halved pages stay clean.</param>
/// <param name="HasFine">Whether the page is also there with twice the columns and rows, for large windows.</param>
internal sealed record AssetPage(string File, int Width, int Height, PageWrap Wrap, int Bleed, bool HasFine)
{
    public string FineFile => Path.ChangeExtension(File, ".fine" + Path.GetExtension(File));
    public IEnumerable<string> Files => HasFine ? [File, FineFile] : [File];
}
