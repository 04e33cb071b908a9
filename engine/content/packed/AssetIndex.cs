/*
 * Turns the binary index of the packed content into lookup tables, and back into bytes. Both Open
 * methods parse through Read, whose order of fields must mirror Write exactly, as the format has
 * no field names or offsets. The constructor groups the entries by path at once, while the
 * pictures of each folder are grouped at the first call of PicturesIn. Content is then fetched
 * through ReadFile, from the disk or from the files in memory that Open was given.
 */
using System.Text;

namespace Engine;

/// <summary>The list of everything in the assets folder, and the way to its bytes. Safe to use from any thread.</summary>
internal sealed class AssetIndex
{
    public const string FileName = "Index";
    const uint Mark = 0x59534554;
    /// <summary>
    /// Raise this with any change to the layout: Read then returns null for older files instead of
    /// taking their bytes for the wrong fields.
    /// </summary>
    const int Version = 2;

    readonly Dictionary<string, AssetEntry[]> byPath;
    readonly Lazy<Dictionary<string, List<AssetEntry>>> pictures;
    /// <summary>
    /// Null means that ReadFile goes to the disk; only the Open for files in memory sets it.
    /// </summary>
    IReadOnlyDictionary<string, byte[]>? files;

    public AssetIndex(string folder, IReadOnlyList<AssetPage> pages, IReadOnlyList<AssetEntry> entries)
    {
        Folder = folder;
        Pages = pages;
        Entries = entries;
        byPath = new(entries.Count);
        // Entries that share a path keep their order: a picture and then a text at "UI/Coin"
        // become one array of two.
        foreach (var entry in entries)
            byPath[entry.Path] = byPath.TryGetValue(entry.Path, out var others) ? [.. others, entry] : [entry];
        // Grouping waits for the first use; Lazy lets one thread do it while others wait for the
        // result.
        pictures = new(GroupPictures);
    }

    public string Folder { get; }
    public IReadOnlyList<AssetPage> Pages { get; }

    /// <summary>All packed resources, sorted by path.</summary>
    public IReadOnlyList<AssetEntry> Entries { get; }

    /// <summary>Reads the index of an assets folder; null when there is none, or one of another version.</summary>
    public static AssetIndex? Open(string folder)
    {
        var file = Path.Combine(folder, FileName);
        // Null stands for a missing file, a wrong mark or another version. An index that is cut
        // short throws instead.
        return File.Exists(file) ? Read(folder, File.ReadAllBytes(file)) : null;
    }

    /// <summary>Reads an index from files in memory, by their names below the assets folder; null when it is missing or older.</summary>
    public static AssetIndex? Open(IReadOnlyDictionary<string, byte[]> files)
    {
        if (!files.TryGetValue(FileName, out var bytes) || Read("", bytes) is not { } index) return null;
        index.files = files;
        return index;
    }

    /// <summary>
    /// An unknown path gives an empty span, so the loop is skipped and the result is null. If a
    /// path holds the same kind twice, the first entry wins.
    /// </summary>
    public AssetEntry? Find(string path, AssetKind kind)
    {
        foreach (var entry in All(path))
            if (entry.Kind == kind)
                return entry;
        return null;
    }

    /// <summary>The resources of every kind that share a path.</summary>
    public ReadOnlySpan<AssetEntry> All(string path) => byPath.TryGetValue(path, out var found) ? found : default;

    /// <summary>The pictures directly in a folder; null when it has none.</summary>
    public IReadOnlyList<AssetEntry>? PicturesIn(string folder) => pictures.Value.GetValueOrDefault(folder);

    /// <summary>The file that holds a resource; pictures have none, as they lie on pages.</summary>
    public string FileOf(AssetEntry entry) => Path.Combine(Folder, entry.Path + entry.Extension);
    public byte[] ReadBytes(AssetEntry entry) => ReadFile(entry.Path + entry.Extension);

    /// <summary>Reads the pixels of a page: red, green, blue, alpha, multiplied by alpha, top row first.</summary>
    public void ReadPage(AssetPage page, Memory<byte> pixels) => PageFile.Unpack(ReadFile(page.File), pixels);
    /// <summary>
    /// Only for pages with HasFine, as the others have no such file. The page has twice the columns
    /// and rows, so it needs four times the bytes of ReadPage.
    /// </summary>
    public void ReadFinePage(AssetPage page, Memory<byte> pixels) => PageFile.Unpack(ReadFile(page.FineFile), pixels);

    /// <summary>
    /// From memory the stored array itself is handed out, so callers must not change it. A name
    /// that is missing there throws.
    /// </summary>
    byte[] ReadFile(string name) => files == null ? File.ReadAllBytes(Path.Combine(Folder, name)) : files[name];

    static AssetIndex? Read(string folder, byte[] bytes)
    {
        using var reader = new BinaryReader(new MemoryStream(bytes), Encoding.UTF8);
        if (reader.ReadUInt32() != Mark || reader.ReadInt32() != Version)
            return null;

        var pages = new AssetPage[ReadCount(reader)];
        for (var i = 0; i < pages.Length; i++)
            pages[i] = new(reader.ReadString(), reader.ReadInt32(), reader.ReadInt32(), (PageWrap)reader.ReadByte(), reader.ReadByte(), reader.ReadBoolean());

        var entries = new AssetEntry[ReadCount(reader)];
        for (var i = 0; i < entries.Length; i++)
        {
            var path = reader.ReadString();
            var kind = (AssetKind)reader.ReadByte();
            // The kind alone decides which fields follow, whereas Write goes by whether Picture is
            // set. The two must agree in each entry, or everything after it is read from the wrong
            // place.
            entries[i] = kind == AssetKind.Picture
                ? new() { Path = path, Kind = kind, Picture = ReadPicture(reader) }
                : new() { Path = path, Kind = kind, Extension = reader.ReadString(), RootElement = reader.ReadString() };
        }
        return new(folder, pages, entries);
    }

