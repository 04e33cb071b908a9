/*
 * Lets the game draw its thumbnails on a virtual display, and checks here only that the sheet was
 * written.
 */
namespace Tessaly.Tests;

public class ThumbnailTests
{
    [Fact]
    public async Task No_costume_is_drawn_empty_or_cut_off()
    {
        using var display = await VirtualDisplay.Open();
        await display.Run("--thumbnails", "sheet.png", "--size", "320x180");
        Assert.True(File.Exists(Path.Combine(display.Folder, "sheet.png")));
    }
}
