namespace Packing;

/// <summary>Copies the game's fonts from their installed Debian packages into the assets, each with its licence.</summary>
/// <param name="shared">The folder below which packages keep fonts and documents.</param>
sealed class FontPacker(string assets, string shared = "/usr/share")
{
    const string MissingList = "Missing.txt";

    /// <summary>The fonts and their packages. Whoever adds a package here adds it to tools/prepare.sh, too.</summary>
    static readonly (string Package, string File)[] Faces =
    [
        ("fonts-woowa-bm", "truetype/woowa-bm/BMJUA_ttf.ttf"),
        ("fonts-dosis", "opentype/dosis/Dosis-ExtraBold.otf"),
        ("fonts-noto-cjk", "opentype/noto/NotoSansCJK-Bold.ttc"),
    ];

    readonly string folder = Path.Combine(assets, BroughtFonts.FolderName);

    /// <summary>Copies the fonts. Returns the packages that are missing, without those that an earlier run has named already.</summary>
    public string[] Run()
    {
        Directory.CreateDirectory(folder);
        var missing = new List<string>();
        foreach (var (package, file) in Faces)
            if (!Take(package, file))
                missing.Add(package);

        var list = Path.Combine(folder, MissingList);
        var known = File.Exists(list) ? File.ReadAllLines(list) : [];
        if (missing.Count > 0) File.WriteAllLines(list, missing);
        else File.Delete(list);
        return [.. missing.Except(known)];
    }

    /// <summary>Copies a font, but never without its licence. Returns whether the assets have it, perhaps from an earlier run.</summary>
    bool Take(string package, string file)
    {
        var font = new FileInfo(Path.Combine(shared, "fonts", file));
        var licence = new FileInfo(Path.Combine(shared, "doc", package, "copyright"));
        if (font.Exists && licence.Exists)
        {
            Copy(licence, Path.ChangeExtension(font.Name, ".licence.txt"));
            Copy(font, font.Name);
        }
        return File.Exists(Path.Combine(folder, font.Name));
    }

    void Copy(FileInfo source, string name)
    {
        var copy = new FileInfo(Path.Combine(folder, name));
        if (copy.Exists && copy.LastWriteTimeUtc == source.LastWriteTimeUtc) return;
        // Replaced instead of overwritten, since a running game goes on reading the file that it has opened.
        var fresh = source.CopyTo(copy.FullName + ".new", overwrite: true);
        fresh.LastWriteTimeUtc = source.LastWriteTimeUtc;
        fresh.MoveTo(copy.FullName, overwrite: true);
    }
}
