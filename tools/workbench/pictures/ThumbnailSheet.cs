/*
 * Checks the game's pictures by drawing them in a running host. Run gathers the portraits first,
 * then asks for one costume thumbnail at a time and steps the host until the reply has come. Each
 * picture is tested by its solid pixels, and Draw puts them all on one captioned sheet. Faults
 * don't stop the run: they are collected, printed after the sheet is written, and turn the exit
 * code to 1.
 */
using SkiaSharp;

namespace Workbench;

/// <summary>Lets the running game draw all costumes and the partners' portraits, and names pictures that are empty or cut off.</summary>
[Command("--thumbnails FILE.png", "draws every costume's thumbnail onto a sheet")]
static class ThumbnailSheet
{
    const int Columns = 16, CellWidth = 130, CellHeight = 176, CaptionHeight = 20;

    /// <summary>The part of a picture that must be covered; with less, it counts as empty.</summary>
    const double LeastCover = 0.05;

    public static int Run(Arguments arguments) => TownRun.With(arguments, host =>
    {
        List<(string Name, Texture2D Picture)> pictures = [];
        List<string> faults = [];
        foreach (var (id, portrait) in WardrobeCanvasController.CharacterThumbnails)
        {
            pictures.Add((id, (Texture2D)portrait.Texture));
            if (IsEmpty(pictures[^1].Picture)) faults.Add($"The portrait of {id} is empty");
        }
        // Costumes with the same share key are drawn once, under the first one's id.
        foreach (var item in RigDB.GetAllValidCostumes()!.DistinctBy(item => item.GetShareKey()))
        {
            var request = new CostumeThumbnailModule.ThumbnailRequest { Item = item };
            var reply = WaitFor.Reply(request);
            while (!reply.IsTriggered) host.Step();
            // A costume without a picture adds a fault but no cell to the sheet.
            if (request.Sprite?.Texture is not Texture2D picture) faults.Add($"{item} has no thumbnail");
            else
            {
                pictures.Add((item.CostumeId!, picture));
                if (IsEmpty(picture)) faults.Add($"{item} is empty");
                else if (IsCutOff(picture)) faults.Add($"{item} is cut off");
            }
        }
        File.WriteAllBytes(arguments.Value("--thumbnails")!, Draw(pictures));
        faults.ForEach(Console.Error.WriteLine);
        Console.WriteLine($"{pictures.Count} pictures, {faults.Count} faults");
        return faults.Count == 0 ? 0 : 1;
    });

    /// <summary>
    /// Alpha goes up to 255, so half-transparent pixels count neither as cover nor as cut off.
    /// </summary>
    static bool IsSolid(Color32 pixel) => pixel.a > 200;

    static bool IsEmpty(Texture2D picture) => picture.GetPixels().Count(IsSolid) < picture.Width * picture.Height * LeastCover;

    /// <summary>
    /// The index runs row by row. In a picture 4 wide, x % 3 is 0 just for x = 0 and x = 3, the two
    /// border columns; rows work likewise.
    /// </summary>
    static bool IsCutOff(Texture2D picture) => picture.GetPixels().Index().Any(pixel =>
        IsSolid(pixel.Item) && (pixel.Index % picture.Width % (picture.Width - 1) == 0 || pixel.Index / picture.Width % (picture.Height - 1) == 0));

    static byte[] Draw(List<(string Name, Texture2D Picture)> pictures)
    {
        // Rounds the rows up: 17 pictures give (17 + 15) / 16 = 2 rows.
        using var sheet = SKSurface.Create(new SKImageInfo(Columns * CellWidth, (pictures.Count + Columns - 1) / Columns * CellHeight));
        using var font = new SKFont(SKTypeface.Default, 13);
        using var ink = new SKPaint { Color = SKColors.Black, IsAntialias = true };
        sheet.Canvas.Clear(new SKColor(0xff, 0xf8, 0xe8));
        foreach (var (index, (name, texture)) in pictures.Index())
        {
            // Leaves the lowest 20 pixels to the caption; index 17 starts at x = 130, y = 176.
            var cell = SKRect.Create(index % Columns * CellWidth, index / Columns * CellHeight, CellWidth, CellHeight - CaptionHeight);
            using var picture = SKImage.FromEncodedData(texture.EncodePng());
            sheet.Canvas.DrawImage(picture, cell.AspectFit(new(texture.Width, texture.Height)), new SKSamplingOptions(SKFilterMode.Linear));
            sheet.Canvas.DrawText(name, cell.MidX, cell.Bottom + font.Size, SKTextAlign.Center, font, ink);
        }
        using var image = sheet.Snapshot();
        using var png = image.Encode();
        return png.ToArray();
    }
}
