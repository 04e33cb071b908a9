using SkiaSharp;

namespace Tessaly.Tests;

/// <summary>Tests the pictures that the game saves in the gallery.</summary>
public class SavedPictureTests
{
    [Fact]
    public async Task A_picture_is_the_upright_square_with_figure_and_logo_and_nothing_of_the_controls()
    {
        using var display = await VirtualDisplay.Open();
        // The second picture is taken while the message about the first is visible, with the logo moved and a menu inside the square.
        File.WriteAllText(Path.Combine(display.Folder, "play.txt"), """
            account stage=5
            click TitleCanvas/TownButton
            click TownMenuCanvas/Wardrobe
            click WardrobeCanvas/ScreenshotButton
            until DefaultMenu/ScreenshotButton
            stand-still
            click DefaultMenu/ScreenshotButton
            click ScreenshotPreviewDialog/OkButton
            expect pictures 1
            resize 481 361
            click DefaultMenu/LogoButton
            until LogoMenu/LeftDown/Selected
            wait 1
            click LogoMenu/RightDown
            click DefaultMenu/ScreenshotButton
            click ScreenshotPreviewDialog/OkButton
            expect pictures 2
            resize 480 270
            click DefaultMenu/ExitButton
            until WardrobeCanvas/OkButton
            new-costume-pose
            wait 1
            stand-still
            click CutsceneMenu/ScreenshotButton
            click ScreenshotPreviewDialog/OkButton
            expect pictures 3
            """);
        await display.Run("--quick", "--play", "play.txt", "--size", "480x270", "--data", "data");

        var pictures = Directory.GetFiles(Path.Combine(display.Folder, "data/Pictures/Tessaly")).Order().Select(SKBitmap.Decode).ToList();
        Assert.Equal([(270, 270), (360, 360), (270, 270)], pictures.Select(picture => (picture.Width, picture.Height)));
        Assert.All(pictures, (picture, number) =>
        {
            var logoLeft = number == 1 ? 0.74f : 0.02f;
            Assert.InRange(Share(picture, new(logoLeft, 0.89f, logoLeft + 0.24f, 0.98f), IsLogoRim), 0.03, 1);
            Assert.InRange(Share(picture, new(0.38f, 0.1f, 0.62f, 0.35f), IsHairBrown), 0.15, 1);
            // Counters, messages and menus are cream or plum, and would be visible at the top or the sides.
            Assert.InRange(Share(picture, new(0, 0, 1, 0.08f), IsPanel), 0, 0.1);
            Assert.InRange(Share(picture, new(0.98f, 0, 1, 1), IsPanel), 0, 0.1);
            Assert.InRange(Share(picture, new(0, 0, 0.02f, 1), IsPanel), 0, 0.1);
        });
        pictures.ForEach(picture => picture.Dispose());
    }

    static bool IsLogoRim(SKColor color) => color is { Red: > 235, Green: > 215, Blue: > 215 };
    static bool IsHairBrown(SKColor color) => color is { Red: > 110 and < 190, Green: > 45 and < 105, Blue: < 70 };
    static bool IsPanel(SKColor color) => color is { Red: > 240, Green: > 225, Blue: > 195 } or { Red: > 55 and < 85, Green: > 25 and < 50, Blue: > 60 and < 92 };

    /// <summary>Returns how much of an area has such a colour. The area is in shares of the picture from its top left.</summary>
    static double Share(SKBitmap picture, SKRect area, Func<SKColor, bool> counts) =>
        (from y in Enumerable.Range((int)(area.Top * picture.Height), (int)(area.Height * picture.Height))
         from x in Enumerable.Range((int)(area.Left * picture.Width), (int)(area.Width * picture.Width))
         select counts(picture.GetPixel(x, y)) ? 1 : 0).Average();
}
