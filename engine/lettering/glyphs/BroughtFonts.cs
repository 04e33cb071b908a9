using SkiaSharp;

namespace Engine;

/// <summary>Finds the fonts that come with the program. They go before the machine's, so that texts look the same everywhere.</summary>
internal static class BroughtFonts
{
    /// <summary>The folder of the font files, below the assets folder.</summary>
    public const string FolderName = "Typefaces";

    /// <summary>All faces by their folder. They stay open as long as the program runs, since drawn letters refer to them.</summary>
    static readonly Dictionary<string, SKTypeface[]> ByFolder = [];
    static string folder = "";

    public static void Open(string assetsFolder) =>
        folder = assetsFolder.Length == 0 ? "" : Path.GetFullPath(Path.Combine(assetsFolder, FolderName));

    /// <summary>The face of a family that comes with the program, whatever its weight; null when there is none.</summary>
    public static SKTypeface? Find(string family)
    {
        if (!ByFolder.TryGetValue(folder, out var faces))
            ByFolder[folder] = faces = Directory.Exists(folder) ? [.. Directory.GetFiles(folder).Order().SelectMany(FacesIn)] : [];
        return faces.FirstOrDefault(face => face.FamilyName == family);
    }

    static IEnumerable<SKTypeface> FacesIn(string file)
    {
        if (Path.GetExtension(file) is not (".ttf" or ".otf" or ".ttc")) yield break;
        for (var index = 0; SKTypeface.FromFile(file, index) is { } face; index++)
            yield return face;
    }
}
