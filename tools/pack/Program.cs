using System.Diagnostics;
using Packing;

if (args.Length is not (2 or 3))
{
    Console.Error.WriteLine("usage: Pack CONTENT_DIR ASSETS_DIR [BUNDLE_FILE]");
    return 2;
}

var watch = Stopwatch.StartNew();
var packer = new Packer(args[0], args[1]);
var done = packer.Run();
foreach (var mistake in packer.Mistakes)
    Console.Error.WriteLine($"{Path.Combine(args[0], mistake.File)}({mistake.Line}): error PACK: {mistake.Mistake}");
if (done && packer.Written > 0)
    Console.WriteLine($"Packed {packer.Written} files in {watch.Elapsed.TotalSeconds:0.0} s");
if (done && args.Length == 3)
    BundleFile.Write(args[2], AssetIndex.Open(args[1])!);
// Fonts are packed only with the game's content, which names them, and not with a tool's own.
if (done && args.Length == 2 && Directory.Exists(Path.Combine(args[0], "Fonts")) && new FontPacker(args[1]).Run() is [_, ..] missing)
    Console.WriteLine($"Pack: warning FONTS: {string.Join(", ", missing)} not installed: letters will come from other fonts of the machine");
return done ? 0 : 1;
