/*
 * Shows one thing in an engine host, lets it run for the time of --after in fixed steps, and saves
 * the next frame. Run checks the background and language before it starts the host, then relies on
 * Place to find the path and on Save to write the file. Place builds a small stage for templates
 * and sprites, where Fit sets the camera. Language and Save also serve the gallery.
 */
namespace Workbench;

/// <summary>Draws a template, sprite, effect or scene into a file; always the same picture, since the clock is moved by hand.</summary>
[Command("--picture PATH --out FILE.png [--after SECONDS] [--background #rrggbb] [--language DE] [--gizmos]", "draws one screen, effect or drawing")]
static class Picture
{
    const float Frame = 1f / 60;

    public static int Run(Arguments arguments)
    {
        var (path, file) = (arguments.Value("--picture")!, arguments.Value("--out")!);
        var after = arguments.Seconds("--after", 0.5f);
        var background = Color.TryParse(arguments.Value("--background") ?? "#bfe3f5", out var color)
            ? color : throw new UsageException("--background wants #rrggbb");
        var language = Language(arguments);

        using var host = new EngineHost(Launch.DrawingOptions(arguments));
        // The game itself isn't running, but labels look up their texts.
        if (GameDB.Initialize()) I18N.Code = language;
        if (!Place(host, path, background))
        {
            Console.Error.WriteLine($"There is no template, sprite or scene '{path}'.");
            return 1;
        }
        // The default of 0.5 seconds makes about 30 steps of 1/60 second.
        for (var time = 0f; time < after; time += Frame) host.Step(Frame);
        if (arguments.Has("--gizmos")) GizmoView.Show();
        if (!Save(host, file)) return 1;
        Console.WriteLine($"{file}: {Screen.Width} x {Screen.Height}, {FrameStats.DrawCalls} draw calls");
        return 0;
    }

    public static LangCode Language(Arguments arguments) =>
        Enum.TryParse<LangCode>(arguments.Value("--language") ?? nameof(LangCode.EN), ignoreCase: true, out var code)
            ? code : throw new UsageException($"--language wants one of {string.Join(", ", Enum.GetNames<LangCode>())}");

    /// <summary>Draws one more frame into a file. False when that fails; the console then tells why.</summary>
    public static bool Save(EngineHost host, string file)
    {
        // Success is read from the file's time of writing. A missing file reports a date in 1601,
        // so a new file counts as changed too.
        var before = File.GetLastWriteTimeUtc(file);
        ScreenCapture.Save(Path.GetFullPath(file));
        host.Step(Frame);
        return File.GetLastWriteTimeUtc(file) != before;
    }

    static bool Place(EngineHost host, string path, Color background)
    {
        // The path is tried as a scene, then as a template, then as a sprite. A scene keeps its
        // own camera and background.
        if (Resources.Exists("Scenes/" + path, typeof(Scene)))
        {
            host.LoadFirstScene(path);
            return true;
        }
        host.LoadFirstScene("Picture");
        var world = SceneNode.Find("2DRoot")!;
        var camera = world.Transform.FindBelow("Camera")!.GetComponent<Camera>()!;
        camera.Background = background;

        if (Resources.Load<SceneNode>(path) is { } template)
        {
            // Interface templates belong below the UI root and are not fitted; the rest stands in
            // the world, before the camera.
            var inInterface = template.Transform is RectTransform;
            var copy = EngineObject.Instantiate(template, (inInterface ? SceneNode.Find("UIRoot")! : world).Transform);
            copy.SetActive(true);
            if (!inInterface) Fit(host, camera, copy);
            return true;
        }
        if (Resources.Load<Sprite>(path) is not { } sprite) return false;
        var node = new SceneNode(path);
        node.Transform.SetParent(world.Transform, keepWorld: false);
        node.AddComponent<SpriteRenderer>().Sprite = sprite;
        Fit(host, camera, node);
        return true;
    }

    /// <summary>Moves the camera back from what is larger than the window. A single sprite fills most of the picture.</summary>
    static void Fit(EngineHost host, Camera camera, SceneNode node)
    {
        // A step of no time lets the engine process the new node before its bounds are measured,
        // without moving the clock.
        host.Step(0);
        var renderers = new List<Renderer>();
        node.GetComponentsInChildren(renderers);
        if (renderers.Count == 0) return;
        var bounds = renderers[0].Bounds;
        foreach (var renderer in renderers) bounds.Encapsulate(renderer.Bounds);
        // The orthographic size is half the height of the view, so the width is converted by the
        // window's shape. Bounds of 16 x 2 in a window of 1600 x 900 need a height of 9, which
        // gives 4.5, and 4.725 with the margin.
        var half = MathF.Max(bounds.Size.Y, bounds.Size.X * Screen.Height / Screen.Width) / 2 * 1.05f;
        // Only a lone sprite may bring the camera closer; for anything else the scene's own size
        // is the minimum.
        camera.OrthographicSize = renderers is [SpriteRenderer] ? half : MathF.Max(half, camera.OrthographicSize);
        camera.Transform.Position = bounds.Center with { Z = -10 };
    }
}
