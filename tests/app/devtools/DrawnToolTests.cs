/*
 * Runs the program on a virtual display and judges the files that it leaves in the display's
 * folder. Frames and Area turn a GIF into pixel arrays, so the tests can look for colours in small
 * regions and need no stored picture to compare with.
 */
using SkiaSharp;

namespace Tessaly.Tests;

/// <summary>Tests the developers' tools that need a real window.</summary>
public class DrawnToolTests
{
    [Fact]
    public async Task A_recording_shows_board_and_interface_and_a_quit_finishes_it()
    {
        using var display = await VirtualDisplay.Open();
        await display.Run("--play", Path.Combine(ProgramRun.Plays, "record.txt"), "--size", "640x360", "--data", "saves");

        var folder = Path.Combine(display.Folder, "saves", AniGifModule.DEFAULT_SAVE_DIRECTORY);
        var frames = Frames(Path.Combine(folder, "Ani0000.gif"));
        Assert.NotEqual(frames[0], frames[^1]);
        // The picture shows the three hearts of the first move, and the number of moves on its plate.
        Assert.Contains(Area(frames[0], new(155, 67, 165, 75)), color => color is { Red: > 190, Green: < 130, Blue: < 150 });
        Assert.Contains(Area(frames[0], new(19, 39, 40, 52)), color => color is { Red: < 120, Green: < 90, Blue: < 120 });
        Assert.NotEmpty(Frames(Path.Combine(folder, "Ani0001.gif")));
        // Two recordings must leave exactly two files, so a leftover temporary file fails the test
        // as well.
        Assert.Equal(2, Directory.GetFiles(folder).Length);
    }

    [Fact]
    public async Task A_picture_can_show_the_gizmos()
    {
        using var display = await VirtualDisplay.Open();
        await display.Run("--picture", "Demo/Gizmos", "--gizmos", "--out", "gizmos.png", "--size", "320x180");

        using var picture = SKBitmap.Decode(Path.Combine(display.Folder, "gizmos.png"));
        Assert.Contains(SKColors.Red, picture.Pixels);
        Assert.Contains(SKColors.Blue, picture.Pixels);
    }

    /// <summary>
    /// A frame is stored row by row with 320 pixels each, so the point (155, 67) is at 67 * 320 +
    /// 155 = 21595. Right and bottom edges are excluded.
    /// </summary>
    static IEnumerable<SKColor> Area(SKColor[] frame, SKRectI area) =>
        from y in Enumerable.Range(area.Top, area.Height) from x in Enumerable.Range(area.Left, area.Width) select frame[y * 320 + x];

    static List<SKColor[]> Frames(string file)
    {
        using var codec = SKCodec.Create(file);
        Assert.Equal(new(320, 180), codec.Info.Size);
        using var bitmap = new SKBitmap(320, 180);
        // The codec can report 0 frames for a picture without animation, which still has one to
        // decode.
        return [.. Enumerable.Range(0, Math.Max(codec.FrameCount, 1)).Select(Decode)];

        // All frames are decoded into the same bitmap, one after the other. Pixels returns a new
        // array each time, so earlier frames keep their colours.
        SKColor[] Decode(int index)
        {
            Assert.Equal(SKCodecResult.Success, codec.GetPixels(bitmap.Info, bitmap.GetPixels(), new SKCodecOptions(index)));
            return bitmap.Pixels;
        }
    }
}
