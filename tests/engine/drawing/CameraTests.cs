/*
 * Checks how a Camera maps between world and screen, and which SpriteHitArea a touch finds. The
 * fields set up a window of 1000 by 500 and a camera of half height 5, so one unit is 50 pixels
 * and the middle is at (500, 250). xUnit makes a new instance for each test, so no test sees the
 * nodes of another.
 */
namespace Engine.Tests.Drawing;

public sealed class CameraTests : IDisposable
{
    /// <summary>
    /// Initialisers run in the order of the text, so the host exists before the camera's node is
    /// made.
    /// </summary>
    readonly EngineHost host = new(new() { Headless = true, Width = 1000, Height = 500 });
    readonly Camera camera = new SceneNode("Camera").AddComponent<Camera>();

    public CameraTests() => camera.OrthographicSize = 5;

    public void Dispose() => host.Dispose();

    /// <summary>
    /// In the second case 10 units to the right give 500 + 10 * 50 = 1000, and 5 up give 250 + 5 *
    /// 50 = 500. Screen Y grows upwards.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, 0, 0, 500, 250)]
    [InlineData(0, 0, 0, 10, 5, 1000, 500)]
    [InlineData(2, 1, 0, 2, 1, 500, 250)]
    [InlineData(0, 0, 90, 0, 5, 750, 250)]      // the camera turns left, so the world seems to turn right
    public void Places_on_the_screen_and_back(float x, float y, float turn, float worldX, float worldY, float screenX, float screenY)
    {
        // The depth, scale and tilt of the camera's node must not change the result.
        (camera.Transform.Position, camera.Transform.LocalEuler, camera.Transform.LocalScale) = (new(x, y, -7), new(0, 0, turn), new(3, 3, 3));
        var screen = camera.WorldToScreen(new(worldX, worldY, 42));
        Assert.Equal((screenX, screenY, 0), (MathF.Round(screen.X, 2), MathF.Round(screen.Y, 2), screen.Z));
        var world = camera.ScreenToWorld(screen);
        Assert.Equal((worldX, worldY, 0), (MathF.Round(world.X, 3), MathF.Round(world.Y, 3), world.Z));
    }

    [Fact]
    public void A_copied_camera_follows_the_window()
    {
        var copy = EngineObject.Instantiate(camera);
        ((HeadlessBackEnd)host.BackEnd).Width = 750;
        // The new width counts from the next step: 750 / 500 = 1.5.
        host.Step();
        Assert.Equal(1.5f, copy.Aspect);
    }

    [Fact]
    public void A_view_set_by_code_holds_until_reset()
    {
        camera.ViewMatrix = Matrix4x4.CreateTranslation(-1, 0, 0);
        camera.Transform.Position = new(5, 5, 0);
        // If the view followed the node, now at x = 5, the result would be 500 + (1 - 5) * 50 =
        // 300.
        Assert.Equal(500, camera.WorldToScreen(new(1, 0, 0)).X, 2);
        camera.ResetViewMatrix();
        Assert.Equal(500, camera.WorldToScreen(new(5, 0, 0)).X, 2);
    }

    [Fact]
    public void Touches_find_opaque_pixels_front_to_back()
    {
        var low = Area("low", 0, new(0, 0, 0));
        var high = Area("high", 3, new(0.2f, 0, 0));
        Area("aside", 9, new(5, 0, 0));
        var found = new List<SpriteHitArea>();

        SpriteHitArea.At(new(0.1f, 0.1f), found);
        Assert.Equal([high, low], found);
        low.Transform.LocalEuler = new(0, 0, 180);      // its opaque half is now below
        // The list still holds two areas from the first call, so At has to empty it before filling
        // it.
        SpriteHitArea.At(new(0.1f, 0.1f), found);
        Assert.Equal([high], found);
    }

    /// <summary>Creates an area that is one unit wide and of which only the upper half is opaque.</summary>
    static SpriteHitArea Area(string name, int order, Vector3 place)
    {
        var renderer = new SceneNode(name).AddComponent<SpriteRenderer>();
        renderer.Sprite = new(new Texture2D(1, 1), new(0, 0, 100, 100), new(0, 0, 1, 1)) { HitMask = new(1, 2, [1]) };
        renderer.SortingOrder = order;
        renderer.Transform.Position = place;
        return renderer.Node.AddComponent<SpriteHitArea>();
    }
}
