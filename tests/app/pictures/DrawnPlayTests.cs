/*
 * Runs the workbench on an invisible display, lets it save pictures and judges their pixels. Each
 * test opens its own VirtualDisplay, and Run returns only when the program has ended with code 0,
 * so the files are finished when they are read. Colours are tested by ranges and shares, not pixel
 * by pixel.
 */
using SkiaSharp;

namespace Tessaly.Tests;

/// <summary>Tests what the game draws in a real window.</summary>
public class DrawnPlayTests
{
    [Fact]
    public async Task A_stage_shows_its_pieces_and_the_moves_that_are_left()
    {
        using var display = await VirtualDisplay.Open();
        // The script and the picture can go by bare names because the workbench runs in this
        // folder.
        File.WriteAllText(Path.Combine(display.Folder, "play.txt"), """
            account stage=1
            click TitleCanvas/TownButton
            click TownMenuCanvas/PlayStage
            click StagePrepareDialog/OkButton
            ready
            wait 1
            shot stage.png
            """);
        // The areas below are pixels of a window of just this size and have to change with it.
        await display.Run("--quick", "--play", "play.txt", "--size", "640x360");

        using var picture = SKBitmap.Decode(Path.Combine(display.Folder, "stage.png"));
        // The area has 20 by 15 pixels, so at least 150 of the 300 must be red.
        Assert.InRange(Share(picture, new(310, 135, 330, 150), IsRed), 0.5, 1);
        // The number of moves is dark on a light plate.
        Assert.InRange(Share(picture, new(38, 78, 80, 104), IsInk), 0.15, 0.7);
    }

    [Fact]
    public async Task The_gallery_draws_templates_and_canvases_onto_a_sheet()
    {
        using var display = await VirtualDisplay.Open();
        await display.Run("--gallery", ".", "--size", "320x180");

        Assert.True(File.Exists(Path.Combine(display.Folder, "screens/Main/TitleCanvas.png")));
        Assert.True(File.Exists(Path.Combine(display.Folder, "screens/UI/GameSettingDialog.png")));
        using var sheet = SKBitmap.Decode(Path.Combine(display.Folder, "sheet-01.png"));
        Assert.True(sheet.Pixels.Distinct().Count() > 5000, "The sheet is nearly blank.");
    }

    [Fact]
    public async Task What_is_grey_has_no_darker_specks_at_its_edges()
    {
        using var display = await VirtualDisplay.Open();
        await display.Run("--picture", "Demo/Grey", "--background", "#ffffff", "--out", "grey.png", "--size", "320x180");

        // The lowest green value stands for the darkest pixel. Below 0x5d it is a speck, and above
        // 0xf0 hardly anything but the white background was drawn.
        using var picture = SKBitmap.Decode(Path.Combine(display.Folder, "grey.png"));
        // The darkest grey of its ramp is #6b5d84.
        Assert.InRange(picture.Pixels.Min(color => color.Green), 0x5d, 0xf0);
    }

    static bool IsRed(SKColor color) => color is { Red: > 190, Green: < 130, Blue: < 150 };

    static bool IsInk(SKColor color) => color is { Red: < 110, Green: < 80, Blue: < 110 };

    /// <summary>Returns how much of an area has such a colour. The area is in pixels from the top left.</summary>
    static double Share(SKBitmap picture, SKRectI area, Func<SKColor, bool> counts) =>
        (from y in Enumerable.Range(area.Top, area.Height)
         from x in Enumerable.Range(area.Left, area.Width)
         select counts(picture.GetPixel(x, y)) ? 1 : 0).Average();
}
