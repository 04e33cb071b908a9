using SkiaSharp;

namespace Workbench;

/// <summary>Draws small copies of pictures in rows, each with its caption below.</summary>
static class ContactSheet
{
    public const int Capacity = Columns * 4;

    const int Columns = 4, PictureWidth = 480, Gap = 12, CaptionHeight = 26;

    /// <summary>Draws the sheet as a PNG file. The ratio is the width of each picture, divided by its height.</summary>
    public static byte[] Draw(IReadOnlyList<(string Caption, string File)> pictures, float ratio)
    {
        var size = new SKSizeI(PictureWidth, (int)(PictureWidth / ratio));
        var cell = new SKSizeI(size.Width + Gap, size.Height + CaptionHeight + Gap);
        var rows = (pictures.Count + Columns - 1) / Columns;
        using var sheet = SKSurface.Create(new SKImageInfo(Gap + Columns * cell.Width, Gap + rows * cell.Height));
        using var font = new SKFont(SKTypeface.Default, 17);
        using var ink = new SKPaint { Color = SKColors.White, IsAntialias = true };
        sheet.Canvas.Clear(new SKColor(0x2b, 0x10, 0x29));
        foreach (var (index, (caption, file)) in pictures.Index())
        {
            var place = SKRect.Create(new SKPoint(Gap + index % Columns * cell.Width, Gap + index / Columns * cell.Height), size);
            using var picture = SKImage.FromEncodedData(file);
            sheet.Canvas.DrawImage(picture, place, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            sheet.Canvas.DrawText(caption, place.MidX, place.Bottom + font.Size + 3, SKTextAlign.Center, font, ink);
        }
        using var image = sheet.Snapshot();
        using var png = image.Encode();
        return png.ToArray();
    }
}
