using System.Security.Cryptography;
using SkiaSharp;
using Svg.Skia;

namespace Packing;

/// <summary>
/// A text that changes with the code that decides what a page looks like: the sources that Pack.csproj embeds, and the drawing libraries.
/// Drawing is the slow part of packing, so that no other change of the engine or the packer should repeat it.
/// </summary>
static class DrawingStamp
{
    public static string Value { get; } = Make();

    static string Make()
    {
        var packer = typeof(DrawingStamp).Assembly;
        using var all = new MemoryStream();
        foreach (var name in packer.GetManifestResourceNames().Where(name => name.StartsWith("Drawing/", StringComparison.Ordinal)).Order(StringComparer.Ordinal))
        {
            using var source = packer.GetManifestResourceStream(name)!;
            source.CopyTo(all);
        }
        return $"{Convert.ToHexString(SHA256.HashData(all.ToArray()))} {typeof(SKBitmap).Module.ModuleVersionId} {typeof(SKSvg).Module.ModuleVersionId} ";
    }
}
