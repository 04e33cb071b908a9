using System.Security.Cryptography;
using System.Text;
using Engine;

namespace Services;

/// <summary>Fills the folder of a <see cref="ContentServer"/>: bundles, their manifest and the list of all.</summary>
public static class BundleSet
{
    const string SOUND_BUNDLE = "sounds", SOUND_FOLDER = "DLC";

    /// <summary>The game's set: the sound sets of the packed content with their clips.</summary>
    public static void Write(string folder, string assetsFolder) =>
        Write(folder, (SOUND_BUNDLE, new BundleWriter(assetsFolder).AddFolder(SOUND_FOLDER), Needs: ""));

    /// <summary>A file that would come out the same is left alone, so that nobody fetches it again.</summary>
    /// <param name="bundles">Each with the names of those that it needs, between commas.</param>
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
