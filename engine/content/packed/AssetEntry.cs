namespace Engine;

/// <summary>What a packed resource is stored as. Several kinds may share one path.</summary>
internal enum AssetKind : byte { Picture, Sound, Text, Xml, Shader }

/// <summary>One packed resource.</summary>
internal sealed class AssetEntry
{
    /// <summary>Path below content/, without extension.</summary>
    public required string Path { get; init; }
    public required AssetKind Kind { get; init; }

    /// <summary>Extension with its dot; empty for pictures, which lie on pages.</summary>
    public string Extension { get; init; } = "";

    /// <summary>Root element of an XML file: tells a template from a material without opening it.</summary>
    public string RootElement { get; init; } = "";

    public PackedPicture? Picture { get; init; }

    public string Name => Path[(Path.LastIndexOf('/') + 1)..];
    public string Folder => Path[..Math.Max(0, Path.LastIndexOf('/'))];
}

/// <summary>Where a picture lies on its page and how it is meant to be drawn.</summary>
internal sealed class PackedPicture
{
    /// <summary>Number of its page in the index.</summary>
    public required int Page { get; set; }

    /// <summary>Place on the page in its pixels, from the top left.</summary>
    public required int X { get; init; }
    public required int Y { get; init; }
    public required int Width { get; init; }
    public required int Height { get; init; }

    /// <summary>Size in authored pixels.</summary>
    public required Vector2 Size { get; init; }

    /// <summary>In fractions, from the lower left.</summary>
    public Vector2 Pivot { get; init; } = new(0.5f);

    /// <summary>Start of the viewBox, y down: where the picture began on the page that it was cut out of.</summary>
    public Vector2 Origin { get; init; }

    /// <summary>Left, bottom, right, top in authored pixels.</summary>
    public Vector4 Border { get; init; }
    public bool TileEdges { get; init; }

    /// <summary>Only for pictures that are touched by their outline.</summary>
    public HitMask? Hits { get; init; }

    /// <summary>Page pixels for one authored pixel.</summary>
    public float Density => Width / Size.X;
}

/// <summary>How a picture of its own repeats; pictures on a shared page do neither.</summary>
internal enum PageWrap : byte { Shared, Clamp, Repeat }

/// <summary>One texture: a page with many pictures or a large picture alone.</summary>
/// <param name="File">Below the assets folder.</param>
/// <param name="Bleed">Pixels by which the edges of each picture go on around it: halving the page stays clean as often as they can be halved.</param>
/// <param name="HasFine">The page is also there with twice the columns and rows, for large windows.</param>
internal sealed record AssetPage(string File, int Width, int Height, PageWrap Wrap, int Bleed, bool HasFine)
{
    public string FineFile => Path.ChangeExtension(File, ".fine" + Path.GetExtension(File));
    public IEnumerable<string> Files => HasFine ? [File, FineFile] : [File];
}