    /// <summary>
    /// Each page or entry takes more than one byte, so a count above the length of the whole index
    /// must be wrong. A count of 1,000,000 in an index of 5,000 bytes throws here, before an array
    /// of that size is made.
    /// </summary>
    static int ReadCount(BinaryReader reader) =>
        reader.ReadInt32() is var count && count >= 0 && count <= reader.BaseStream.Length ? count : throw new InvalidDataException("The index of the packed content is damaged");

    /// <summary>
    /// Initializers run from top to bottom, so the order of these lines is the order in the file;
    /// sorting them differently breaks the reading.
    /// </summary>
    static PackedPicture ReadPicture(BinaryReader reader) => new()
    {
        Page = reader.ReadInt32(),
        X = reader.ReadUInt16(),
        Y = reader.ReadUInt16(),
        Width = reader.ReadUInt16(),
        Height = reader.ReadUInt16(),
        Size = ReadVector(reader),
        Pivot = ReadVector(reader),
        Origin = ReadVector(reader),
        Border = new(ReadVector(reader), reader.ReadSingle(), reader.ReadSingle()),
        TileEdges = reader.ReadBoolean(),
        Hits = reader.ReadBoolean() ? ReadHits(reader) : null,
    };

    static Vector2 ReadVector(BinaryReader reader) => new(reader.ReadSingle(), reader.ReadSingle());

    /// <summary>
    /// One bit for each cell, rounded up to whole bytes: 10 columns and 5 rows are 50 bits, and (50
    /// + 7) / 8 gives 7 bytes.
    /// </summary>
    static HitMask ReadHits(BinaryReader reader)
    {
        int columns = reader.ReadUInt16(), rows = reader.ReadUInt16();
        return new(columns, rows, reader.ReadBytes((columns * rows + 7) / 8));
    }

    /// <summary>Replaces the index of the folder in one step.</summary>
    public void Save() => SafeFile.Write(Path.Combine(Folder, FileName), ToBytes());

    public byte[] ToBytes()
    {
        var bytes = new MemoryStream();
        // The writer must be disposed before the bytes are taken, so that nothing stays in its
        // buffer. That closes the stream, too, but ToArray still works on a closed MemoryStream.
        using (var writer = new BinaryWriter(bytes, Encoding.UTF8))
            Write(writer);
        return bytes.ToArray();
    }

    void Write(BinaryWriter writer)
    {
        writer.Write(Mark);
        writer.Write(Version);
        writer.Write(Pages.Count);
        foreach (var page in Pages)
        {
            writer.Write(page.File);
            writer.Write(page.Width);
            writer.Write(page.Height);
            writer.Write((byte)page.Wrap);
            // Stored as one byte, so the bleed must lie between 0 and 255.
            writer.Write((byte)page.Bleed);
            writer.Write(page.HasFine);
        }
        writer.Write(Entries.Count);
        foreach (var entry in Entries)
        {
            writer.Write(entry.Path);
            writer.Write((byte)entry.Kind);
            if (entry.Picture is { } picture)
                WritePicture(writer, picture);
            else
            {
                writer.Write(entry.Extension);
                writer.Write(entry.RootElement);
            }
        }
    }

    static void WritePicture(BinaryWriter writer, PackedPicture picture)
    {
        writer.Write(picture.Page);
        // Place and size take two bytes each, so none may exceed 65535; the page number keeps all
        // four.
        writer.Write((ushort)picture.X);
        writer.Write((ushort)picture.Y);
        writer.Write((ushort)picture.Width);
        writer.Write((ushort)picture.Height);
        // Ten numbers in the order in which ReadPicture takes them: size, pivot, origin, then the
        // border as left, bottom, right, top.
        foreach (var number in (ReadOnlySpan<float>)[picture.Size.X, picture.Size.Y, picture.Pivot.X, picture.Pivot.Y, picture.Origin.X, picture.Origin.Y,
            picture.Border.X, picture.Border.Y, picture.Border.Z, picture.Border.W])
            writer.Write(number);
        writer.Write(picture.TileEdges);
        // Tells the reader whether a mask follows.
        writer.Write(picture.Hits != null);
        if (picture.Hits is { } hits)
        {
            writer.Write((ushort)hits.Columns);
            writer.Write((ushort)hits.Rows);
            // No length is written, so Bits must hold exactly the number of bytes that ReadHits
            // works out from columns and rows.
            writer.Write(hits.Bits);
        }
    }

    Dictionary<string, List<AssetEntry>> GroupPictures()
    {
        var folders = new Dictionary<string, List<AssetEntry>>();
        foreach (var entry in Entries)
        {
            if (entry.Kind != AssetKind.Picture)
                continue;
            if (!folders.TryGetValue(entry.Folder, out var list))
                folders[entry.Folder] = list = [];
            // A picture counts for its direct folder only: "UI/Shop/Coin" is listed under
            // "UI/Shop", not under "UI". The lists keep the order of Entries.
            list.Add(entry);
        }
        return folders;
    }
}
