namespace Packing;

/// <summary>Takes the game's fonts out of their installed Debian packages into the assets, each with its licence.</summary>
/// <param name="shared">The folder below which packages keep their fonts and documents.</param>
sealed class FontPacker(string assets, string shared = "/usr/share")
{
    const string MissingList = "Missing.txt";

    /// <summary>A package that is added here is added to tools/prepare.sh, too.</summary>
    static readonly (string Package, string File)[] Faces =
    [
        ("fonts-woowa-bm", "truetype/woowa-bm/BMJUA_ttf.ttf"),
        ("fonts-dosis", "opentype/dosis/Dosis-ExtraBold.otf"),
        ("fonts-noto-cjk", "opentype/noto/NotoSansCJK-Bold.ttc"),
    ];

    readonly string folder = Path.Combine(assets, BroughtFonts.FolderName);

    /// <summary>Gives the packages that are not to be had and were not named by an earlier run.</summary>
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

    /// <summary>No font travels without its licence. One that was packed earlier stays when its package is gone.</summary>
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
        // A game that is running reads on from the file that it has opened.
        var fresh = source.CopyTo(copy.FullName + ".new", overwrite: true);
        fresh.LastWriteTimeUtc = source.LastWriteTimeUtc;
        fresh.MoveTo(copy.FullName, overwrite: true);
    }
}
