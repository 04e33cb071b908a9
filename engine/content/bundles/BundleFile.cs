using System.IO.Compression;

namespace Engine;

/// <summary>A packed content folder in one file: a zip archive, checked as a whole before anything of it is used.</summary>
internal static class BundleFile
{
    static readonly uint[] table = MakeTable();
    static readonly DateTime NoTime = new(2000, 1, 1);

    /// <summary>Opens a bundle; null, with an error line, when it is missing or damaged.</summary>
    public static AssetIndex? Read(string file)
    {
        try
        {
            using var archive = ZipFile.OpenRead(file);
            var files = new Dictionary<string, byte[]>();
            foreach (var entry in archive.Entries)
            {
                using var stream = entry.Open();
                var bytes = new byte[entry.Length];
                stream.ReadExactly(bytes);
                if (Sum(bytes) != entry.Crc32) throw new InvalidDataException($"{entry.FullName} is damaged");
                files[entry.FullName] = bytes;
            }
            return AssetIndex.Open(files) ?? throw new InvalidDataException("It holds no content of this version");
        }
        catch (Exception e)
        {
            // Catches whatever a damaged file makes the readers throw, since
            // whoever waits for the bundle has to hear that it is not coming.
            EngineConsole.Error($"The bundle {file} cannot be opened: {e.Message}");
            return null;
        }
    }

    /// <summary>Writes all that a packed folder holds into one bundle.</summary>
    public static void Write(string file, AssetIndex index) => SafeFile.Write(file, Pack(index, name => File.ReadAllBytes(Path.Combine(index.Folder, name))));

    /// <summary>Packs a bundle. The same content always gives the same bytes, so that nobody downloads it again.</summary>
    /// <param name="read">Gives a file by its name below the assets folder.</param>
    public static byte[] Pack(AssetIndex index, Func<string, byte[]> read)
    {
        var names = index.Pages.Select(page => page.File)
            .Concat(index.Entries.Where(entry => entry.Picture == null).Select(entry => entry.Path + entry.Extension));
        var packed = new MemoryStream();
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create))
            foreach (var (name, bytes) in names.Select(name => (name, read(name))).Prepend((AssetIndex.FileName, index.ToBytes())))
            {
                var entry = archive.CreateEntry(name, CompressionLevel.Fastest);
                entry.LastWriteTime = NoTime;
                using var stream = entry.Open();
                stream.Write(bytes);
            }
        return packed.ToArray();
    }

    static uint Sum(byte[] bytes)
    {
        var sum = uint.MaxValue;
        foreach (var part in bytes) sum = table[(byte)(sum ^ part)] ^ sum >> 8;
        return ~sum;
    }

    static uint[] MakeTable()
    {
        var sums = new uint[256];
        for (var i = 0u; i < 256; i++)
        {
            sums[i] = i;
            for (var bit = 0; bit < 8; bit++) sums[i] = (sums[i] & 1) == 0 ? sums[i] >> 1 : 0xEDB88320 ^ sums[i] >> 1;
        }
        return sums;
    }
}
