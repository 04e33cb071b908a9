/*
 * Checks that a circle drawn in window pixels gets the matching bounds in world units and is gone
 * 1.1 seconds later.
 */
namespace Varnok.Tests;

public sealed class PolyLineTests() : RunningShell(("Scenes/Shell", "<Scene><Node name='Camera' tag='MainCamera'><Camera orthographicSize='3.6'/></Node></Scene>"))
{
    [Fact]
    public void A_circle_in_pixels_lies_where_the_camera_shows_them_and_goes_in_time()
    {
        Resize(1280, 720);
        Frames(1);
        // 720 pixels show 7.2 units, so x is (740 - 640) / 100 = 1 and the width is 2 * 50 / 100 =
        // 1.
        PolyLineEx.DrawDebugCircle2D(new(740, 360), 50, Color.White, 1, 0, 16);
        var bounds = SceneNode.Find("Circle")!.GetComponent<LineRenderer>()!.Bounds;
        // Abs turns a negative zero, which would print as "-0", into 0.
        Assert.Equal("1 0 1 1", $"{bounds.Center.X:0.##} {Math.Abs(bounds.Center.Y):0.##} {bounds.Size.X:0.##} {bounds.Size.Y:0.##}");
        Seconds(1.1f);
        Assert.Null(SceneNode.Find("Circle"));
    }
}
