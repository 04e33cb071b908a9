/*
 * Checks that the canvas and a node anchored to the screen take new sizes when the window changes.
 * UIRoot.Changed messages go to the trace, and each resize must give exactly one.
 */
namespace Varnok.Tests;

public sealed class WindowTests : RunningShell
{
    public WindowTests() : base(("Scenes/Shell", """
        <Scene><Node name="UIRoot" rect="true"><Canvas/><CanvasScaler leastRatio="1.5555"/><UIRoot/>
          <Node name="Left" anchor="0 0 0.5 1" size="0 0"><Node name="Wide" size="0 0"><ScreenAnchor anchorType="Screen"/></Node></Node>
        </Node></Scene>
        """)) { }

    [Fact]
    public void The_interface_follows()
    {
        GameSystem.Dispatcher.RegisterHandler<UIRoot.Changed>(msg => Trace.Add($"{msg.Size.X:0} x {msg.Size.Y:0}"));
        // The parent covers the left half of the canvas, so only its ScreenAnchor lets this node
        // reach the full width of 1280.
        var wide = (RectTransform)TransformEx.Find("UIRoot/Left/Wide")!;
        Frames(2);
        // Drops the messages of the first layout.
        Told();

        // In a narrow window the canvas follows the width, and objects that are anchored to the screen still fill it.
        Resize(960, 720);
        Frames(2);
        Assert.Equal("1280 x 960", Told());
        // The window's ratio, 960 / 720 = 1.33, is below leastRatio. The width stays 1280 and the
        // height becomes 1280 * 720 / 960 = 960.
        Assert.Equal((1280, 960), (wide.Rect.width, wide.Rect.height));

        Resize(1920, 1080);
        Frames(2);
        Assert.Equal("1280 x 720", Told());
        Assert.Equal((1280, 720), (wide.Rect.width, wide.Rect.height));
    }
}
