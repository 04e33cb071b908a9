/*
 * Scatters 500 sprites over four textures and measures frames while a script on each one moves it,
 * so that the costs of scripts, transforms and drawing add up in one figure.
 */
namespace Workbench;

/// <summary>Measures many moving sprites, as on a busy board.</summary>
[Bench("sprites", "many sprites in motion")]
public static class SpritesBench
{
    const int Sprites = 500, Pages = 4, Frames = 300;

    sealed class Drifter : ScriptComponent
    {
        float turn;

        protected override void OnUpdate()
        {
            // The heading turns by one radian a second at a speed of one unit a second, so a
            // sprite circles with a radius of about one and stays near its place.
            turn += Time.Delta;
            Transform.LocalPosition += new Vector3(MathF.Cos(turn), MathF.Sin(turn), 0) * Time.Delta;
        }
    }

    public static int Run(Arguments arguments)
    {
        using var host = new EngineHost(arguments.ToHostOptions());
        new SceneNode("camera").AddComponent<Camera>();
        var random = new RandomSource(1);
        for (var page = 0; page < Pages; page++)
        {
            var texture = new Texture2D(512, 512);
            texture.SetPixels([.. Enumerable.Repeat(new Color32((byte)(80 * page), 200, 120, 200), 512 * 512)]);
            // Each page gets 500 / 4 = 125 sprites but has only 64 cells, so the rows wrap: sprite
            // 64 shows cell 0 again.
            for (var i = 0; i < Sprites / Pages; i++)
            {
                var renderer = new SceneNode("sprite").AddComponent<SpriteRenderer>();
                (renderer.Sprite, renderer.SortingOrder) = (Sprite.Create(texture, new(i % 8 * 64, i / 8 % 8 * 64, 64, 64), new(0.5f, 0.5f)), page);
                renderer.Transform.Position = new(random.Range(-6f, 6f), random.Range(-3f, 3f), 0);
                renderer.Node.AddComponent<Drifter>();
            }
        }
        BenchLine.Frames(host, Frames, $"{Sprites} sprites of {Pages} pages", 1.5);
        BenchLine.Print("draw calls", FrameStats.DrawCalls, "", 10);
        return 0;
    }
}
