using System.Security.Cryptography;
using System.Text;
using Engine;

namespace Services;

/// <summary>Fills the folder of a <see cref="ContentServer"/> with bundles, their manifest and a list of all files.</summary>
public static class BundleSet
{
    const string SOUND_BUNDLE = "sounds", SOUND_FOLDER = "DLC";

    /// <summary>Writes the game's own bundles: the sound sets of the packed content with their clips.</summary>
    public static void Write(string folder, string assetsFolder) =>
        Write(folder, (SOUND_BUNDLE, new BundleWriter(assetsFolder).AddFolder(SOUND_FOLDER), Needs: ""));

    /// <summary>Writes bundles. A file whose content has not changed is left alone, so that nobody downloads it again.</summary>
    /// <param name="bundles">Each bundle with the names of those that it needs, separated by commas.</param>
    public static void Write(string folder, params (string Name, BundleWriter Content, string Needs)[] bundles)
    {
        var entries = bundles.Select(bundle => $"""<Bundles name="{bundle.Name}" needs="{bundle.Needs}"/>""");
        var manifest = new BundleWriter(folder).AddXml(AssetBundleModule.MANIFEST_ASSET, $"<BundleManifest>{string.Concat(entries)}</BundleManifest>");
        var list = new DLCMetaFile(new("", folder));
        foreach (var (name, content, _) in bundles.Prepend((BundleModule.PlatformString(), manifest, "")))
        {
            var bytes = content.ToBytes();
            WriteIfChanged(Path.Combine(folder, name), bytes);
            list.Files.Add(new() { Path = name, Size = bytes.Length, Hash = MD5.HashData(bytes).ToHexString() });
        }
        WriteIfChanged(list.Path, Encoding.UTF8.GetBytes(list.ProduceContent()));
    }

    static void WriteIfChanged(string file, byte[] bytes)
    {
        if (!File.Exists(file) || !File.ReadAllBytes(file).AsSpan().SequenceEqual(bytes)) SafeFile.Write(file, bytes);
    }
}
